#pragma once

#include <google/protobuf/repeated_field.h>

#include "sim/core/board/GridCellCollection.h"
#include "sim/core/geometry/UnitGridCellArea.h"
#include "sim/core/runtime/GameContext.h"

class UnitDefinition;

namespace TallowSimCoreLib::Game {

class Group;

// Which units stand on which cells.
//
// Cells off the board can be asked for: nobody stands there and nothing is forbidden there, and whatever
// would change them does nothing.
class GridCellModel {
  public:
    using InstanceIds = google::protobuf::RepeatedField<int32_t>;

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
    // Whether the unit is among the occupants of its cells. Not every cell occupier is: one that is pushed
    // has none.
    bool IsInGrid(const GameEntity& unit) const;
    // Whether it is, or changes the tags of the cells that it stands on without taking them.
    bool HoldsCells(const GameEntity& unit) const;
    // If it does, it leaves its cells and takes the new ones. A unit in the air has those where it will land.
    void SetUnitPosition(GameEntity& unit, Position position);

    void MoveToCell(const GameEntity& unit, GridCell cell);
    void SwapUnits(const GameEntity& unit1, const GameEntity& unit2, GridCell unit1Start,
                   GridCell unit2Start);

    // Keep places for a unit that a payload will bring to where the targets stand, and give them up. The
    // payload notes the cells.
    void AddUnitFromDefinition(const UnitDefinition& unit, InstanceId targetInstanceId, GameEntity& payload);
    void AddUnitFromDefinition(const UnitDefinition& unit, const InstanceIds& targetInstanceIds,
                               GameEntity& payload);
    void RemoveUnitsFromDefinition(const UnitDefinition& unit, const InstanceIds& targetInstanceIds);

    void SetCellsRestricted(const UnitGridCellArea& gridCellArea);  // for the rest of the battle

    GameEntity* FindGridCellEntity(GridCell cell) const { return _collection.FindGridCellEntity(cell); }
    bool ContainsCell(GridCell cell) const { return FindGridCellEntity(cell) != nullptr; }
    bool IsOccupiedCell(GridCell cell) const;
    bool IsRestrictedCell(GridCell cell) const;
    const std::vector<CellOccupant>& GetOccupantIdsAt(GridCell cell) const {  // of a cell on the board
        return _collection.GetOccupantIdsAt(cell);
    }

    bool AnyGridCellIsOccupied(const UnitGridCellArea& area) const;
    bool AnyGridCellIsOccupiedExcludingUnit(const UnitGridCellArea& area, InstanceId instanceId) const;
    bool AnyGridCellIsRestricted(const UnitGridCellArea& area) const;
    bool AnyGridCellIsRestrictedByTags(const UnitDefinition& unit, const UnitGridCellArea& area) const;
    bool AnyGridCellIsOccupiedOrRestricted(const UnitGridCellArea& area) const;

    // Whether one cell has one of the tags, and whether every cell has every tag: never so off the board.
    using TagList = google::protobuf::RepeatedField<int32_t>;
    bool GridCellsHaveAnyTags(const UnitGridCellArea& area, const TagList& tags) const;
    bool GridCellsHaveAllTags(const UnitGridCellArea& area, const TagList& tags) const;

    // Where a plant has come last: row 4 of a column without plants, the origin of a board without.
    GridCell GetLastOccupiedPlantCellInColumn(int32_t columnIndex) const;
    GridCell GetLastOccupiedPlantCell() const;

    Group& Cells() const;
    Group& OccupiedCells() const;
    Group& VacantCells() const;  // nobody there, and not restricted

    // Each call takes back the list that the one before gave.
    using CellList = std::vector<GameEntity*>;
    const CellList& PlantOccupiedCells();
    const CellList& CellsOccupiedByOnlyPlants();
    const CellList& CellsOccupiedByOnlyPlantsOrVacant();
    const CellList& CellsOccupiedByZombies();  // once for each zombie that can be targeted there
    const CellList& EmptyCells();              // vacant, and no zombie passes through

  private:
    void ChangeUnitOnArea(const GameEntity& unit, const UnitGridCellArea& area, InstanceId instanceId,
                          bool isAdded);
    GridCell FindLastOccupiedPlantCell(const UnitGridCellArea& area, GridCell ifThereIsNone,
                                       int32_t afterTick) const;
    const TagList* FindTags(GridCell cell) const;
    GameEntity* FindCellUnder(const GameEntity& unit) const;

    GameContext& _context;
    GridCellCollection _collection;
    CellList _entities;
};

}  // namespace TallowSimCoreLib::Game
