#pragma once

#include "sim/core/geometry/GridCell.h"
#include "sim/core/messaging/TallowSimErrorCode.h"
#include "sim/core/runtime/GameContext.h"
#include "sim/core/runtime/UnitId.h"

// Functions that return the first reason why the player may not put a plant on a cell now, or None if there
// is no reason. SpawnPlantValidator checks the cells before the cooldown and the price.
namespace TallowSimCoreLib::Game {

namespace SpawnPlantValidator {
TallowSimErrorCode GetErrorCodeForLoadoutIndex(GameContext& context, GridCell cell, int32_t loadoutIndex);
TallowSimErrorCode GetErrorCodeForUnitId(GameContext& context, GridCell cell, UnitId unitId);
}  // namespace SpawnPlantValidator

// Does the same as SpawnPlantValidator for instant-use plants. They may be planted on any cell of the board,
// even on an occupied one, so GetOccupancyErrorCode checks only that the plant exists and that its cells are
// on the board. Neither function checks whether a use is left.
namespace SpawnInstantUsePlantValidator {
TallowSimErrorCode GetErrorCode(GameContext& context, GridCell cell, UnitId unitId);
TallowSimErrorCode GetOccupancyErrorCode(GameContext& context, GridCell cell, UnitId unitId);
}  // namespace SpawnInstantUsePlantValidator

}  // namespace TallowSimCoreLib::Game
