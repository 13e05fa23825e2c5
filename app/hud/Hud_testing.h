#pragma once

#include "app/combat/PlayedBattle_testing.h"
#include "client/combat/hud/model/CombatGuiModel.h"
#include "client/meta/economy/PlayerInventoryDataManager.h"

namespace Tallow {

// Plays battles without the camera's opening shots.
struct HudTest : PlayedBattleTest {
    static constexpr int32_t kFirstLevel = 1001, kFirstBoost = 120;

    HudTest() { player.SetThrottle("EstablishingShots", false); }

    static CombatGuiModel& Model() { return Player::Get<CombatGuiModel>(); }
    static IPlayerInventoryDataManager& Inventory() { return Player::Get<IPlayerInventoryDataManager>(); }
    static void SetCoins(int32_t coins) {
        const ResourceChangeContext why{BackendResourceChangeType::Cheat, BackendResourceChangeSource::Cheat};
        Inventory().DeductCoins(static_cast<int32_t>(Inventory().Coins()), why);
        Inventory().AddCoins(coins, why);
    }
    static void SetBoosts(int32_t unitId, int32_t count) {
        Inventory().AddBoost(unitId, count - static_cast<int32_t>(Inventory().BoostsOnHand(unitId)));
    }
};

}  // namespace Tallow
