#pragma once

#include "sim/core/runtime/GameContext.h"

class UnitInstance;

namespace TallowSimCoreLib::Game::UnitLevelSetter {

// Gives the unit the damage and the full health of the new level, whatever health it had before.
void SetUnitLevel(GameContext& context, GameEntity& unit, int32_t newLevel);

// Raises the levels of a unit to those of its packet. Never lowers them.
void UpgradeUnitLevels(GameEntity& unit, const UnitInstance& packet);

}  // namespace TallowSimCoreLib::Game::UnitLevelSetter
