#pragma once

#include "sim/core/board/GridCellCollection.h"
#include "sim/core/board/UnitGridCellArea.h"

namespace TallowSimCoreLib::Game {

// Which units stand on which cells.
//
// Cells off the board can be asked for: nobody stands there and nothing is forbidden there, and whatever
// would change them does nothing.
class GridCellModel {
  public:
    explicit GridCellModel(GameContext& context) : _context(context), _collection(context) {}

    void CreateAllCells() { _collection.CreateAllCells(); }

    // Put a unit on the cells that it covers at the cell, at the position or where it is, and take it off
    // those where it is. Units that have no business with cells are passed over. The id may be another's, for
    // whom the unit stands in.
    void AddUnitToCell(const GameEntity& unit, GridCell cell);
    void AddUnitToPosition(const GameEntity& unit, Position targetPosition, InstanceId instanceId);
    void AddUnitFromPosition(const GameEntity& unit);
    void RemoveUnitFromPosition(const GameEntity& unit);
    void RemoveUnitFromPosition(const GameEntity& unit, InstanceId instanceId);

    GameEntity* FindGridCellEntity(GridCell cell) const { return _collection.FindGridCellEntity(cell); }
    bool ContainsCell(GridCell cell) const { return FindGridCellEntity(cell) != nullptr; }
    bool IsOccupiedCell(GridCell cell) const;
    bool IsRestrictedCell(GridCell cell) const;
    const std::vector<CellOccupant>& GetOccupantIdsAt(GridCell cell) const {  // of a cell on the board
        return _collection.GetOccupantIdsAt(cell);
    }

    // Of the cell and as many rows and columns after it as the spans say.
    bool AnyGridCellIsOccupied(GridCell cell, int32_t rowSpan, int32_t colSpan) const;
    bool AnyGridCellIsOccupiedExcludingUnit(GridCell cell, int32_t rowSpan, int32_t colSpan,
                                            InstanceId instanceId) const;
    bool AnyGridCellIsRestricted(GridCell cell, int32_t rowSpan, int32_t colSpan) const;
    bool AnyGridCellIsOccupiedOrRestricted(const UnitGridCellArea& area) const;

  private:
    void ChangeUnitOnArea(const GameEntity& unit, const UnitGridCellArea& area, InstanceId instanceId,
                          bool isAdded);

    GameContext& _context;
    GridCellCollection _collection;
};

}  // namespace TallowSimCoreLib::Game
