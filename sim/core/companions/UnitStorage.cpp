#include "sim/core/companions/UnitStorage.h"

#include <utility>

#include "sim/core/abilities/AbilityLifecycleUtil.h"
#include "sim/core/board/BoardElevationModel.h"
#include "sim/core/board/GridCellModel.h"
#include "sim/core/board/UnitPositionUtils.h"
#include "sim/core/bonuses/BonusController.h"
#include "sim/core/geometry/BoardUtil.h"
#include "sim/core/geometry/GridCell.h"
#include "sim/core/geometry/UnitGridCellArea.h"
#include "sim/core/messaging/MessagingSystem.h"
#include "sim/core/messaging/UnitEvents.h"
#include "sim/core/movement/BounceStarter.h"
#include "sim/core/movement/ForcedMovement.h"
#include "sim/core/projectiles/LobbedMovementCalculator.h"
#include "sim/core/runtime/Position.h"
#include "sim/core/units/UnitDestroyer.h"
#include "sim/core/units/UnitFinder.h"
#include "sim/core/units/UnitStateFactory.h"
#include "sim/core/values/GlobalGameParameters.h"
#include "simcore/components/PayloadComponent.proto.h"
#include "simcore/components/PositionComponent.proto.h"
#include "simcore/components/StoredComponent.proto.h"

