#include "client/debug/game/social/PublicProfileDebugMenu.h"

#include <fmt/format.h>

#include "client/debug/paths/DebugMenuPaths.h"
#include "client/meta/social/profiles/GetPublicProfileOperation.h"

namespace Tallow {

INJECT_FIELDS(PublicProfileDebugMenu, Larkhill::Object, _publicProfileApi)

void PublicProfileDebugMenu::SetUp() {
    namespace Paths = TallowDebugMenuPaths::PublicPlayerProfile;
    Register(this, Paths::GetPublicProfile, &PublicProfileDebugMenu::GetPublicProfile);
    Register(this, Paths::PublicProfile, &PublicProfileDebugMenu::CurrentPublicProfile);
}

void PublicProfileDebugMenu::GetPublicProfile(const std::string& personaId) {
    GetPublicProfileOperation::Begin(
        *_publicProfileApi, personaId,
        [this](const ::PublicProfile& profile) { _publicPlayerInfo.emplace(profile); },
        [this](const std::string& unknownId, const TallowError&) { _publicPlayerInfo.emplace(unknownId); });
}

std::string PublicProfileDebugMenu::CurrentPublicProfile() const {
    if (!_publicPlayerInfo) return {};
    const PublicPlayerInfo& info = *_publicPlayerInfo;
    return fmt::format(
        "PlayerId: {}\nIsValidPlayer: {}\nTownLevel: {}\nAlias: {}\nDisplayName: {}\nTowerLevel: {}\n",
        info.Id, Brindle::DebugMenu::ToText(info.IsValidProfile), info.TownLevel, info.Alias, info.SafeName,
        info.TowerLevel);
}

}  // namespace Tallow
