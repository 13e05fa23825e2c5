#pragma once

#include <cstdint>

#include "client/debug/menu/PathString.h"

namespace Tallow {

enum class DebugOptionPathCategory : int32_t {
    System,
    Logging,
    AppLifecycle,
    Gameplay,
    CrashReport,
    Network,
    Config,
    GameData,
    PlayerSession,
    Assets,
    Kestrel,
    SimpleIdentity,
    Navigation,
    Deeplink,
    GameNavigation,
    Localization,
    Meta,
    Store,
    Notifications,
    Telemetry,
    PuppetEditor,
    AppInfo,
    PersistentData,
    ErrorHandling,
    Audio,
    ToSReporting,
    PublicProfile,
    BattleGen,
    LagoonService,
    NamedValues,
    UI,
    ABTest,
    HAT,
    BackendAnalytics,
    Attribution = 35,
    GameLanding,
    Track,
    PlayerLives,
    PlayerInventory,
    CombatAi,
    GameService,
};

namespace DebugOptionPathHelper {
std::string GetPathForCategory(DebugOptionPathCategory category);
std::string GetBasePath(DebugOptionPathCategory category);
std::string GetPath(DebugOptionPathCategory category, std::string_view name);
}  // namespace DebugOptionPathHelper

// A constant path: the path of a category, or another DebugPath, followed by a text. The string is built only
// when it is used, so that a header with hundreds of paths costs nothing.
class DebugPath {
  public:
    constexpr DebugPath(DebugOptionPathCategory category, const char* rest = "")
        : _category(category), _rest(rest) {}
    constexpr DebugPath(const DebugPath& base, const char* rest) : _base(&base), _rest(rest) {}

    std::string Text() const;
    std::string Format(std::string_view value) const;  // replaces each "{0}"
    std::string operator+(std::string_view rest) const { return Text().append(rest); }
    operator Brindle::DebugMenu::PathString() const { return Text(); }

  private:
    const DebugPath* _base = nullptr;
    DebugOptionPathCategory _category{};
    const char* _rest;
};

}  // namespace Tallow
