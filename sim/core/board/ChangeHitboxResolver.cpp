#include "sim/core/board/ChangeHitboxResolver.h"

#include "sim/core/board/GridCellModel.h"
#include "sim/core/board/SpatialPartitions.h"
#include "sim/core/geometry/HitboxBounds.h"
#include "sim/core/geometry/HitboxUtils.h"
#include "sim/core/messaging/MessagingSystem.h"
#include "sim/core/messaging/UnitEvents.h"
#include "simcore/components/HitboxComponent.proto.h"
#include "simcore/components/PayloadComponent.proto.h"

namespace TallowSimCoreLib::Game {

void ChangeHitboxResolver::Resolve(GameContext& context, const PayloadAction& action, GameEntity&,
                                   GameEntity& target) {
    const bool holdsCells = context.GridCells.HoldsCells(target);
    const bool hasLandingPlace = !holdsCells && target.Has<PredictedPositionComponent>();
    if (holdsCells || hasLandingPlace) context.GridCells.RemoveUnitFromPosition(target);
    HitboxUtils::SetHitbox(target, action.ChangeHitbox().Hitbox());
    context.Partitions.ChangeObjectBoundariesBasedOnPosition(target);
    if (holdsCells) context.GridCells.AddUnitFromPosition(target);
    if (hasLandingPlace)
        context.GridCells.AddUnitToPosition(target, UnitGridCellArea::GetLogicalPosition(target),
                                            InstanceId::InvalidId);

    const auto bounds = HitboxBounds::FromComponent(target.Get<HitboxComponent>());
    context.Output.Dispatch(HitboxChangedEventArgs{
        target.Id(), {bounds.XMax - bounds.XMin, bounds.YMax - bounds.YMin, bounds.ZMax - bounds.ZMin}});
}

}  // namespace TallowSimCoreLib::Game
