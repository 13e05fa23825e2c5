#pragma once

#include "combat/schemas/shared/GameInitState.proto.h"
#include "sim/database/CombatData.h"

namespace GroveNova::DynamicDifficulty {

struct BoostsUsed {
    int32_t InCombat = 0;
    int32_t PreBattle = 0;
};

// The board strength: points for what a player has left at the end of a battle, such as sun and plants.
namespace BoardStrengthCalculator {

int32_t CalculateBoardStrength(const TallowSimCoreLib::Game::CombatData& data,
                               const GameInitState& gameOverState, const BoostsUsed& boosts);

// The board strength that a player should have left after a win.
int32_t CalculateExpectedBoardStrength(const TallowSimCoreLib::Game::CombatData& data,
                                       const BattleElementaryDefinition& battle);

}  // namespace BoardStrengthCalculator

}  // namespace GroveNova::DynamicDifficulty
