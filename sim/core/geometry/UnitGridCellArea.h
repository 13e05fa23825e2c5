#pragma once

#include <cstdint>

#include "sim/core/geometry/GridCell.h"
#include "sim/core/runtime/Position.h"

class TargetArea;
class UnitDefinition;

namespace TallowSimCoreLib::Game {

class GameEntity;
struct HitboxBounds;

// The rectangle of cells that a unit covers when it stands at Position. The columns Left and Right and the
// rows Top and Bottom belong to the area, which may extend beyond the board. A loop visits the cells row by
// row:
//
//     for (GridCell cell : area) ...
struct UnitGridCellArea {
    int32_t Left = 0, Right = 0, Top = 0, Bottom = 0;
    Game::Position Position = {};

    // Return the cells that a hitbox touches. A hitbox that ends exactly on the border of a cell does not
    // touch the next cell.
    static UnitGridCellArea CreateAreaFromPositions(Game::Position midpoint, int32_t leftPos,
                                                    int32_t rightPos, int32_t bottomPos, int32_t topPos);
    static UnitGridCellArea CreateAreaFromBounds(Game::Position position, const HitboxBounds& bounds);
    static UnitGridCellArea CreateAreaFromPosition(const GameEntity& unit, Game::Position position);
    static UnitGridCellArea CreateAreaFromUnit(const GameEntity& unit);
    static UnitGridCellArea CreateAreaFromUnitDefinition(const UnitDefinition& unit, Game::Position position);

    static UnitGridCellArea CreateAreaForSingleCell(Game::Position position);

    // Returns where the unit stands or, while it is thrown or shifted, where it will land.
    static Game::Position GetLogicalPosition(const GameEntity& unit);
    // These functions return the cells that the unit covers at its logical position, or would cover elsewhere.
    static UnitGridCellArea CreateTrueLogicalAreaFromPosition(const GameEntity& unit,
                                                              Game::Position position);
    static UnitGridCellArea CreateTrueLogicalAreaFromUnit(const GameEntity& unit);
    static UnitGridCellArea CreateTrueLogicalAreaFromCell(const GameEntity& unit, GridCell cell);

    // These functions return the cells that the unit needs if its bottom left cell is `cell`. They do not set
    // Position.
    static UnitGridCellArea CreateFootprint(const GameEntity& unit, GridCell cell);
    static UnitGridCellArea CreateFootprint(const UnitDefinition& unit, GridCell cell);

    // Returns the cells that the unit needs if its bottom left cell is the one at `position`. The Position of
    // the result is where the unit then stands: in the middle of the rows that it covers and, for a plant,
    // also in the middle of the columns.
    static UnitGridCellArea CreateCellAlignedArea(const GameEntity& unit, Game::Position position);

    static UnitGridCellArea CreateFromTargetArea(const TargetArea& area, GridCell relativeTo);

    constexpr GridCell PlacementCell() const { return {Bottom, Left}; }

    // The number of columns and rows beyond the first, so 0 for a single cell.
    constexpr int32_t Breadth() const { return Right - Left; }
    constexpr int32_t Depth() const { return Top - Bottom; }

    constexpr bool IsEmpty() const { return Right < Left || Top < Bottom; }
    constexpr bool Contains(GridCell cell) const {
        return Left <= cell.Column && cell.Column <= Right && Bottom <= cell.Row && cell.Row <= Top;
    }
    constexpr bool IsSameSize(const UnitGridCellArea& area) const {
        return Breadth() == area.Breadth() && Depth() == area.Depth();
    }

    struct End {};
    struct Walk {
        int32_t Left, Right, Top;
        GridCell Cell;

        constexpr GridCell operator*() const { return Cell; }
        constexpr void operator++() {
            if (++Cell.Column > Right) Cell = {Cell.Row + 1, Left};
        }
        constexpr bool operator!=(End) const { return Cell.Row <= Top && Left <= Right; }
    };
    constexpr Walk begin() const { return {Left, Right, Top, PlacementCell()}; }
    constexpr End end() const { return {}; }
};

}  // namespace TallowSimCoreLib::Game
