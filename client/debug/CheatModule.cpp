#include "client/boot/lifecycle/EntryPoint.h"
#include "client/debug/DebugInitializations.h"
#include "client/debug/game/content/AssetMenus.h"
#include "client/debug/game/device/DeeplinkDebugging.h"
#include "client/debug/game/device/PersistentDataDebugManager.h"
#include "client/debug/game/errors/DebugErrorServices.h"
#include "client/debug/game/errors/ErrorManagers.h"
#include "client/debug/game/liveops/AdMenus.h"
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
    BindInterfaceFromTo<IHttpRequestCoordinator, DebugHttpRequestCoordinatorProxy>()
        .AndShareBindingWith<DebugHttpRequestCoordinatorProxy>();
    BindInterfaceFromTo<IEarlyFatalErrorThrower, EarlyFatalErrorThrower>();
    BindInterfaceFromTo<IErrorMarkup, ErrorMarkupDebug>();
    BindInterfaceFromTo<DeeplinkNativeWrapper, DeeplinkWrapperEditor>();
    BindConcreteType<TestApi>();

    Manage<NamedValuesDebugMenu>(EarlyClient);
    Manage<ErrorHandlingDebugManager>(EarlyClient);
    Manage<AssetManagerDebugPref>(EarlyClient);

    Manage<ConfigDebugManager>(AfterPlayerPhase);
    Manage<ContentUpdateDebugManager>(AfterPlayerPhase);
    Manage<PersistentDataDebugManager>(AfterPlayerPhase);
    Manage<GameServiceDebugManager>(AfterPlayerPhase);

    // These managers are for features that only the full boot has.
    if (!EntryPoint::UsesFullBoot) return;
    Manage<KestrelPersistenceDebugMenus>(AfterPlayerPhase);
    Manage<DeeplinkDebugMenu>(AfterPlayerPhase);
    Manage<StoreErrorDebugManager>(AfterPlayerPhase);
    Manage<WatchAdDebugMenu>(AfterPlayerPhase);
}

}  // namespace Tallow
