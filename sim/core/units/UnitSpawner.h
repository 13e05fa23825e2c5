#pragma once

#include "sim/core/runtime/GameContext.h"
#include "sim/core/units/UnitSpawnArgs.h"

namespace TallowSimCoreLib::Game {

// The way of all units into a battle. A new unit is announced by UnitSpawned; one that comes with a delay is
// there at once, but neither acts nor can be targeted until it has run out.
namespace UnitSpawner {

void SpawnUnit(GameContext& context, const UnitSpawnArgs& args, int32_t delayInTicks = 0);

// Without a delay, the unit occupies no cell.
GameEntity& SpawnUnitWithoutCellOccupancy(GameContext& context, const UnitSpawnArgs& args,
                                          int32_t delayInTicks = 0);

}  // namespace UnitSpawner

}  // namespace TallowSimCoreLib::Game
