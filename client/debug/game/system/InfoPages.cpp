#include "client/debug/game/system/InfoPages.h"

#include <fmt/format.h>

#include "client/config/gamedata/GameDataModelProvider.h"
#include "client/config/overrides/GlobalNamedValueOverridesApi.h"
#include "client/content/assets/legacy/AssetInfo.h"
#include "client/debug/paths/DebugMenuPaths.h"
#include "client/diagnostics/automation/Automation.h"
#include "client/diagnostics/metrics/Metrics.h"
#include "client/foundation/injection/Injector.h"
#include "client/foundation/util/BuildInfo.h"
#include "client/namedvalues/AppSettingsModel.h"
#include "client/namedvalues/ConfigModel.h"
#include "client/ui/overlays/FullScreenOverlayController.h"
#include "engine/platform/Window.h"
#include "engine/pointer/Pointers.h"

namespace Tallow {

namespace {

using Larkhill::Service;

// Leaves out DeploymentStrings, because they contain keys for outside services.
std::string GetAppSettingsLabel() {
    const IAppSettingsModel& settings = Service<IAppSettingsModel>();
    return fmt::format(
        "DefaultLogLevel: {}\nServerEnvironment: {}\nGameServerBaseUrl: {}\nCdnServerBaseUrl: {}\n"
        "UnifiedMessagingEnvironment: {}\nEnableFilePerformanceMetricsProvider: {}\n",
        ToString(settings.DefaultLogLevel), settings.ServerEnvironment, settings.GameServerBaseUrl,
        settings.CdnServerBaseUrl, settings.UnifiedMessagingEnvironment,
        Brindle::DebugMenu::ToText(settings.EnableFilePerformanceMetricsProvider));
}

std::string GetGameDataVersion() {
    const GameDataModelProvider& gameData = Service<GameDataModelProvider>();
    if (!gameData.IsReady()) return "NotReady";
    return gameData.Model().Version.empty() ? "Unknown" : gameData.Model().Version;
}

std::string BuildVersionInfoString() {
    const std::pair<const char*, std::string> entries[] = {
        {"Client Version", std::string(BuildInfo::BuildVersion)},
        {"Environment", std::string(BuildInfo::SourceStream)},
        {"NVS Hash", Service<IConfigModel>().Version().value_or("")},
        {"Game Data Version", GetGameDataVersion()},
        {"Asset Manifest Hash", Larkhill::AssetInfo::ManifestHash},
    };
    std::string text;
    for (const auto& [label, value] : entries)
        text += fmt::format("<color=\"#00FFFF\">{}</color>:\n{}\n", label, value);
    return text;
}

std::string GetSelection() {
    const Engine::SceneObject* selected = Engine::Pointers::Selected();
    return "Selected: " + (selected ? selected->Name() : "");
}

std::string GetInputBlockerState() {
    std::string text;
    for (const auto& [name, count] : Service<InputBlockerController>().GetRefCounts())
        if (count > 0) text += fmt::format("{}: {}\n", name, count);
    return text;
}

std::string GetCurrentFpsString() {
    IAutomationSystem& automation = Service<IAutomationSystem>();
    automation.UpdateFpsData();
    return fmt::format("FPS:\n{:.1f}/{}", automation.Fps(), automation.AverageFpsString());
}

}  // namespace

void BuildInfoDebugMenu::SetUp() {
    Register(this, TallowDebugMenuPaths::AppInfo::BuildInfoLabel, BuildInfo::ToString);
    Register(this, TallowDebugMenuPaths::AppInfo::AppSettingsLabel, GetAppSettingsLabel);
}

void VersionInfoDebugMenu::SetUp() { Register(this, "Versions", BuildVersionInfoString); }

void UIDebugMenu::SetUp() {
    Register(this, TallowDebugMenuPaths::UI::SelectionPath, GetSelection);
    Register(this, TallowDebugMenuPaths::UI::InputBlockerState, GetInputBlockerState);
}

void MetricsDebugManager::SetUp() {
    namespace Paths = TallowDebugMenuPaths::Metrics;
    Register(this, Paths::FpsInfo, GetCurrentFpsString);
    Register(this, Paths::SetTargetFps, [](int32_t rate) { Engine::Window::TargetFrameRate = rate; },
             {.DefaultValue = 60});
    Register(this, Paths::WriteReports, Larkhill::Metrics::WriteReports);
}

void ConfigDebugManager::SetUp() {
    namespace Paths = TallowDebugMenuPaths::Config;
    Register(this, Paths::Diagnostics,
             [] { return "CachedVersion: " + Service<IConfigModel>().Version().value_or("") + '\n'; });
    Register(this, Paths::Retry, [] { Service<GlobalNamedValueOverridesApi>().Refresh({}); });
    Register(this, Paths::ForceExpireConfig, [] { Service<ConfigModel>().SetVersion("123456789"); });
}

void GameDataDebugManager::SetUp() {
    Register(this, GroveNovaDebugMenuPaths::GameData::DisplayGameDataVersion, [] {
        const GameDataModelProvider& gameData = Service<GameDataModelProvider>();
        return gameData.IsReady() ? gameData.Model().Version : "Game Data Not Ready Yet";
    });
}

}  // namespace Tallow
