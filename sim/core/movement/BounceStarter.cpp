#include "sim/core/movement/BounceStarter.h"

#include "sim/core/messaging/MessagingSystem.h"
#include "sim/core/messaging/MovementEvents.h"
#include "sim/core/movement/ForcedMovement.h"
#include "simcore/components/Movement.proto.h"
#include "simcore/components/PredictedPositionComponent.proto.h"

namespace TallowSimCoreLib::Game {

BounceParams BounceParams::FromRunningBounce(const GameEntity& unit) {
    const auto& bounce = unit.Get<BounceMovementComponent>();
    return {.MovementCalculations = {.Velocity = {.X = bounce.VelocityX(), .Y = bounce.VelocityY()},
                                     .Acceleration = {.Y = bounce.AccelerationY()}},
            .TargetPosition = Position::FromComponent(unit.Get<PredictedPositionComponent>()),
            .KeepPlayingUnitAnimation = bounce.KeepPlayingAnimation()};
}

void BounceStarter::StartBounce(GameContext& context, GameEntity& unit, const BounceParams& params) {
    ForcedUnitMovementStopper::StopKinematicMovement(context, unit);
    unit.Set<KinematicMovementComponent>();
    auto& bounce = unit.Add<BounceMovementComponent>();
    bounce.SetTargetX(params.TargetPosition.X);
    bounce.SetTargetY(params.TargetPosition.Y);
    bounce.SetVelocityX(params.MovementCalculations.Velocity.X);
    bounce.SetVelocityY(params.MovementCalculations.Velocity.Y);
    bounce.SetAccelerationY(params.MovementCalculations.Acceleration.Y);
    bounce.SetKeepPlayingAnimation(params.KeepPlayingUnitAnimation);
    params.TargetPosition.CopyTo(unit.Replace<PredictedPositionComponent>());
    context.Output.Dispatch(BounceStartedEventArgs{
        .TargetId = unit.Id(), .KeepPlayingUnitAnimation = params.KeepPlayingUnitAnimation});
}

}  // namespace TallowSimCoreLib::Game
