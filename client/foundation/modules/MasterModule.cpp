#include "client/foundation/modules/MasterModule.h"

#include "client/foundation/modules/SystemModule.h"

namespace Tallow {

void MasterModule::Configure() { Install<SystemModule>(); }

}  // namespace Tallow