namespace TallowSimCoreLib::Game {

namespace {

// Where a released unit may stand, in rows and columns from the storer's cell. The first free cell is taken.
constexpr GridCell kReleaseOffsets[] = {{0, 0},   {0, -1}, {0, 1},  {-1, 0}, {1, 0},
                                        {-1, -1}, {1, -1}, {-1, 1}, {1, 1}};

GridCell CellOf(const GameEntity& unit) {
    return BoardUtil::GetCellAt(Position::FromComponent(unit.Get<PositionComponent>()));
}

bool OccupiesCellOf(const GameEntity& storer, const GameEntity& unit) {
    return storer.Has<CellOccupierComponent>() && CellOf(storer) == CellOf(unit);
}

// True if `unit` is `holder` itself, or is stored in it, directly or through other units. Such a unit must
// not store `holder`, or else one of them could be destroyed twice.
bool IsWithin(GameContext& context, const GameEntity* unit, const GameEntity& holder) {
    while (unit != nullptr && unit != &holder) {
        const auto* stored = unit->Find<StoredComponent>();
        unit = stored != nullptr ? UnitFinder::FindUnit(context, stored->StorerId()) : nullptr;
    }
    return unit != nullptr;
}

// Moves the unit to the cell. A unit that covers several cells is put in the middle of them, as if it had
// been planted there.
void PutOnCell(GameContext& context, GameEntity& unit, GridCell cell) {
    Position position = context.BoardElevation.GetFloorPosition(cell);
    if (unit.Has<CellOccupierComponent>())
        position = UnitGridCellArea::CreateCellAlignedArea(unit, position).Position;
    UnitPositionUtils::ChangePositionAndBoundaries(unit, position, context);
}

bool TryPlaceInAnyCell(GameContext& context, GameEntity& unit, GridCell sourceCell) {
    for (GridCell offset : kReleaseOffsets) {
        const GridCell cell = {sourceCell.Row + offset.Row, sourceCell.Column + offset.Column};
        if (!BoardUtil::IsGridCellOnBoard(cell) ||
            context.GridCells.AnyGridCellIsOccupiedExcludingUnit(
                UnitGridCellArea::CreateFootprint(unit, cell), unit.Id()))
            continue;
        PutOnCell(context, unit, cell);
        context.GridCells.AddUnitFromPosition(unit);
        return true;
    }
    return false;
}

void ThrowUnitOffEdgeOfBoard(GameContext& context, GameEntity& unit) {
    const GlobalGameParameters& parameters = context.Parameters;
    const Position start = Position::FromComponent(unit.Get<PositionComponent>());
    const Position target = {parameters.GetRightSideBouncedOutOfBoundsX(), start.Y, start.Z};
    BounceStarter::StartBounce(
        context, unit,
        {.MovementCalculations = LobbedMovementCalculator::CalculateVelocityAndAcceleration(
             start, target, parameters.BouncedFromStorageTimeInTicks, parameters.BouncedFromStorageMaxHeight),
         .TargetPosition = target});
}

void Unstore(GameContext& context, GameEntity& unit, GridCell sourceCell) {
    if (!BoardUtil::IsGridCellOnBoard(sourceCell))
        return UnitDestroyer::DestroyUnitWithRemovedMessage(context, unit);

    // The stored unit may be in the air, if it was thrown together with its pusher or pushee.
    ForcedUnitMovementStopper::StopKinematicMovement(context, unit);
    unit.Remove<StoredComponent>();
    if (context.GridCells.IsInGrid(unit)) context.GridCells.RemoveUnitFromPosition(unit);
    PutOnCell(context, unit, sourceCell);
    if (unit.Has<CellOccupierComponent>()) {
        if (!TryPlaceInAnyCell(context, unit, sourceCell)) ThrowUnitOffEdgeOfBoard(context, unit);
    } else if (context.GridCells.HoldsCells(unit)) {
        // This unit does not occupy its cells, but it changes their tags.
        context.GridCells.AddUnitFromPosition(unit);
    }

    context.Output.Dispatch(UnitUnstoredEventArgs{UnitStateFactory::CreateFrom(unit)});
    if (unit.Has<PlantComponent>()) BonusController::HandlePlantSpawned(context, unit);
}

}  // namespace

void StoreUnitResolver::Resolve(GameContext& context, const PayloadAction& action, GameEntity& payload,
                                GameEntity& target) {
    GameEntity* storer = UnitFinder::FindUnit(context, payload.Get<PayloadComponent>().SourceId());
    if (storer == nullptr || IsWithin(context, storer, target)) return;

    const bool isVisible = action.StoreUnit().IsVisible();
    AbilityLifecycleUtil::StopAllAbilitiesForUnit(context, target);
    // Ends a lane change of the target. Otherwise, the target would go on to the new lane while it is stored.
    ForcedUnitMovementStopper::StopAdjacentLaneMovement(context, target);
    target.Set<ShiftPositionMovementComponent>(false);
    if (context.GridCells.HoldsCells(target) && !UnitUnstorer::KeepsItsCells(*storer, target))
        context.GridCells.RemoveUnitFromPosition(target);
    if (OccupiesCellOf(*storer, target) && !context.GridCells.IsInGrid(*storer))
        context.GridCells.AddUnitFromPosition(*storer);

    auto& stored = target.Add<StoredComponent>();
    stored.SetIsVisible(isVisible);
    stored.SetStorerId(storer->Id());

    auto& storage = storer->GetOrAdd<UnitStorageComponent>();
    storage.MutableUnitIds()->Add(target.Id());
    storage.SetUnitsAreVisible(isVisible);
    context.Output.Dispatch(StoredUnitEventArgs{storer->Id(), target.Id(), isVisible});
}

void UnitUnstorer::ReleaseUnitStorage(GameContext& context, GameEntity& storer) {
    auto* storage = storer.Find<UnitStorageComponent>();
    if (storage == nullptr) return;

    const GridCell sourceCell = CellOf(storer);
    for (InstanceId id : std::exchange(*storage->MutableUnitIds(), {})) {
        GameEntity* unit = UnitFinder::FindUnit(context, id);
        if (unit != nullptr && unit->Has<StoredComponent>() && !unit->Has<DeadComponent>())
            Unstore(context, *unit, sourceCell);
    }
}

bool UnitUnstorer::KeepsItsCells(const GameEntity& storer, const GameEntity& stored) {
    return stored.Has<CellOccupierComponent>() && OccupiesCellOf(storer, stored);
}

}  // namespace TallowSimCoreLib::Game
