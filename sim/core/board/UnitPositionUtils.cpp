#include "sim/core/board/UnitPositionUtils.h"

#include "sim/core/board/GridCellModel.h"
#include "sim/core/board/SpatialPartitions.h"
#include "sim/core/geometry/UnitGridCellArea.h"
#include "sim/core/messaging/MessagingSystem.h"
#include "sim/core/messaging/MovementEvents.h"
#include "sim/core/runtime/GameContext.h"
#include "simcore/components/PositionComponent.proto.h"
#include "simcore/components/PreviousPositionComponent.proto.h"

namespace TallowSimCoreLib::Game::UnitPositionUtils {

namespace {

void AddPositionOf(GameEntity& entity, const UnitGridCellArea& area) {
    auto& position = entity.Add<PositionComponent>();
    area.Position.CopyTo(position);
    position.SetTopLaneBounds(area.Top);
    position.SetBottomLaneBounds(area.Bottom);
    area.Position.CopyTo(entity.Add<PreviousPositionComponent>());
}

}  // namespace

void AddPosition(GameEntity& entity, Position position) {
    AddPositionOf(entity, UnitGridCellArea::CreateCellAlignedArea(entity, position));
}

void AddNonCellAlignedPosition(GameEntity& entity, Position position) {
    AddPositionOf(entity, UnitGridCellArea::CreateAreaFromPosition(entity, position));
}

void RemovePosition(GameEntity& entity) {
    entity.Remove<PositionComponent>();
    entity.Remove<PreviousPositionComponent>();
}

void ChangePositionAndBoundaries(GameEntity& entity, Position position, GameContext& context) {
    position.CopyTo(entity.Get<PositionComponent>());
    context.Partitions.ChangeObjectBoundariesBasedOnPosition(entity);
}

void MoveTo(GameContext& context, GameEntity& unit, Position position) {
    context.GridCells.SetUnitPosition(unit, position);
    context.Output.Dispatch(SimObjectMovedEventArgs{.InstanceId = unit.Id(), .Position = position});
}

}  // namespace TallowSimCoreLib::Game::UnitPositionUtils
