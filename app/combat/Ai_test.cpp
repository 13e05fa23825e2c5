#include "app/combat/PlayedBattle_testing.h"
#include "client/combat/session/CombatOptionsController.h"
#include "client/meta/progression/TrackController.h"

namespace Tallow {
namespace {

using CombatAi = PlayedBattleTest;

TEST_F(CombatAi, WinsTheFirstLevelUntouched) {
    player.ReachHub();
    CombatAiController::SetRunCombatWithAi(true);
    Player::Get<TrackController>().EnterCurrentLevel();
    player.WaitForScreen("win", 240);
    CombatAiController::SetRunCombatWithAi(false);
}

}  // namespace
}  // namespace Tallow
