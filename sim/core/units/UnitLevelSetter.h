#pragma once

#include "sim/core/runtime/GameContext.h"

class UnitInstance;

namespace TallowSimCoreLib::Game::UnitLevelSetter {

// The unit comes to have the health and damage of the level, and is healed or wounded by that.
void SetUnitLevel(GameContext& context, GameEntity& unit, int32_t newLevel);

// Brings a unit up to the levels that its packet has by now; none is lowered.
void UpgradeUnitLevels(GameEntity& unit, const UnitInstance& packet);

}  // namespace TallowSimCoreLib::Game::UnitLevelSetter
