#include "client/config/ConfigModule.h"

#include "client/config/CrashVersionInfo.h"
#include "client/config/gamedata/GameDataInitialization.h"
#include "client/config/gamedata/GameDataModelProvider.h"
#include "client/config/overrides/BootChecks.h"
#include "client/config/overrides/GlobalNamedValueOverridesApi.h"
#include "client/config/overrides/GlobalNamedValueOverridesInitialization.h"
#include "client/config/overrides/VolatileOverridesService.h"

namespace Tallow {

void ConfigModule::Configure() {
    BindConcreteType<GlobalNamedValueOverridesApi>();
    BindConcreteType<GlobalNamedValueOverridesPrefetch>();
    BindConcreteType<GlobalNamedValueOverridesInitialization>();
    BindConcreteType<ServerAvailabilityChecker>();
    BindConcreteType<MinClientVersionChecker>();
    BindConcreteType<CrashVersionInfo>();
    BindConcreteType<VolatileOverridesService>().AndShareBindingWith<IErrorDialogOverrides>();

    BindConcreteType<GameDataModelProvider>().AndShareBindingWith<INewPlayerValues>();
    BindConcreteType<GameDataInitialization>();
}

}  // namespace Tallow
