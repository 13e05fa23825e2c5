#include "sim/core/board/GridCellModel.h"

#include "sim/core/messaging/MessagingSystem.h"
#include "sim/core/messaging/UnitEvents.h"
#include "sim/core/runtime/GameContext.h"
#include "simcore/components/GridCellComponent.pb.h"
#include "simcore/components/UnitComponent.pb.h"

namespace TallowSimCoreLib::Game {

namespace {

InstanceId IdOf(const GameEntity& unit) { return unit.Get<SimObjectComponent>().InstanceId(); }

bool HasOccupancyLogic(const GameEntity& unit) {
    return unit.Has<CellOccupierComponent>() || unit.Has<OccupancyRestrictionApplierComponent>() ||
           unit.Has<GridCellTagApplierComponent>();
}

UnitGridCellArea AreaFrom(GridCell cell, int32_t rowSpan, int32_t colSpan) {
    return {.Left = cell.Column,
            .Right = cell.Column + colSpan,
            .Top = cell.Row + rowSpan,
            .Bottom = cell.Row,
            .Position = {}};
}

}  // namespace

void GridCellModel::AddUnitToCell(const GameEntity& unit, GridCell cell) {
    ChangeUnitOnArea(unit, UnitGridCellArea::CreateTrueLogicalAreaFromCell(unit, cell), IdOf(unit), true);
}

void GridCellModel::AddUnitToPosition(const GameEntity& unit, Position targetPosition,
                                      InstanceId instanceId) {
    ChangeUnitOnArea(unit, UnitGridCellArea::CreateTrueLogicalAreaFromPosition(unit, targetPosition),
                     instanceId, true);
}

void GridCellModel::AddUnitFromPosition(const GameEntity& unit) {
    AddUnitToPosition(unit, UnitGridCellArea::GetLogicalPosition(unit), IdOf(unit));
}

void GridCellModel::RemoveUnitFromPosition(const GameEntity& unit) {
    RemoveUnitFromPosition(unit, IdOf(unit));
}

void GridCellModel::RemoveUnitFromPosition(const GameEntity& unit, InstanceId instanceId) {
    ChangeUnitOnArea(unit, UnitGridCellArea::CreateTrueLogicalAreaFromUnit(unit), instanceId, false);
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
}

bool GridCellModel::IsOccupiedCell(GridCell cell) const {
    const GameEntity* entity = FindGridCellEntity(cell);
    return entity != nullptr && entity->Has<OccupiedComponent>();
}

bool GridCellModel::IsRestrictedCell(GridCell cell) const {
    const GameEntity* entity = FindGridCellEntity(cell);
    return entity != nullptr && entity->Has<RestrictedComponent>();
}

bool GridCellModel::AnyGridCellIsOccupied(GridCell cell, int32_t rowSpan, int32_t colSpan) const {
    for (GridCell covered : AreaFrom(cell, rowSpan, colSpan))
        if (IsOccupiedCell(covered)) return true;
    return false;
}

bool GridCellModel::AnyGridCellIsOccupiedExcludingUnit(GridCell cell, int32_t rowSpan, int32_t colSpan,
                                                       InstanceId instanceId) const {
    for (GridCell covered : AreaFrom(cell, rowSpan, colSpan)) {
        if (!ContainsCell(covered)) continue;
        for (CellOccupant occupant : GetOccupantIdsAt(covered))
            if (occupant.InstanceId != instanceId) return true;
    }
    return false;
}

bool GridCellModel::AnyGridCellIsRestricted(GridCell cell, int32_t rowSpan, int32_t colSpan) const {
    for (GridCell covered : AreaFrom(cell, rowSpan, colSpan))
        if (IsRestrictedCell(covered)) return true;
    return false;
}

bool GridCellModel::AnyGridCellIsOccupiedOrRestricted(const UnitGridCellArea& area) const {
    for (GridCell cell : area)
        if (IsOccupiedCell(cell) || IsRestrictedCell(cell)) return true;
    return false;
}

}  // namespace TallowSimCoreLib::Game
