#pragma once

#include "combat/schemas/shared/GameInitState.proto.h"
#include "sim/database/CombatData.h"

namespace GroveNova::DynamicDifficulty {

struct BoostsUsed {
    int32_t InCombat = 0;
    int32_t PreBattle = 0;
};

// Calculates the board strength: points for what a player has left at the end of a battle, such as sun and
// plants.
namespace BoardStrengthCalculator {

int32_t CalculateBoardStrength(const TallowSimCoreLib::Game::CombatData& data,
                               const GameInitState& gameOverState, const BoostsUsed& boosts);

// Returns the board strength that the player is expected to have after a win.
int32_t CalculateExpectedBoardStrength(const TallowSimCoreLib::Game::CombatData& data,
                                       const BattleElementaryDefinition& battle);

}  // namespace BoardStrengthCalculator

}  // namespace GroveNova::DynamicDifficulty
