#include "client/debug/DebugInitializations.h"
#include "client/debug/game/content/AssetMenus.h"
#include "client/debug/game/content/LocalizationDebugging.h"
#include "client/debug/game/errors/ErrorManagers.h"
#include "client/debug/game/network/HttpProxyDebugMenu.h"
#include "client/debug/game/network/NetworkMenus.h"
#include "client/debug/game/system/InfoPages.h"
#include "client/debug/game/system/ProcessMenus.h"

namespace Tallow {

void DebugModule::Configure() {
    using enum BootPoint;
    BindInterfaceToInstance<DevelopmentInitializations>(_initializations);
    BindInterfaceFromTo<ILocalizationDebugConfiguration, LocalizationDebugConfiguration>();
    BindConcreteType<AsciiKeyboardInputProvider>();

    Manage<BuildInfoDebugMenu>(EarlyClient);
    Manage<LifeCycleDebugManager>(EarlyClient);
    Manage<LoggingPrefsDebugManager>(EarlyClient);
    Manage<HttpProxyDebugMenu>(EarlyClient);
    Manage<MetricsDebugManager>(EarlyClient);

    Manage<CrashReportDebugManager>(AfterClientPhase);

    Manage<AssetBundleDebugManager>(AfterPlayerPhase);
    Manage<VersionInfoDebugMenu>(AfterPlayerPhase);
    Manage<CopyDebugPathsDebugMenu>(AfterPlayerPhase);
    Manage<UIDebugMenu>(AfterPlayerPhase);
    Manage<NetworkConnectivityDebugMenu>(AfterPlayerPhase);
    Manage<NetworkStatsDebugManager>(AfterPlayerPhase);
    Manage<AudioDebugMenu>(AfterPlayerPhase);
    Manage<LocalizationDebugManager>(AfterPlayerPhase);
    Manage<GameDataDebugManager>(AfterPlayerPhase);
}

}  // namespace Tallow
