#pragma once

#include "sim/core/runtime/GameContext.h"

namespace TallowSimCoreLib::Game {

class LevelDifferentialPercentProvider;

// The effects of a unit are stronger on enemies with a lower level, and weaker on enemies with a higher
// level.
namespace LevelDifferentialCalculator {

int32_t CalculateWithDamageResistance(GameContext& context, int32_t value, const GameEntity& source,
                                      const GameEntity& target);

int32_t CalculateWithStatusEffectResistance(GameContext& context, int32_t value, const GameEntity& source,
                                            const GameEntity& target);

// Returns the value, increased or reduced by the difference in levels. The value can be reduced to 0, but its
// sign never changes.
int32_t CalculateModifiedValue(int32_t value, const GameEntity& source, const GameEntity& target,
                               const LevelDifferentialPercentProvider& percents);

// Returns the source's unit level minus the target's. Returns 0 for units of the same faction.
int32_t GetLevelDifference(const GameEntity& source, const GameEntity& target);

}  // namespace LevelDifferentialCalculator

}  // namespace TallowSimCoreLib::Game
