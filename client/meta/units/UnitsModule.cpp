#include "client/meta/units/UnitsModule.h"

#include "client/meta/units/PlantStaticDataProvider.h"

namespace Tallow {

void UnitsModule::Configure() { BindConcreteType<PlantStaticDataProvider>(); }

}  // namespace Tallow
