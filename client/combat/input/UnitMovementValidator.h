#pragma once

#include "client/combat/board/PlantPlacementArea.h"

namespace Tallow {

class CombatSceneStateContext;
class GridCellOccupancyCollection;

// Tells whether a unit can be moved to a position, as far as the client knows.
struct UnitMovementInfo {
    Tallow::GridArea GridArea;
    bool IsOnBoard = false;
    bool IsAllowed = true;  // false if the tutorial forbids the position
    bool IsOccupied = false, IsRestricted = false;

    bool CanMove() const { return CanPlaceBoost() && !IsOccupied && !IsRestricted; }
    bool CanPlaceBoost() const { return IsOnBoard && IsAllowed; }
};

namespace UnitMovementValidator {

// Checks whether the unit can be moved to `world`. occupancy: the occupied cells to check against, or null
// for the cells that are occupied on the board.
UnitMovementInfo GetMovementErrors(const CombatSceneStateContext& context, UnitId unitId,
                                   Engine::Vector3 world,
                                   const GridCellOccupancyCollection* occupancy = nullptr);
GridArea GetGridArea(const CombatSceneStateContext& context, UnitId unitId, Engine::Vector3 world);
bool IsGridAreaAllowedByTutorialSystem(const GridArea& area);

}  // namespace UnitMovementValidator

}  // namespace Tallow
