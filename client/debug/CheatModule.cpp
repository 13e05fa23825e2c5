#include "client/debug/DebugInitializations.h"
#include "client/debug/game/content/AssetMenus.h"
#include "client/debug/game/errors/DebugErrorServices.h"
#include "client/debug/game/errors/ErrorManagers.h"
#include "client/debug/game/namedvalues/DebugNamedValueLayers.h"
#include "client/debug/game/namedvalues/NamedValuesDebugMenu.h"
#include "client/debug/game/network/DebugHttpRequestCoordinatorProxy.h"
#include "client/debug/game/network/NetworkMenus.h"
#include "client/debug/game/system/InfoPages.h"

namespace Tallow {

void CheatModule::Configure() {
    using enum BootPoint;
    BindConcreteType<DebugMenuNamedValueLayer>()
        .AndShareBindingWith<INamedValueLayerOverrideController>()
        .AndShareBindingWith<NamedValueOverrideSet>();
    BindConcreteType<LocalNamedValueLayer>();
    BindConcreteType<DebugHttpRequestCoordinatorProxy>().AndShareBindingWith<IHttpRequestCoordinator>();
    BindInterfaceFromTo<IEarlyFatalErrorThrower, EarlyFatalErrorThrower>();
    BindInterfaceFromTo<IErrorMarkup, ErrorMarkupDebug>();
    BindConcreteType<TestApi>();

    Manage<NamedValuesDebugMenu>(EarlyClient);
    Manage<ErrorHandlingDebugManager>(EarlyClient);
    Manage<AssetManagerDebugPref>(EarlyClient);

    Manage<ConfigDebugManager>(AfterPlayerPhase);
    Manage<StoreErrorDebugManager>(AfterPlayerPhase);
    Manage<ContentUpdateDebugManager>(AfterPlayerPhase);
    Manage<GameServiceDebugManager>(AfterPlayerPhase);
}

}  // namespace Tallow
