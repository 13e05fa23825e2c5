#include "client/debug/DebugInitializations.h"

namespace Tallow {

void CheatModule::Configure() {}

}  // namespace Tallow
