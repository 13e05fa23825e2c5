/*
 * Advances positions by one tick. PreviousPositionSystem must run first, because MovementSystem
 * overwrites the position, and AccelerationSystem comes last and changes the velocity for the next
 * tick. The systems share no state except the components of the entity.
 */
#include "sim/core/movement/MovementSystems.h"

#include "sim/core/board/BoardElevationModel.h"
#include "sim/core/combat/StatCalculator.h"
#include "sim/core/messaging/MessagingSystem.h"
#include "sim/core/messaging/MovementEvents.h"
#include "sim/core/runtime/MathUtil.h"
#include "simcore/components/PositionComponent.proto.h"
#include "simcore/components/PreviousPositionComponent.proto.h"
#include "simcore/components/UnitComponent.proto.h"
#include "simcore/components/VelocityComponent.proto.h"

namespace TallowSimCoreLib::Systems {

void PreviousPositionSystem::Update(GameEntity& entity) {
    Position::FromComponent(entity.Get<PositionComponent>()).CopyTo(entity.Get<PreviousPositionComponent>());
}

void MovementSystem::Update(GameEntity& entity) {
    const int32_t speedPercent = StatCalculator::Calculate(entity, MOVEMENT_SPEED_RAW_STAT);
    const auto& velocity = entity.Get<VelocityComponent>();
    auto& component = entity.Get<PositionComponent>();
    Position position = Position::FromComponent(component);

    // The stat scales the velocity at each step and leaves the stored velocity alone. The result
    // is rounded towards 0: -333 at 150 percent gives -499.
    position.X += MathUtil::MultiplyByIntPercent(velocity.Vx(), speedPercent);
    position.Z += MathUtil::MultiplyByIntPercent(velocity.Vz(), speedPercent);
    // Needs the new X, so it must follow the X step. The vertical velocity of such a unit has no
    // effect.
    if (entity.Has<FloorBoundMovementComponent>())
        position.Y = context.BoardElevation.GetFloorHeightAtPosition(position.X);
    else
        position.Y += MathUtil::MultiplyByIntPercent(velocity.Vy(), speedPercent);

    position.CopyTo(component);
    context.Output.Dispatch(SimObjectMovedEventArgs{.InstanceId = entity.Id(), .Position = position});
}

void AccelerationSystem::Update(GameEntity& entity) {
    const auto& acceleration = entity.Get<AccelerationComponent>();
    auto& velocity = entity.Get<VelocityComponent>();
    // Acceleration is not scaled by the speed stat; the scaling happens when the new velocity is
    // applied.
    velocity.SetVx(velocity.Vx() + acceleration.Ax());
    velocity.SetVy(velocity.Vy() + acceleration.Ay());
    velocity.SetVz(velocity.Vz() + acceleration.Az());
}

}  // namespace TallowSimCoreLib::Systems
