#pragma once

#include "sim/core/runtime/GameContext.h"

namespace TallowSimCoreLib::Game {

class LevelDifferentialPercentProvider;

// Raises what a unit does to an enemy of a lower level, and lowers it against one of a higher level.
namespace LevelDifferentialCalculator {

int32_t CalculateWithDamageResistance(GameContext& context, int32_t value, const GameEntity& source,
                                      const GameEntity& target);

int32_t CalculateWithStatusEffectResistance(GameContext& context, int32_t value, const GameEntity& source,
                                            const GameEntity& target);

// The result never crosses 0.
int32_t CalculateModifiedValue(int32_t value, const GameEntity& source, const GameEntity& target,
                               const LevelDifferentialPercentProvider& percents);

int32_t GetLevelDifference(const GameEntity& source, const GameEntity& target);  // 0 within a faction

}  // namespace LevelDifferentialCalculator

}  // namespace TallowSimCoreLib::Game
