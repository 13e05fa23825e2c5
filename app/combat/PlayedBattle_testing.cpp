#include "app/combat/PlayedBattle_testing.h"

#include "client/combat/hud/start/BattleDataController.h"
#include "client/combat/hud/start/CombatStarter.h"
#include "client/combat/input/CombatInputRootState.h"
#include "client/combat/objects/CombatAssetLoader.h"
#include "client/combat/session/CombatStateController.h"
#include "client/config/gamedata/GameDataModelProvider.h"
#include "client/gameflow/machine/GameStateController.h"
#include "combat/schemas/shared/GameModeConfig.proto.h"
#include "combat/schemas/shared/WaveDefinition.proto.h"
#include "simcore/messages/CheatSpawnUnitMessage.proto.h"

namespace Tallow {

void PlayedBattleTest::Request(int32_t battleId, const Change& change) {
    if (!player.IsRunning()) player.ReachHub();
    Player::Get<CombatStarter>().EnterCombat(battleId);
    if (change) change(*Player::Get<BattleDataController>().ActiveConfig());
}

void PlayedBattleTest::RequestPractice(const Change& change) {
    if (!player.IsRunning()) player.ReachHub();
    const int32_t anyBattle =
        Player::Get<GameDataModelProvider>().GameplayDatabase().WaveDatabase().Battles()[0].Id();
    Request(anyBattle, [&](StartCombatConfig& config) {
        practice.SetId(anyBattle);
        config.BattleElementaryDefinition = &practice;
        config.GameModeConfig.SetDisableWinByAllZombiesKilled(true);
        config.GameModeConfig.SetEnableAntiStallingZombie(false);

        GameInitState& state = config.GameInitState;
        state.ClearPreSpawnData();
        state.MutableResources()->SetHasStartingSunOverride(true);
        state.MutableResources()->SetStartingSun(500);
        state.MutableResources()->SetHasFirstFallingSunDelayOverride(true);
        state.MutableResources()->SetFirstFallingSunDelayInMs(600'000);
        state.MutableInstantDefensePlant()->SetCurrentCharges(0);
        state.MutableInstantDefensePlant()->MutableCurrentInstantUsePlant()->SetEnabled(false);
        state.MutableLoadoutData()->ClearPlantLoadout();
        for (int32_t unitId : {kShooter, kWall}) {
            UnitInstance& plant = *state.MutableLoadoutData()->MutablePlantLoadout()->Add();
            plant.SetUnitId(unitId);
            plant.SetLevel(1);
            plant.SetPlantFoodLevel(1);
            plant.SetPromotionLevel(1);
        }
        if (change) change(config);
    });
}

void PlayedBattleTest::EnterPractice(const Change& change) {
    RequestPractice(change);
    WaitUntilRunning();
}

void PlayedBattleTest::WaitUntilEntered() {
    player.WaitUntil("the battle",
                     [] { return IsInBattle() && !Player::Get<GameStateController>().IsInTransition(); });
    player.WaitForScreen("combat");
}

void PlayedBattleTest::WaitUntilRunning() {
    WaitUntilEntered();
    WaitForPhase("RunningGame");
}

void PlayedBattleTest::WaitForPhase(std::string_view phase, double seconds) {
    player.WaitUntil(phase, [&] { return Phase() == phase; }, seconds);
}

void PlayedBattleTest::ReturnToHub() {
    player.Rest();
    Player::Get<GameStateController>().TransitionTo(TallowGameStateId::GameHub);
    player.WaitForScreen("landing");
}

std::string PlayedBattleTest::InputMode() {
    return std::string(Player::Get<CombatStateController>().Input()->ActiveLeafName());
}

void PlayedBattleTest::SpawnZombie(int32_t unitId, GridCell cell) {
    CombatStateController& controller = Player::Get<CombatStateController>();
    controller.AssetLoader()->LoadCheatUnitAssets({unitId});
    while (!controller.AssetLoader()->IsIdle())
        player.Frame();
    Cheat<CheatSpawnUnitMessage>(unitId, 1, cell);
}

}  // namespace Tallow
