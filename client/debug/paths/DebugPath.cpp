#include "client/debug/paths/DebugPath.h"

#include <fmt/format.h>

#include "client/debug/paths/DebugMenuPaths.h"
#include "client/foundation/log/TallowLog.h"

namespace Tallow {

namespace {

constexpr std::pair<DebugOptionPathCategory, const char*> kBasePathMappings[] = {
    {DebugOptionPathCategory::System, "System/"},
    {DebugOptionPathCategory::Logging, "System/Logging/"},
    {DebugOptionPathCategory::AppLifecycle, "System/Lifecycle/"},
    {DebugOptionPathCategory::Gameplay, "Gameplay/"},
    {DebugOptionPathCategory::CrashReport, "System/CrashReport/"},
    {DebugOptionPathCategory::Network, "System/Network/"},
    {DebugOptionPathCategory::Config, "System/Config/"},
    {DebugOptionPathCategory::GameData, "System/GameData/"},
    {DebugOptionPathCategory::PlayerSession, "System/PlayerSession"},
    {DebugOptionPathCategory::Assets, "System/Assets/"},
    {DebugOptionPathCategory::Kestrel, "System/Kestrel/"},
    {DebugOptionPathCategory::SimpleIdentity, "Simple Identity/"},
    {DebugOptionPathCategory::Navigation, "Navigation/"},
    {DebugOptionPathCategory::Deeplink, "Navigation/Deeplink"},
    {DebugOptionPathCategory::GameNavigation, "Navigation/Game Navigation"},
    {DebugOptionPathCategory::Localization, "Localization/"},
    {DebugOptionPathCategory::Meta, "Meta"},
    {DebugOptionPathCategory::Store, "Meta/Store"},
    {DebugOptionPathCategory::Notifications, "System/Notifications/"},
    {DebugOptionPathCategory::Telemetry, "System/Telemetry/"},
    {DebugOptionPathCategory::PuppetEditor, "PuppetEditor/"},
    {DebugOptionPathCategory::AppInfo, "System/AppInfo"},
    {DebugOptionPathCategory::PersistentData, "System/Data"},
    {DebugOptionPathCategory::ErrorHandling, "System/Errors"},
    {DebugOptionPathCategory::Audio, "System/Audio/"},
    {DebugOptionPathCategory::ToSReporting, "System/ToSReporting"},
    {DebugOptionPathCategory::PublicProfile, "System/PublicProfile"},
    {DebugOptionPathCategory::BattleGen, "BattleGen/"},
    {DebugOptionPathCategory::LagoonService, "System/LagoonService"},
    {DebugOptionPathCategory::NamedValues, "NamedValues"},
    {DebugOptionPathCategory::UI, "System/UI"},
    {DebugOptionPathCategory::ABTest, "System/AB Test"},
    {DebugOptionPathCategory::HAT, "Navigation/HAT"},
    {DebugOptionPathCategory::BackendAnalytics, "System/Telemetry/Backend Analytics"},
    {DebugOptionPathCategory::Attribution, "System/Attribution"},
    {DebugOptionPathCategory::GameLanding, "Landing/"},
    {DebugOptionPathCategory::Track, "Track/"},
    {DebugOptionPathCategory::PlayerLives, "Player Lives"},
    {DebugOptionPathCategory::PlayerInventory, "Player Inventory"},
    {DebugOptionPathCategory::CombatAi, "Combat AI"},
    {DebugOptionPathCategory::GameService, "Game Service/"},
};

}  // namespace

std::string DebugOptionPathHelper::GetPathForCategory(DebugOptionPathCategory category) {
    for (const auto& [known, path] : kBasePathMappings)
        if (known == category) return path;
    TallowLog::Error(LogCategory::System, fmt::format("No base path defined for DebugOptionPathCategory {}, "
                                                      "it will be placed in the 'Unknown' category",
                                                      int32_t(category)));
    return "Unknown";
}

std::string DebugOptionPathHelper::GetBasePath(DebugOptionPathCategory category) {
    return GetPathForCategory(category) + '/';
}

std::string DebugOptionPathHelper::GetPath(DebugOptionPathCategory category, std::string_view name) {
    return GetBasePath(category).append(name);
}

std::string DebugPath::Text() const {
    return _base ? *_base + _rest : DebugOptionPathHelper::GetPath(_category, _rest);
}

std::string DebugPath::Format(std::string_view value) const {
    return fmt::format(fmt::runtime(Text()), value);
}

std::string TallowDebugMenuPaths::DeveloperCheats::GetFeatureUnlockOverrideCheatPath(std::string_view feature,
                                                                                     int32_t id) {
    return fmt::format("{}{} (ID {})", FeatureUnlockOverrideBasePath.Text(), feature, id);
}

std::string TallowDebugMenuPaths::Localization::GetPathForSetLanguageCheat(std::string_view language) {
    return (MenuPath + "/Set Language (Reboots client)/").append(language);
}

}  // namespace Tallow
