#pragma once

#include "sim/core/runtime/GameEntity.h"
#include "simcore/components/StatsComponent.proto.h"

// What a stat comes to with its modifiers. Of each kind of modifier, only the strongest increase and the
// strongest decrease count.
namespace TallowSimCoreLib::Game::StatCalculator {

int32_t Calculate(const GameEntity& entity, StatType type);  // 0 without the stat
int32_t Calculate(const Stat& stat);

}  // namespace TallowSimCoreLib::Game::StatCalculator
