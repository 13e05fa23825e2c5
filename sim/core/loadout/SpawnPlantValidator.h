#pragma once

#include "sim/core/geometry/GridCell.h"
#include "sim/core/messaging/TallowSimErrorCode.h"
#include "sim/core/runtime/GameContext.h"
#include "sim/core/runtime/UnitId.h"

// Why the player may not put a plant on a cell now, or None. The first reason counts: those of the cells come
// before those of the plant.
namespace TallowSimCoreLib::Game {

namespace SpawnPlantValidator {
TallowSimErrorCode GetErrorCodeForLoadoutIndex(GameContext& context, GridCell cell, int32_t loadoutIndex);
TallowSimErrorCode GetErrorCodeForUnitId(GameContext& context, GridCell cell, UnitId unitId);
}  // namespace SpawnPlantValidator

// These plants share their cells with whoever is there.
namespace SpawnInstantUsePlantValidator {
TallowSimErrorCode GetErrorCode(GameContext& context, GridCell cell, UnitId unitId);
TallowSimErrorCode GetOccupancyErrorCode(GameContext& context, GridCell cell, UnitId unitId);
}  // namespace SpawnInstantUsePlantValidator

}  // namespace TallowSimCoreLib::Game
