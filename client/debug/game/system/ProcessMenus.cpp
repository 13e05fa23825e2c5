#include "client/debug/game/system/ProcessMenus.h"

#include "client/debug/paths/DebugMenuPaths.h"
#include "client/diagnostics/logging/LoggingPrefs.h"
#include "client/foundation/injection/Injector.h"
#include "client/foundation/lifecycle/ILifecycleController.h"
#include "engine/platform/Clipboard.h"

namespace Tallow {

void LifeCycleDebugManager::SetUp() {
    Register(this, TallowDebugMenuPaths::AppLifecycle::HardReboot,
             [] { Larkhill::Service<ILifecycleController>().SoftReboot(SoftRebootReason::Debugging); });
}

void LoggingPrefsDebugManager::SetUp() {
    namespace Paths = TallowDebugMenuPaths::Logging;
    auto levels = [] {
        const auto names = LoggingPrefs::LogLevelDataProvider();
        return std::vector<std::string>(names.begin(), names.end());
    };
    Register(this, Paths::SetLoggingLevel,
             [](const std::string& name) { LoggingPrefs::SaveNewLogLevel(name); },
             {.DataProvider = levels,
              .DynamicValue = [] { return std::string(ToString(TallowLog::GetLevel())); }});
    Register(this, Paths::LogTallowDebugLogs, LoggingPrefs::LogTallowLogs);
}

void CopyDebugPathsDebugMenu::SetUp() {
    Register(this, TallowDebugMenuPaths::CopyDebugPaths::MenuPath, CopyActions);
}

void CopyDebugPathsDebugMenu::CopyActions() {
    std::string text;
    for (const auto& [path, command] : DebugMenuRegistry::Instance().Entries())
        text += (text.empty() ? "" : "\n") + path.StringValue();
    Engine::Clipboard::SetText(text);
}

}  // namespace Tallow
