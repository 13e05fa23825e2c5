#include "client/debug/DebugInitializations.h"
#include "client/debug/game/system/ProcessMenus.h"

namespace Tallow {

void DebugModule::Configure() {
    using enum BootPoint;
    BindInterfaceToInstance<DevelopmentInitializations>(_initializations);

    Manage<LifeCycleDebugManager>(EarlyClient);
    Manage<LoggingPrefsDebugManager>(EarlyClient);

    Manage<CopyDebugPathsDebugMenu>(AfterPlayerPhase);
}

}  // namespace Tallow
