/*
 * Moves a plant to another cell or swaps two plants at the player's request. Both inputs are
 * checked completely before the first change, so a refusal returns its error code and leaves the
 * game state alone. After that the message is dispatched, the cell occupancy is updated, and Move
 * brings each plant's position and partition entry in line and reports it.
 */
#include "sim/core/units/PlantMovement.h"

#include "sim/core/board/BoardElevationModel.h"
#include "sim/core/board/GridCellModel.h"
#include "sim/core/board/SpatialPartitions.h"
#include "sim/core/board/UnitPositionUtils.h"
#include "sim/core/messaging/MessagingSystem.h"
#include "sim/core/messaging/UnitEvents.h"
#include "sim/core/units/UnitFinder.h"
#include "sim/core/units/UnitStateFactory.h"
#include "simcore/messages/MovePlantMessage.proto.h"
#include "simcore/messages/SwapPlantsMessage.proto.h"

namespace TallowSimCoreLib::Game {

namespace {

// Returns the plant with this id, or null if it cannot be moved now. A plant that is thrown or shifted cannot
// be moved, because it would still land at its destination, and the chosen cells would stay occupied.
GameEntity* FindMovablePlant(GameContext& context, InstanceId id) {
    GameEntity* plant = UnitFinder::FindPlant(context, id);
    return plant != nullptr && !plant->Has<PredictedPositionComponent>() ? plant : nullptr;
}

// Returns why the plant may not move to the cell, or None if it may. The cells that it covers now do not
// count as occupied.
TallowSimErrorCode GetErrorCode(const GameContext& context, const GameEntity& plant, GridCell cell) {
    // The cell is where the plant is placed, but a larger plant covers more cells than this one,
    // and all of them are checked.
    const UnitGridCellArea target = UnitGridCellArea::CreateFootprint(plant, cell);
    if (!BoardUtil::AllGridCellsAreOnBoard(target)) return TallowSimErrorCode::GridCellNotOnBoard;

    const UnitGridCellArea current = UnitGridCellArea::CreateAreaFromUnit(plant);
    // A plant two cells wide that goes from column 3 to column 4 covers 3 and 4 now and 4 and 5
    // later. Column 4 is skipped as its own, so only column 5 must be free.
    for (GridCell covered : target)
        if (!current.Contains(covered) && context.GridCells.IsOccupiedCell(covered))
            return TallowSimErrorCode::GridCellOccupied;

    // Cells that the plant covers already are not exempt from the restrictions, unlike in the
    // check for occupants.
    if (context.GridCells.AnyGridCellIsRestricted(target) ||
        context.GridCells.AnyGridCellIsRestrictedByTags(*plant.Definition, target))
        return TallowSimErrorCode::GridCellRestricted;
    return TallowSimErrorCode::None;
}

// The plant leaves the partitions while it still has its old position and is entered again with
// the new one. The event comes last, so that its state shows the plant at its destination.
void Move(GameContext& context, GameEntity& plant, GridCell cell) {
    context.Partitions.RemoveSimObject(plant);
    UnitPositionUtils::RemovePosition(plant);
    UnitPositionUtils::AddPosition(plant, context.BoardElevation.GetFloorPosition(cell));
    context.Partitions.AddSimObject(plant);
    context.Output.Dispatch(PlantMovedEventArgs{UnitStateFactory::CreateFrom(plant)});
}

}  // namespace

TallowSimErrorCode PlantMover::MovePlant(GameContext& context, const MovePlantMessage& message) {
    GameEntity* plant = FindMovablePlant(context, message.UnitInstanceId());
    if (plant == nullptr) return TallowSimErrorCode::InvalidInstanceIdForMoving;
    const GridCell cell = {message.GridCellRow(), message.GridCellColumn()};
    const TallowSimErrorCode refusal = GetErrorCode(context, *plant, cell);
    if (refusal != TallowSimErrorCode::None) return refusal;

    context.Output.Dispatch(message);
    context.GridCells.MoveToCell(*plant, cell);
    Move(context, *plant, cell);
    return TallowSimErrorCode::None;
}

TallowSimErrorCode PlantSwapper::SwapPlants(GameContext& context, const SwapPlantsMessage& message) {
    GameEntity* plantA = FindMovablePlant(context, message.UnitAInstanceId());
    GameEntity* plantB = FindMovablePlant(context, message.UnitBInstanceId());
    if (plantA == nullptr || plantB == nullptr || plantA == plantB)
        return TallowSimErrorCode::InvalidInstanceIdsForSwapping;
    // Both areas are read before anything changes. The second Move needs the old cell of plant A,
    // which has a new position by then.
    const UnitGridCellArea areaA = UnitGridCellArea::CreateAreaFromUnit(*plantA);
    const UnitGridCellArea areaB = UnitGridCellArea::CreateAreaFromUnit(*plantB);
    // With equal sizes each plant fits the area that the other one leaves, so GetErrorCode is not
    // called for a swap.
    if (!areaA.IsSameSize(areaB)) return TallowSimErrorCode::CannotSwapDifferentSizedUnits;

    context.Output.Dispatch(message);
    context.GridCells.SwapUnits(*plantA, *plantB, areaA.PlacementCell(), areaB.PlacementCell());
    Move(context, *plantA, areaB.PlacementCell());
    Move(context, *plantB, areaA.PlacementCell());
    return TallowSimErrorCode::None;
}

}  // namespace TallowSimCoreLib::Game
