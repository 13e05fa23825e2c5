#include "client/boot/lifecycle/EntryPoint.h"
#include "client/debug/DebugInitializations.h"
#include "client/debug/game/content/AssetMenus.h"
#include "client/debug/game/content/LocalizationDebugging.h"
#include "client/debug/game/device/NotificationsDebugManager.h"
#include "client/debug/game/errors/ErrorManagers.h"
#include "client/debug/game/identity/IdentityMenus.h"
#include "client/debug/game/liveops/ABTestDebugMenu.h"
#include "client/debug/game/liveops/AdMenus.h"
#include "client/debug/game/network/HttpProxyDebugMenu.h"
#include "client/debug/game/network/NetworkMenus.h"
#include "client/debug/game/social/PublicProfileDebugMenu.h"
#include "client/debug/game/system/InfoPages.h"
#include "client/debug/game/system/ProcessMenus.h"
#include "client/debug/game/telemetry/TelemetryMenus.h"
#include "client/telemetry/beacon/TrackingSteps.h"

namespace Tallow {

void DebugModule::Configure() {
    using enum BootPoint;
    _initializations.Clear();
    BindInterfaceToInstance<DevelopmentInitializations>(_initializations);
    BindInterfaceFromTo<ILocalizationDebugConfiguration, LocalizationDebugConfiguration>();
    BindInterfaceFromTo<ILagoonCheatConfigUtils, LagoonCheatConfigUtils>();
    BindConcreteType<AsciiKeyboardInputProvider>();

    Manage<BuildInfoDebugMenu>(EarlyClient);
    Manage<ABTestDebugMenu>(EarlyClient);
    Manage<LifeCycleDebugManager>(EarlyClient);
    Manage<LoggingPrefsDebugManager>(EarlyClient);
    Manage<HttpProxyDebugMenu>(EarlyClient);
    Manage<MetricsDebugManager>(EarlyClient);
    Manage<PerformanceMetricsDebugManager>(EarlyClient);

    Manage<BackendAnalyticsDebugManager>(AfterClientPhase);
    Manage<CrashReportDebugManager>(AfterClientPhase);
    Manage<AttributionSdkDebugManager>(AfterClientPhase);

    Manage<AssetBundleDebugManager>(AfterPlayerPhase);
    Manage<VersionInfoDebugMenu>(AfterPlayerPhase);
    Manage<CopyDebugPathsDebugMenu>(AfterPlayerPhase);
    Manage<UIDebugMenu>(AfterPlayerPhase);
    Manage<NetworkConnectivityDebugMenu>(AfterPlayerPhase);
    Manage<NetworkStatsDebugManager>(AfterPlayerPhase);
    Manage<AudioDebugMenu>(AfterPlayerPhase);
    Manage<LocalizationDebugManager>(AfterPlayerPhase);
    Manage<GameDataDebugManager>(AfterPlayerPhase);
    Manage<KestrelBeaconTelemetryValidationListener>(AfterPlayerPhase);
    Manage<KestrelTelemetryDebugMenu>(AfterPlayerPhase);
    Manage<SimpleIdentityDebugMenus>(AfterPlayerPhase);
    Manage<KestrelAgeGateDebugMenus>(AfterPlayerPhase);
    Manage<ToSReportingDebugMenu>(AfterPlayerPhase);

    // These managers need services that only the full boot starts.
    if (!EntryPoint::UsesFullBoot) return;
    Manage<KestrelKeystoneDebugMenus>(AfterPlayerPhase);
    Manage<NotificationsDebugManager>(AfterPlayerPhase);
    Manage<LagoonServiceDebugMenu>(AfterPlayerPhase);
    Manage<PublicProfileDebugMenu>(AfterPlayerPhase);
}

}  // namespace Tallow
