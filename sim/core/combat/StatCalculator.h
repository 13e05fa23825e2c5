#pragma once

#include "sim/core/runtime/GameEntity.h"
#include "simcore/components/StatsComponent.proto.h"

// Calculates the value of a stat with its modifiers. Of the flat modifiers, only the strongest increase and
// the strongest decrease count. The same is true of the modifiers in percent.
namespace TallowSimCoreLib::Game::StatCalculator {

int32_t Calculate(const GameEntity& entity, StatType type);  // 0 if the stat is missing
int32_t Calculate(const Stat& stat);

}  // namespace TallowSimCoreLib::Game::StatCalculator
