#pragma once

#include "sim/core/runtime/GameContext.h"

namespace TallowSimCoreLib::Game::UnitLevelSetter {

// The unit comes to have the health and damage of the level, and is healed or wounded by that.
void SetUnitLevel(GameContext& context, GameEntity& unit, int32_t newLevel);

}  // namespace TallowSimCoreLib::Game::UnitLevelSetter
