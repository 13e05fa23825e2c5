#pragma once

#include <limits>

#include "sim/core/geometry/UnitGridCellArea.h"
#include "sim/core/runtime/MathUtil.h"
#include "sim/core/runtime/Position.h"
#include "sim/core/runtime/Shapes.h"

class Point;

// The board's dimensions. X runs along the lanes away from the house, Z across the lanes, and Y upwards.
// Zombies enter beyond the last column. Row and lane mean the same.
namespace TallowSimCoreLib::Game::BoardUtil {

inline constexpr int32_t NumRows = 5;
inline constexpr int32_t NumCols = 9;
inline constexpr int32_t MiddleRowIndex = 2;

// All lengths are in world units.
inline constexpr int32_t WorldUnitsPerTile = 10000;
inline constexpr int32_t WorldUnitsPerCentiTile = 100;  // one "centigrid" of the combat data
inline constexpr int32_t TileMidpoint = 5000;
inline constexpr int32_t Breadth = NumCols * WorldUnitsPerTile;
inline constexpr int32_t Depth = NumRows * WorldUnitsPerTile;
inline constexpr int32_t FloorHeight = 0;

// The bounds of the battle: one tile beyond the board on every side, and any height above the floor.
inline constexpr Box InBounds = {.XMin = -WorldUnitsPerTile,
                                 .YMin = FloorHeight,
                                 .XMax = Breadth + WorldUnitsPerTile,
                                 .YMax = std::numeric_limits<int32_t>::max(),
                                 .ZMin = -WorldUnitsPerTile,
                                 .ZMax = Depth + WorldUnitsPerTile};

// These functions return the lane, the column or the cell of a position. Columns to the left of the board and
// rows below it are negative.
constexpr int32_t GetLaneFromPosition(int32_t z) { return MathUtil::FlooredDivision(z, WorldUnitsPerTile); }
constexpr int32_t GetColumnFromPosition(int32_t x) { return MathUtil::FlooredDivision(x, WorldUnitsPerTile); }
constexpr GridCell GetCellAt(Position position) {
    return {GetLaneFromPosition(position.Z), GetColumnFromPosition(position.X)};
}

// Returns the centre of the cell.
constexpr Position GetPosition(GridCell cell) {
    return {cell.Column * WorldUnitsPerTile + TileMidpoint, FloorHeight,
            cell.Row * WorldUnitsPerTile + TileMidpoint};
}

constexpr bool IsRowOnBoard(GridCell cell) { return 0 <= cell.Row && cell.Row < NumRows; }
constexpr bool IsGridCellOnBoard(GridCell cell) {
    return IsRowOnBoard(cell) && 0 <= cell.Column && cell.Column < NumCols;
}

constexpr bool AllGridCellsAreOnBoard(const UnitGridCellArea& area) {
    return IsGridCellOnBoard(area.PlacementCell()) && IsGridCellOnBoard({area.Top, area.Right});
}

Position ConvertToBoardPosition(const Point& pointInCentigrids);

}  // namespace TallowSimCoreLib::Game::BoardUtil
