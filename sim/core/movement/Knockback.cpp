#include "sim/core/movement/Knockback.h"

#include "combat/schemas/shared/AbilityEffectDefinition.proto.h"
#include "sim/core/board/BoardElevationModel.h"
#include "sim/core/board/UnitPositionUtils.h"
#include "sim/core/combat/StatCalculator.h"
#include "sim/core/combat/StatModifierApplicationResolver.h"
#include "sim/core/messaging/MessagingSystem.h"
#include "sim/core/messaging/MovementEvents.h"
#include "sim/core/movement/ForcedMovement.h"
#include "sim/core/movement/PositionUtils.h"
#include "sim/core/movement/SpeedUtil.h"
#include "sim/core/payloads/PayloadExtensions.h"
#include "sim/core/runtime/MathUtil.h"
#include "sim/core/runtime/TallowSimTime.h"
#include "sim/core/units/AttachedUnitAligner.h"
#include "sim/core/units/UnitDetacher.h"
#include "sim/core/values/GlobalGameParameters.h"
#include "simcore/components/Movement.proto.h"
#include "simcore/components/PayloadComponent.proto.h"
#include "simcore/components/PositionComponent.proto.h"

namespace TallowSimCoreLib {

namespace Game {

namespace {

int32_t CalculateKnockbackValue(GameContext& context, int32_t value, const GameEntity& payload,
                                const GameEntity& target) {
    const int32_t percentLeft = 100 - StatCalculator::Calculate(target, KNOCKBACK_RESISTANCE_STAT);
    return StatResistanceModifierCalculator::CalculateModifiedValue(
        context, MathUtil::MultiplyByIntPercent(value, percentLeft), payload, target);
}

// Pushes the unit along its lane. Ends its other forced movements, except for a change of lanes, which must
// not stop halfway. Check afterwards whether the unit is still alive, because the end of a movement can
// destroy it.
void StartKnockback(GameContext& context, GameEntity& unit, KnockbackMovementComponent movement,
                    int32_t distance) {
    if (unit.Has<KinematicMovementComponent>()) {
        auto& position = unit.Get<PositionComponent>();
        position.SetY(context.BoardElevation.GetFloorHeightAtPosition(position.X()));
        ForcedUnitMovementStopper::StopKinematicMovement(context, unit);
        if (!unit.Has<MoveToAdjacentLaneMovementComponent>())
            ShiftPositionMovementStopper::StopAllShiftPositionMovement(context, unit);
        if (!unit.IsAlive()) return;
    }
    movement.SetTargetX(unit.Get<PositionComponent>().X() + distance);
    unit.Set<KinematicMovementComponent>();
    unit.Add<KnockbackMovementComponent>() = movement;
    context.Output.Dispatch(KnockbackStartedEventArgs{.TargetId = unit.Id()});
}

void StartPull(GameContext& context, GameEntity& unit,
               const PulledTowardLocationMovementComponent& movement) {
    ForcedUnitMovementStopper::StopKinematicMovement(context, unit);
    unit.Set<KinematicMovementComponent>();
    unit.Add<PulledTowardLocationMovementComponent>() = movement;
    context.Output.Dispatch(PullStartedEventArgs{.TargetId = unit.Id()});
}

}  // namespace

void KnockbackResolver::Resolve(GameContext& context, const PayloadAction& action, GameEntity& payload,
                                GameEntity& target) {
    const auto& knockback = action.Knockback();
    if (!knockback.IgnoreResistance() && target.Has<KinematicMovementComponent>()) return;

    const auto& values = payload.Get<PayloadComponent>();
    int32_t distance = PayloadExtensions::GetValue(values, KNOCKBACK_DISTANCE);
    if (!knockback.IgnoreResistance()) distance = CalculateKnockbackValue(context, distance, payload, target);
    KnockbackMovementComponent movement;
    movement.SetVelocityX(PayloadExtensions::GetValue(values, KNOCKBACK_SPEED));
    movement.SetCanPushOffBoard(knockback.CanPushOffBoard());
    movement.SetIgnoreResistance(knockback.IgnoreResistance());

    StartKnockback(context, target, movement, distance);
    if (!target.IsAlive()) return;
    if (GameEntity* pushee = AttachedUnitAligner::FindPushee(context, target))
        StartKnockback(context, *pushee, movement, distance);
    if (GameEntity* pusher = AttachedUnitAligner::FindPusher(context, target))
        StartKnockback(context, *pusher, movement, distance);
    UnitDetacher::TryDetachFormation(context, target);
}

void PullTowardSelfResolver::Resolve(GameContext& context, const PayloadAction& action, GameEntity& payload,
                                     GameEntity& target) {
    const auto& values = payload.Get<PayloadComponent>();
    const int32_t targetX = action.PullTowardSelf().TargetX();
    const DirectionType direction =
        target.Get<PositionComponent>().X() < targetX ? DIRECTION_TYPE_RIGHT : DIRECTION_TYPE_LEFT;
    const Speed speed = SpeedUtil::GetSpeed(PayloadExtensions::GetValue(values, PULL_SPEED), direction);

    PulledTowardLocationMovementComponent movement;
    movement.SetTargetX(targetX);
    movement.SetVelocityX(CalculateKnockbackValue(context, speed.Vx, payload, target));
    movement.SetTicksRemaining(
        TallowSimTime::ConvertMsToTicks(PayloadExtensions::GetValue(values, PULL_TIME)));
    if (movement.VelocityX() == 0) return;

    StartPull(context, target, movement);
    if (GameEntity* pusher = AttachedUnitAligner::FindPusher(context, target))
        StartPull(context, *pusher, movement);
    if (GameEntity* pushee = AttachedUnitAligner::FindPushee(context, target))
        StartPull(context, *pushee, movement);
}

}  // namespace Game

void Systems::KnockbackSystem::Update(GameEntity& unit) {
    const auto* movement = unit.Find<KnockbackMovementComponent>();
    if (movement == nullptr) return;  // ended by the attached unit, which arrived earlier in this tick

    const int32_t limit = movement->CanPushOffBoard()
                              ? movement->TargetX()
                              : std::min(movement->TargetX(), context.Parameters.UnitRightEdgePushLimit);
    Position position = Position::FromComponent(unit.Get<PositionComponent>());
    if (position.X < limit) position.X = PositionUtils::Approach(position.X, limit, movement->VelocityX());
    UnitPositionUtils::MoveTo(context, unit, position);
    if (position.X < limit) return;

    ForcedUnitMovementStopper::StopKnockback(context, unit);
    if (GameEntity* pushee = AttachedUnitAligner::FindPushee(context, unit)) {
        AttachedUnitAligner::AlignPushee(context, unit, *pushee);
        ForcedUnitMovementStopper::StopKnockback(context, *pushee);
    } else if (GameEntity* pusher = AttachedUnitAligner::FindPusher(context, unit)) {
        AttachedUnitAligner::AlignPusher(context, *pusher, unit);
        ForcedUnitMovementStopper::StopKnockback(context, *pusher);
    }
}

void Systems::PullTowardLocationSystem::Update(GameEntity& unit) {
    auto* movement = unit.Find<PulledTowardLocationMovementComponent>();
    if (movement == nullptr) return;  // ended by the attached unit, which arrived earlier in this tick

    Position position = Position::FromComponent(unit.Get<PositionComponent>());
    const bool arrives = std::abs(movement->VelocityX()) >= std::abs(movement->TargetX() - position.X);
    position.X = arrives ? movement->TargetX() : position.X + movement->VelocityX();
    UnitPositionUtils::MoveTo(context, unit, position);
    movement->SetTicksRemaining(movement->TicksRemaining() - 1);
    if (!arrives && movement->TicksRemaining() > 0) return;

    ForcedUnitMovementStopper::StopPullTowardLocation(context, unit);
    if (GameEntity* pusher = AttachedUnitAligner::FindPusher(context, unit)) {
        ForcedUnitMovementStopper::StopPullTowardLocation(context, *pusher);
        AttachedUnitAligner::AlignPusher(context, *pusher, unit);
    }
    if (GameEntity* pushee = AttachedUnitAligner::FindPushee(context, unit)) {
        ForcedUnitMovementStopper::StopPullTowardLocation(context, *pushee);
        AttachedUnitAligner::AlignPushee(context, unit, *pushee);
    }
}

}  // namespace TallowSimCoreLib
