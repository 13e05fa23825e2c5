#include "sim/core/movement/ForcedMovement.h"

#include "sim/core/board/GridCellModel.h"
#include "sim/core/geometry/BoardUtil.h"
#include "sim/core/geometry/GridCell.h"
#include "sim/core/geometry/UnitGridCellArea.h"
#include "sim/core/messaging/MessagingSystem.h"
#include "sim/core/messaging/MovementEvents.h"
#include "sim/core/units/UnitDestroyer.h"
#include "simcore/components/PositionComponent.proto.h"
#include "simcore/components/PredictedPositionComponent.proto.h"
#include "simcore/components/StoredComponent.proto.h"

namespace TallowSimCoreLib::Game {

namespace {

// True if the unit may take the cells where it is. A unit that is pushed by another unit, or stored in it,
// may not.
bool MayTakeCells(const GameEntity& unit) {
    return !unit.Has<PusheeComponent>() && !unit.Has<StoredComponent>();
}

void LeaveCells(GameContext& context, const GameEntity& unit) {
    if (MayTakeCells(unit) || unit.Has<PredictedPositionComponent>() || context.GridCells.IsInGrid(unit))
        context.GridCells.RemoveUnitFromPosition(unit);
}

template <class Movement>
bool EndKinematicMovement(GameEntity& unit) {
    if (!unit.Has<Movement>()) return false;
    unit.Remove<Movement>();
    unit.Set<KinematicMovementComponent>(false);
    return true;
}

// True if the unit is off the board. For all but plants, only the lane counts, because zombies enter the
// board from beyond the last column.
bool HasLeftTheBoard(const GameEntity& unit) {
    const GridCell cell = BoardUtil::GetCellAt(Position::FromComponent(unit.Get<PositionComponent>()));
    return unit.Has<PlantComponent>() ? !BoardUtil::IsGridCellOnBoard(cell) : !BoardUtil::IsRowOnBoard(cell);
}

// True if the cells under the plant do not allow it. Ignores the changes that the plant itself makes to these
// cells.
bool StandsOnForbiddenCells(GameContext& context, const GameEntity& plant) {
    const bool changesCells =
        plant.Has<OccupancyRestrictionApplierComponent>() || plant.Has<GridCellTagApplierComponent>();
    const GridCell cell = BoardUtil::GetCellAt(Position::FromComponent(plant.Get<PositionComponent>()));
    if (changesCells) context.GridCells.RemoveUnitFromPosition(plant);
    const bool isForbidden = context.GridCells.AnyGridCellIsRestrictedByTags(
        *plant.Definition, UnitGridCellArea::CreateFootprint(*plant.Definition, cell));
    if (changesCells) context.GridCells.AddUnitFromPosition(plant);
    return isForbidden;
}

}  // namespace

void LandingPlace::Reserve(GameContext& context, GameEntity& unit, Position destination) {
    LeaveCells(context, unit);
    context.GridCells.AddUnitToPosition(unit, destination, InstanceId::InvalidId);
    destination.CopyTo(unit.Replace<PredictedPositionComponent>());
}

void LandingPlace::Release(GameContext& context, GameEntity& unit) {
    if (!unit.Has<PredictedPositionComponent>()) return;
    LeaveCells(context, unit);
    unit.Remove<PredictedPositionComponent>();
    if (MayTakeCells(unit)) context.GridCells.AddUnitFromPosition(unit);
}

namespace ForcedUnitMovementStopper {

void StopAdjacentLaneMovement(GameContext& context, GameEntity& unit) {
    if (!unit.Has<MoveToAdjacentLaneMovementComponent>()) return;
    if (!unit.Has<BounceMovementComponent>()) LandingPlace::Release(context, unit);
    unit.Remove<MoveToAdjacentLaneMovementComponent>();
    unit.Set<ForcedToLaneMovementComponent>(false);
    context.Output.Dispatch(MoveToAdjacentLaneStoppedEventArgs{.InstanceId = unit.Id()});
}

void StopBounce(GameContext& context, GameEntity& unit) {
    if (!EndKinematicMovement<BounceMovementComponent>(unit)) return;
    LandingPlace::Release(context, unit);
    context.Output.Dispatch(BounceStoppedEventArgs{
        .TargetId = unit.Id(), .Position = Position::FromComponent(unit.Get<PositionComponent>())});
}

void StopKnockback(GameContext& context, GameEntity& unit) {
    if (EndKinematicMovement<KnockbackMovementComponent>(unit))
        context.Output.Dispatch(KnockbackStoppedEventArgs{.TargetId = unit.Id()});
}

void StopPullTowardLocation(GameContext& context, GameEntity& unit) {
    if (EndKinematicMovement<PulledTowardLocationMovementComponent>(unit))
        context.Output.Dispatch(PullStoppedEventArgs{.TargetId = unit.Id()});
}

void StopKinematicMovement(GameContext& context, GameEntity& unit) {
    StopBounce(context, unit);
    StopKnockback(context, unit);
    StopPullTowardLocation(context, unit);
}

void StopAllForcedMovement(GameContext& context, GameEntity& unit) {
    StopAdjacentLaneMovement(context, unit);
    StopKinematicMovement(context, unit);
}

}  // namespace ForcedUnitMovementStopper

void ShiftPositionMovementStopper::StopAllShiftPositionMovement(GameContext& context, GameEntity& unit) {
    const bool wasShifted = unit.Has<ShiftPositionMovementComponent>();
    unit.Set<ShiftPositionMovementComponent>(false);
    if ((wasShifted && HasLeftTheBoard(unit)) ||
        (unit.Has<PlantComponent>() && StandsOnForbiddenCells(context, unit)))
        UnitDestroyer::DestroyUnitWithRemovedMessage(context, unit);
}

}  // namespace TallowSimCoreLib::Game
