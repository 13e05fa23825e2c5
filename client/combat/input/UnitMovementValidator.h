#pragma once

#include "client/combat/board/PlantPlacementArea.h"

namespace Tallow {

class CombatSceneStateContext;
class GridCellOccupancyCollection;

// Whether a unit may go to a place, as far as the client can tell.
struct UnitMovementInfo {
    Tallow::GridArea GridArea;
    bool IsOnBoard = false;
    bool IsAllowed = true;  // by the tutorial
    bool IsOccupied = false, IsRestricted = false;

    bool CanMove() const { return CanPlaceBoost() && !IsOccupied && !IsRestricted; }
    bool CanPlaceBoost() const { return IsOnBoard && IsAllowed; }
};

namespace UnitMovementValidator {

// Among the units that stand on the board, or in another occupancy.
UnitMovementInfo GetMovementErrors(const CombatSceneStateContext& context, UnitId unitId,
                                   Engine::Vector3 world,
                                   const GridCellOccupancyCollection* occupancy = nullptr);
GridArea GetGridArea(const CombatSceneStateContext& context, UnitId unitId, Engine::Vector3 world);
bool IsGridAreaAllowedByTutorialSystem(const GridArea& area);

}  // namespace UnitMovementValidator

}  // namespace Tallow
