#include "app/monkey/Starts_testing.h"

#include <algorithm>

#include "app/Player.h"
#include "client/foundation/lifecycle/IIdentityProvider.h"
#include "client/meta/economy/PlayerInventoryDataManager.h"
#include "client/meta/liveops/events/EventApi.h"
#include "client/meta/progression/TrackController.h"
#include "client/network/session/IBackendAuthenticationProvider.h"
#include "sdk/kestrel/ClubControl.h"
#include "server/LocalServer.h"
#include "server/owned/Owned.h"
#include "server/PlayerFile.proto.h"
#include "server/PlayerStore.h"

namespace Tallow {

namespace {

constexpr Start kStarts[] = {
    {"a new player in Spain", 0, 0, 0, nullptr, "es_ES"},
    {"the second level", 1, 50, 0},
    {"the fourth level, in a club", 3, 300, 100, "club-1"},
    {"the seventh level, rich", 6, 1'000'000, 100'000, "club-2", "ru_RU"},
    {"the mist, poor", 11, 0, 0, nullptr, "en_US", "ShowPostLevelSurvey"},
    {"before the boss", 14, 2'000, 500, "club-1", "es_ES"},
    {"the first track is won", 15, 5'000, 1'000, nullptr, "ru_RU", "LMTEndingSoonEnabled"},
};

void SetGems(Player& player, int32_t gems) {
    const std::string id = Player::Get<IBackendAuthenticationProvider>().UserId();
    player.Server().Change([&](GameServer::World& world) {
        GameServer::PlayerFile file = GameServer::PlayerStore::Load(world.dataFolder, id);
        GameServer::Owned owned(file);
        owned.AddCurrency("Gems", gems - owned.Balance("Gems"));
        GameServer::PlayerStore::Save(world.dataFolder, id, file);
    });
}

}  // namespace

std::span<const Start> AllStarts() { return kStarts; }

void Start::Reach(Player& player, bool isFullBoot) const {
    player.SetLocale(locale);
    player.SetThrottle(throttle, true);
    player.SetString("LMTEndingSoonStartTime", "1/2/2001 3:04 PM");
    if (wonLevels == 0) return;
    player.ReachHub();
    const int32_t recent = std::min(wonLevels, 3);
    Player::Get<TrackController>().SwitchLevel(1 + wonLevels - recent);
    for (int32_t i = 0; i < recent; ++i)
        Player::Get<EventApi>().FakeServerHandleBattleWon();
    auto& inventory = Player::Get<IPlayerInventoryDataManager>();
    inventory.AddCoins(static_cast<int32_t>(coins - inventory.Coins()), {});
    if (isFullBoot) {
        SetGems(player, gems);
        if (club) KestrelClubs::Join(club, Player::Get<IIdentityProvider>().CurrentPersonaId());
    }
    player.Quit();
}

}  // namespace Tallow
