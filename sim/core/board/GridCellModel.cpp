#include "sim/core/board/GridCellModel.h"

#include "combat/schemas/shared/UnitDefinition.proto.h"
#include "sim/core/board/GridCellTags.h"
#include "sim/core/messaging/MessagingSystem.h"
#include "sim/core/messaging/UnitEvents.h"
#include "sim/core/runtime/GameContext.h"
#include "sim/core/runtime/SimObjects.h"
#include "sim/core/targeting/TagsUtility.h"
#include "simcore/components/GridCellComponent.proto.h"
#include "simcore/components/GridCellTagsComponent.proto.h"
#include "simcore/components/PositionComponent.proto.h"
#include "simcore/components/PredictedGridCellOccupancyComponent.proto.h"
#include "simcore/components/UnitComponent.proto.h"

namespace TallowSimCoreLib::Game {

namespace {

constexpr Matcher kZombies = AllOf<ZombieComponent, PositionComponent>().NoneOf<ObstacleComponent>();

bool HasOccupancyLogic(const GameEntity& unit) {
    return unit.Has<CellOccupierComponent>() || unit.Has<OccupancyRestrictionApplierComponent>() ||
           unit.Has<GridCellTagApplierComponent>();
}

// True for plants and obstacles that change their cells, for example by a tag, but do not occupy them. False
// for units that are stored, pushed or part of a formation.
bool ChangesCellsWithoutTakingThem(const GameEntity& unit) {
    constexpr Matcher kOnItsOwnCells =
        AnyOf<PlantComponent, ObstacleComponent>()
            .NoneOf<CellOccupierComponent, PusheeComponent, FormationChildComponent, StoredComponent>();
    return HasOccupancyLogic(unit) && kOnItsOwnCells.Matches(unit.Components());
}

UnitGridCellArea AreaAt(const GameEntity& target, const UnitDefinition& unit) {
    return UnitGridCellArea::CreateAreaFromUnitDefinition(
        unit, Position::FromComponent(target.Get<PositionComponent>()));
}

CellOccupant ReservedPlaceFor(const UnitDefinition& unit) {
    return {InstanceId::InvalidId, unit.Faction() == PLANTS};
}

}  // namespace

void GridCellModel::AddUnitToCell(const GameEntity& unit, GridCell cell) {
    ChangeUnitOnArea(unit, UnitGridCellArea::CreateTrueLogicalAreaFromCell(unit, cell), unit.Id(), true);
}

void GridCellModel::AddUnitToPosition(const GameEntity& unit, Position targetPosition,
                                      InstanceId instanceId) {
    ChangeUnitOnArea(unit, UnitGridCellArea::CreateTrueLogicalAreaFromPosition(unit, targetPosition),
                     instanceId, true);
}

void GridCellModel::AddUnitFromPosition(const GameEntity& unit) {
    AddUnitToPosition(unit, UnitGridCellArea::GetLogicalPosition(unit), unit.Id());
}

// Removes the unit from its cells. A thrown or shifted unit may have only a reservation for the cells where
// it will land. In that case, removes the reservation.
void GridCellModel::RemoveUnitFromPosition(const GameEntity& unit) {
    const bool hasReservedPlace = unit.Has<PredictedPositionComponent>() && !IsInGrid(unit);
    RemoveUnitFromPosition(unit, hasReservedPlace ? InstanceId::InvalidId : unit.Id());
}

void GridCellModel::RemoveUnitFromPosition(const GameEntity& unit, InstanceId instanceId) {
    ChangeUnitOnArea(unit, UnitGridCellArea::CreateTrueLogicalAreaFromUnit(unit), instanceId, false);
}

bool GridCellModel::IsInGrid(const GameEntity& unit) const {
    if (!unit.Has<CellOccupierComponent>()) return false;
    const CellOccupant occupant = {unit.Id(), unit.Has<PlantComponent>()};
    for (GridCell cell : UnitGridCellArea::CreateTrueLogicalAreaFromUnit(unit))
        if (ContainsCell(cell) && std::ranges::count(GetOccupantIdsAt(cell), occupant) > 0) return true;
    return false;
}

bool GridCellModel::HoldsCells(const GameEntity& unit) const {
    return IsInGrid(unit) || (ChangesCellsWithoutTakingThem(unit) && !unit.Has<PredictedPositionComponent>());
}

void GridCellModel::SetUnitPosition(GameEntity& unit, Position position) {
    const auto reachesOtherCells = [&] {
        const UnitGridCellArea from = UnitGridCellArea::CreateTrueLogicalAreaFromUnit(unit);
        const UnitGridCellArea to = UnitGridCellArea::CreateTrueLogicalAreaFromPosition(unit, position);
        return from.PlacementCell() != to.PlacementCell() || !from.IsSameSize(to);
    };
    const bool changesCells =
        !unit.Has<PredictedPositionComponent>() && HoldsCells(unit) && reachesOtherCells();
    if (changesCells) RemoveUnitFromPosition(unit);
    position.CopyTo(unit.Get<PositionComponent>());
    if (changesCells) AddUnitFromPosition(unit);
}

void GridCellModel::MoveToCell(const GameEntity& unit, GridCell cell) {
    RemoveUnitFromPosition(unit);
    AddUnitToCell(unit, cell);
}

void GridCellModel::SwapUnits(const GameEntity& unit1, const GameEntity& unit2, GridCell unit1Start,
                              GridCell unit2Start) {
    RemoveUnitFromPosition(unit1);
    RemoveUnitFromPosition(unit2);
    AddUnitToCell(unit1, unit2Start);
    AddUnitToCell(unit2, unit1Start);
}

void GridCellModel::ChangeUnitOnArea(const GameEntity& unit, const UnitGridCellArea& area,
                                     InstanceId instanceId, bool isAdded) {
    if (!HasOccupancyLogic(unit)) return;

    const CellOccupant occupant = {instanceId, unit.Has<PlantComponent>()};
    for (GridCell cell : area) {
        if (!unit.Has<CellOccupierComponent>())
            _context.Output.Dispatch(
                CellOccupancyChangedEventArgs{instanceId, cell, isAdded, IsOccupiedCell(cell)});
        else if (isAdded)
            _collection.AddOccupant(cell, occupant);
        else
            _collection.RemoveOccupant(cell, occupant);
    }
    for (GridCell cell : area)
        if (GameEntity* entity = FindGridCellEntity(cell)) GridCellTags::ChangeByUnit(*entity, unit, isAdded);
}

void GridCellModel::AddUnitFromDefinition(const UnitDefinition& unit, InstanceId targetInstanceId,
                                          GameEntity& payload) {
    const GameEntity* target = _context.SimObjects.FindSimObject(targetInstanceId);
    if (target == nullptr) return;
    auto& reserved = *payload.GetOrAdd<PredictedGridCellOccupancyComponent>().MutableGridCellInstanceIds();
    for (GridCell cell : AreaAt(*target, unit)) {
        const InstanceId cellId = _collection.AddOccupant(cell, ReservedPlaceFor(unit));
        if (cellId != InstanceId::InvalidId) reserved.Add(cellId);
    }
}

void GridCellModel::AddUnitFromDefinition(const UnitDefinition& unit, const InstanceIds& targetInstanceIds,
                                          GameEntity& payload) {
    for (InstanceId target : targetInstanceIds)
        AddUnitFromDefinition(unit, target, payload);
}

void GridCellModel::RemoveUnitsFromDefinition(const UnitDefinition& unit,
                                              const InstanceIds& targetInstanceIds) {
    for (InstanceId id : targetInstanceIds)
        if (const GameEntity* target = _context.SimObjects.FindSimObject(id))
            for (GridCell cell : AreaAt(*target, unit))
                _collection.RemoveOccupant(cell, ReservedPlaceFor(unit));
}

void GridCellModel::SetCellsRestricted(const UnitGridCellArea& gridCellArea) {
    for (GridCell cell : gridCellArea)
        if (GameEntity* entity = FindGridCellEntity(cell)) entity->Set<RestrictedComponent>();
}

bool GridCellModel::IsOccupiedCell(GridCell cell) const {
    const GameEntity* entity = FindGridCellEntity(cell);
    return entity != nullptr && entity->Has<OccupiedComponent>();
}

bool GridCellModel::IsRestrictedCell(GridCell cell) const {
    const GameEntity* entity = FindGridCellEntity(cell);
    return entity != nullptr && entity->Has<RestrictedComponent>();
}

bool GridCellModel::AnyGridCellIsOccupied(const UnitGridCellArea& area) const {
    for (GridCell cell : area)
        if (IsOccupiedCell(cell)) return true;
    return false;
}

bool GridCellModel::AnyGridCellIsOccupiedExcludingUnit(const UnitGridCellArea& area,
                                                       InstanceId instanceId) const {
    for (GridCell cell : area) {
        if (!ContainsCell(cell)) continue;
        for (CellOccupant occupant : GetOccupantIdsAt(cell))
            if (occupant.InstanceId != instanceId) return true;
    }
    return false;
}

bool GridCellModel::AnyGridCellIsRestricted(const UnitGridCellArea& area) const {
    for (GridCell cell : area)
        if (IsRestrictedCell(cell)) return true;
    return false;
}

bool GridCellModel::AnyGridCellIsOccupiedOrRestricted(const UnitGridCellArea& area) const {
    for (GridCell cell : area)
        if (IsOccupiedCell(cell) || IsRestrictedCell(cell)) return true;
    return false;
}

bool GridCellModel::AnyGridCellIsRestrictedByTags(const UnitDefinition& unit,
                                                  const UnitGridCellArea& area) const {
    for (GridCell cell : area) {
        const GameEntity* entity = FindGridCellEntity(cell);
        if (entity != nullptr && GridCellTags::IsRestrictedFor(*entity, unit)) return true;
    }
    return false;
}

bool GridCellModel::GridCellsHaveAnyTags(const UnitGridCellArea& area, const TagList& tags) const {
    for (GridCell cell : area) {
        const auto* cellTags = FindTags(cell);
        if (cellTags != nullptr && TagsUtility::HasAnyTags(*cellTags, tags)) return true;
    }
    return false;
}

bool GridCellModel::GridCellsHaveAllTags(const UnitGridCellArea& area, const TagList& tags) const {
    for (GridCell cell : area) {
        const auto* cellTags = FindTags(cell);
        if (cellTags == nullptr || !TagsUtility::HasAllTags(*cellTags, tags)) return false;
    }
    return true;
}

const GridCellModel::TagList* GridCellModel::FindTags(GridCell cell) const {
    const GameEntity* entity = FindGridCellEntity(cell);
    const auto* tags = entity != nullptr ? entity->Find<GridCellTagsComponent>() : nullptr;
    return tags != nullptr ? &tags->Tags() : nullptr;
}

GridCell GridCellModel::GetLastOccupiedPlantCellInColumn(int32_t columnIndex) const {
    return FindLastOccupiedPlantCell(
        {.Left = columnIndex, .Right = columnIndex, .Top = BoardUtil::NumRows - 1, .Bottom = 0},
        {BoardUtil::NumRows - 1, columnIndex}, 0);
}

GridCell GridCellModel::GetLastOccupiedPlantCell() const {
    return FindLastOccupiedPlantCell(
        {.Left = 0, .Right = BoardUtil::NumCols - 1, .Top = BoardUtil::NumRows - 1, .Bottom = 0},
        GridCell::Origin, std::numeric_limits<int32_t>::min());
}

GridCell GridCellModel::FindLastOccupiedPlantCell(const UnitGridCellArea& area, GridCell ifThereIsNone,
                                                  int32_t afterTick) const {
    GridCell last = ifThereIsNone;
    for (GridCell cell : area) {
        const auto* occupied = FindGridCellEntity(cell)->Find<OccupiedComponent>();
        if (occupied == nullptr || !occupied->IsPlantOccupied()) continue;
        if (occupied->LastOccupancyChangedTick() <= afterTick) continue;
        last = cell;
        afterTick = occupied->LastOccupancyChangedTick();
    }
    return last;
}

Group& GridCellModel::Cells() const { return _context.GetGroup(AllOf<GridCellComponent>()); }
Group& GridCellModel::OccupiedCells() const { return _context.GetGroup(AllOf<OccupiedComponent>()); }
Group& GridCellModel::VacantCells() const {
    return _context.GetGroup(AllOf<GridCellComponent>().NoneOf<OccupiedComponent, RestrictedComponent>());
}

const GridCellModel::CellList& GridCellModel::PlantOccupiedCells() {
    _entities.clear();
    for (GameEntity& cell : OccupiedCells())
        if (cell.Get<OccupiedComponent>().IsPlantOccupied()) _entities.push_back(&cell);
    return _entities;
}

const GridCellModel::CellList& GridCellModel::CellsOccupiedByOnlyPlants() {
    PlantOccupiedCells();
    std::erase_if(_entities, [](const GameEntity* cell) {
        return cell->Get<OccupiedComponent>().IsZombieOrNoFactionOccupied();
    });
    return _entities;
}

const GridCellModel::CellList& GridCellModel::CellsOccupiedByOnlyPlantsOrVacant() {
    CellsOccupiedByOnlyPlants();
    for (GameEntity& cell : VacantCells())
        _entities.push_back(&cell);
    return _entities;
}

const GridCellModel::CellList& GridCellModel::CellsOccupiedByZombies() {
    _entities.clear();
    for (GameEntity& zombie : _context.GetGroup(kZombies))
        if (!zombie.Has<TargetingImmunityComponent>() && !zombie.Has<KilledComponent>())
            if (GameEntity* cell = FindCellUnder(zombie)) _entities.push_back(cell);
    return _entities;
}

const GridCellModel::CellList& GridCellModel::EmptyCells() {
    _entities.clear();
    for (GameEntity& cell : VacantCells())
        _entities.push_back(&cell);
    for (GameEntity& zombie : _context.GetGroup(kZombies))
        std::erase(_entities, FindCellUnder(zombie));
    return _entities;
}

GameEntity* GridCellModel::FindCellUnder(const GameEntity& unit) const {
    return FindGridCellEntity(BoardUtil::GetCellAt(Position::FromComponent(unit.Get<PositionComponent>())));
}

}  // namespace TallowSimCoreLib::Game
