#include "sim/core/movement/Walking.h"

#include "sim/core/messaging/MessagingSystem.h"
#include "sim/core/messaging/MovementEvents.h"
#include "sim/core/movement/SpeedUtil.h"
#include "sim/core/units/AttachedUnitAligner.h"
#include "sim/core/values/GlobalGameParameters.h"
#include "simcore/components/OrientationComponent.proto.h"
#include "simcore/components/PayloadComponent.proto.h"
#include "simcore/components/PositionComponent.proto.h"
#include "simcore/components/PreviousPositionComponent.proto.h"
#include "simcore/components/VelocityComponent.proto.h"

namespace TallowSimCoreLib {

namespace Game {

namespace {

void TurnUnit(GameContext& context, GameEntity& unit, DirectionType direction, bool queuesFlip) {
    unit.Replace<OrientationComponent>().SetValue(direction);
    context.Output.Dispatch(MovementDirectionChangedEventArgs{
        .InstanceId = unit.Id(), .NewDirection = direction, .QueueFlipUntilNextAnimation = queuesFlip});
}

}  // namespace

void ChangeMovementDirectionResolver::Resolve(GameContext& context, const PayloadAction& action,
                                              GameEntity& payload, GameEntity& target) {
    const auto& change = action.ChangeMovementDirection();
    const DirectionType current = payload.Get<OrientationComponent>().Value();
    const DirectionType flipped = current == DIRECTION_TYPE_LEFT ? DIRECTION_TYPE_RIGHT : DIRECTION_TYPE_LEFT;
    const DirectionType direction = change.FlipDirection() ? flipped : change.Direction();
    if (direction == current) return;

    if (auto* velocity = target.Find<VelocityComponent>()) velocity->SetVx(-velocity->Vx());
    TurnUnit(context, target, direction, change.QueueFlipUntilNextAnimation());

    GameEntity* pushee = AttachedUnitAligner::FindPushee(context, target);
    if (pushee == nullptr) return;
    TurnUnit(context, *pushee, direction, change.QueueFlipUntilNextAnimation());
    AttachedUnitAligner::AlignPushee(context, target, *pushee);
    Position::FromComponent(pushee->Get<PositionComponent>())
        .CopyTo(pushee->Get<PreviousPositionComponent>());
}

void ChangeMovementSpeedResolver::Resolve(GameContext& context, const PayloadAction& action, GameEntity&,
                                          GameEntity& target) {
    const int32_t speed = action.ChangeMovementSpeed().SpeedXInCentigridsPerSec();
    target.Get<VelocityComponent>().SetVx(
        SpeedUtil::GetSpeed(speed, target.Get<OrientationComponent>().Value()).Vx);
    context.Output.Dispatch(
        MovementSpeedChangedEventArgs{.InstanceId = target.Id(), .SpeedXInCentigridsPerSecond = speed});
}

void PreventReachingGoalResolver::Resolve(GameContext&, const PayloadAction& action, GameEntity&,
                                          GameEntity& target) {
    auto& block = target.GetOrAdd<CantReachGoalComponent>();
    block.SetTicksRemaining(std::max(block.TicksRemaining(), action.PreventReachingGoal().DurationInTicks()));
}

}  // namespace Game

void Systems::PushUnitSystem::Update(GameEntity& pusher) {
    GameEntity* pushee = AttachedUnitAligner::FindPushee(context, pusher);
    if (pushee != nullptr && !pushee->Has<KinematicMovementComponent>())
        AttachedUnitAligner::AlignPushee(context, pusher, *pushee);
}

void Systems::BlockZombiesThatCantReachGoalSystem::Update(GameEntity& zombie) {
    auto& position = zombie.Get<PositionComponent>();
    position.SetX(std::max(position.X(), context.Parameters.GameEndGoalX + 1));
}

}  // namespace TallowSimCoreLib
