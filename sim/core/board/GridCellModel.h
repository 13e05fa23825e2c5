#pragma once

#include <google/protobuf/repeated_field.h>

#include "sim/core/board/GridCellCollection.h"
#include "sim/core/geometry/UnitGridCellArea.h"
#include "sim/core/runtime/GameContext.h"

class UnitDefinition;

namespace TallowSimCoreLib::Game {

class Group;

// Knows which units occupy which cells.
//
// GetOccupantIdsAt and GetLastOccupiedPlantCellInColumn need cells on the board. All other functions also
// accept cells off the board. Such cells have no occupants and no restrictions, and cannot be changed.
class GridCellModel {
  public:
    using InstanceIds = google::protobuf::RepeatedField<int32_t>;

    explicit GridCellModel(GameContext& context) : _context(context), _collection(context) {}

    void CreateAllCells() { _collection.CreateAllCells(); }

    // Add the unit to cells, or remove it. Functions without a cell or position use the cells that the unit
    // covers now or, if it is in the air, will cover when it lands. Pass InvalidId as `instanceId` to change
    // only a reservation for the unit.
    void AddUnitToCell(const GameEntity& unit, GridCell cell);
    void AddUnitToPosition(const GameEntity& unit, Position targetPosition, InstanceId instanceId);
    void AddUnitFromPosition(const GameEntity& unit);
    void RemoveUnitFromPosition(const GameEntity& unit);
    void RemoveUnitFromPosition(const GameEntity& unit, InstanceId instanceId);
    // True if the unit is listed as an occupant of its cells. Some units with CellOccupierComponent are not
    // listed, such as a unit that another unit pushes.
    bool IsInGrid(const GameEntity& unit) const;
    // True if IsInGrid is true, or if the unit changes the tags of its cells without occupying them.
    bool HoldsCells(const GameEntity& unit) const;
    // Moves a unit. If HoldsCells is true, the unit leaves its cells and occupies the new ones. A unit in the
    // air keeps the cells where it will land.
    void SetUnitPosition(GameEntity& unit, Position position);

    void MoveToCell(const GameEntity& unit, GridCell cell);
    void SwapUnits(const GameEntity& unit1, const GameEntity& unit2, GridCell unit1Start,
                   GridCell unit2Start);

    // A payload can spawn a unit at the positions of its targets. AddUnitFromDefinition reserves the cells
    // that this unit will cover, and lists them in the payload. RemoveUnitsFromDefinition releases the cells.
    void AddUnitFromDefinition(const UnitDefinition& unit, InstanceId targetInstanceId, GameEntity& payload);
    void AddUnitFromDefinition(const UnitDefinition& unit, const InstanceIds& targetInstanceIds,
                               GameEntity& payload);
    void RemoveUnitsFromDefinition(const UnitDefinition& unit, const InstanceIds& targetInstanceIds);

    void SetCellsRestricted(const UnitGridCellArea& gridCellArea);  // for the rest of the battle

    GameEntity* FindGridCellEntity(GridCell cell) const { return _collection.FindGridCellEntity(cell); }
    bool ContainsCell(GridCell cell) const { return FindGridCellEntity(cell) != nullptr; }
    bool IsOccupiedCell(GridCell cell) const;
    bool IsRestrictedCell(GridCell cell) const;
    // Returns the occupants of a cell, the oldest first. The cell must be on the board.
    const std::vector<CellOccupant>& GetOccupantIdsAt(GridCell cell) const {
        return _collection.GetOccupantIdsAt(cell);
    }

    bool AnyGridCellIsOccupied(const UnitGridCellArea& area) const;
    bool AnyGridCellIsOccupiedExcludingUnit(const UnitGridCellArea& area, InstanceId instanceId) const;
    bool AnyGridCellIsRestricted(const UnitGridCellArea& area) const;
    bool AnyGridCellIsRestrictedByTags(const UnitDefinition& unit, const UnitGridCellArea& area) const;
    bool AnyGridCellIsOccupiedOrRestricted(const UnitGridCellArea& area) const;

    // GridCellsHaveAnyTags is true if at least one cell has at least one of the tags, GridCellsHaveAllTags if
    // every cell has all of them. Cells off the board have no tags.
    using TagList = google::protobuf::RepeatedField<int32_t>;
    bool GridCellsHaveAnyTags(const UnitGridCellArea& area, const TagList& tags) const;
    bool GridCellsHaveAllTags(const UnitGridCellArea& area, const TagList& tags) const;

    // Returns the cell that was occupied last, of the column's cells that have a plant now. Ignores cells
    // that were last occupied in tick 0. If no cell is left, returns the one in row 4.
    GridCell GetLastOccupiedPlantCellInColumn(int32_t columnIndex) const;
    // Returns the cell that was occupied last, of all cells that have a plant now. If there is no plant,
    // returns the cell in row 0 and column 0.
    GridCell GetLastOccupiedPlantCell() const;

    Group& Cells() const;
    Group& OccupiedCells() const;
    Group& VacantCells() const;  // neither occupied nor restricted

    // The functions below all fill the same list, so each call overwrites the result of the previous call.
    using CellList = std::vector<GameEntity*>;
    const CellList& PlantOccupiedCells();
    const CellList& CellsOccupiedByOnlyPlants();
    const CellList& CellsOccupiedByOnlyPlantsOrVacant();
    const CellList& CellsOccupiedByZombies();  // lists a cell once for each targetable zombie on it
    const CellList& EmptyCells();              // vacant, and no zombie is walking there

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
