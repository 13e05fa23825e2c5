/*
 * Moves units across the lanes in two stages. A resolver works out a destination Z and a speed
 * from its payload action and hands them to MoveToLaneStarter, which puts a movement component on
 * the unit and on its pusher and pushee. From then on MoveToAdjacentLaneSystem takes one step
 * along Z per update until the target is reached, then registers the unit in its new lane and ends
 * the movement. A resolver that finds nothing to do returns before the starter, so no cooldown
 * begins and no event is sent.
 */
#include "sim/core/movement/LaneChanges.h"

#include "combat/schemas/shared/AbilityEffectDefinition.proto.h"
#include "sim/core/board/SpatialPartitions.h"
#include "sim/core/board/UnitPositionUtils.h"
#include "sim/core/geometry/BoardUtil.h"
#include "sim/core/messaging/MessagingSystem.h"
#include "sim/core/messaging/MovementEvents.h"
#include "sim/core/movement/ForcedMovement.h"
#include "sim/core/movement/PositionUtils.h"
#include "sim/core/runtime/MtRandom.h"
#include "sim/core/runtime/TallowSimTime.h"
#include "sim/core/targeting/TargetValidators.h"
#include "sim/core/units/AttachedUnitAligner.h"
#include "sim/core/units/UnitDetacher.h"
#include "sim/core/units/UnitFinder.h"
#include "sim/core/values/GlobalGameParameters.h"
#include "simcore/components/PayloadComponent.proto.h"
#include "simcore/components/PositionComponent.proto.h"

namespace TallowSimCoreLib {

namespace Game {

namespace {

constexpr int32_t kTopLane = BoardUtil::NumRows - 1;

// Converts a speed to world units per tick. Rounds differently from SpeedUtil: 150 centigrids per second are
// 500 world units per tick here, but 499 there.
int32_t ToLaneSpeed(int32_t centigridsPerSecond) {
    // Multiplies before it divides, so that the integer division loses only the fraction of the
    // final result: 150 * 100 / 30 = 500.
    return centigridsPerSecond * BoardUtil::WorldUnitsPerCentiTile / TallowSimTime::TickRateHertz;
}

// The default speed is already in world units per tick, so `speed` must be converted before it
// gets here.
int32_t OrDefaultLaneSpeed(GameContext& context, int32_t speed) {
    return speed != 0 ? speed : context.Parameters.MoveToAdjacentLaneSpeedZ;
}

// Gives one unit its own movement, with the sign of the velocity taken from that unit's own Z. If
// the unit is already at the destination, the velocity comes out negative, but the step is capped
// at the target, so the movement still ends at the next update.
void StartLaneMovement(GameContext& context, GameEntity& unit, int32_t destinationZ, int32_t speed) {
    ForcedUnitMovementStopper::StopAdjacentLaneMovement(context, unit);
    const int32_t velocity = destinationZ > unit.Get<PositionComponent>().Z() ? speed : -speed;
    auto& movement = unit.Add<MoveToAdjacentLaneMovementComponent>();
    movement.SetTargetZ(destinationZ);
    movement.SetVelocityZ(velocity);
    // The cooldown is a separate component with its own countdown, so one may still be running
    // from an earlier lane change. In that case it starts again from the full time.
    unit.GetOrAdd<MoveToAdjacentLaneCooldownComponent>().SetTicksRemaining(
        context.Parameters.MoveToAdjacentLaneCooldowninTicks);
    unit.Set<ForcedToLaneMovementComponent>();
    context.Output.Dispatch(
        MoveToAdjacentLaneStartedEventArgs{.InstanceId = unit.Id(), .Velocity = {.Z = velocity}});
}

// Returns 1 for up, -1 for down, and 0 if the unit stays in its lane.
int32_t ChoosePushDirection(GameContext& context, const PayloadAction::PushAwayFromLaneAction& push,
                            int32_t lane) {
    switch (push.MovementType()) {
        // A unit in an outer lane has just one way to go, so no random number is drawn for it. An
        // extra draw here would shift the results of all later draws from the same generator.
        case PUSH_AWAY_FROM_LANE_TYPE_RANDOM:
            if (lane == kTopLane) return -1;
            return lane == 0 || context.Rng.Next(0, 2) == 1 ? 1 : -1;
        // In the top lane there is nothing above, so the unit goes down instead, unless the action
        // asks to fail. The case below mirrors this for lane 0.
        case PUSH_AWAY_FROM_LANE_TYPE_ABOVE:
            if (lane != kTopLane) return 1;
            return push.FailIfCantMoveToLane() ? 0 : -1;
        case PUSH_AWAY_FROM_LANE_TYPE_BELOW:
            if (lane != 0) return -1;
            return push.FailIfCantMoveToLane() ? 0 : 1;
        default:
            return 0;
    }
}

}  // namespace

// The pusher and the pushee get the same destination Z, not the same offset, so that all of them
// line up at the end even if they start at slightly different Z.
void MoveToLaneStarter::StartMovingToTargetZ(GameContext& context, GameEntity& unit, int32_t destinationZ,
                                             int32_t speed) {
    StartLaneMovement(context, unit, destinationZ, speed);
    if (GameEntity* pusher = AttachedUnitAligner::FindPusher(context, unit))
        StartLaneMovement(context, *pusher, destinationZ, speed);
    if (GameEntity* pushee = AttachedUnitAligner::FindPushee(context, unit))
        StartLaneMovement(context, *pushee, destinationZ, speed);
    UnitDetacher::TryDetachFormation(context, unit);
}

// Chooses a random lane other than the current one. All lanes in which the whole unit stays on the board are
// equally likely.
void MoveToRandomLaneResolver::Resolve(GameContext& context, const PayloadAction& action, GameEntity&,
                                       GameEntity& target) {
    const auto& position = target.Get<PositionComponent>();
    const int32_t current = BoardUtil::GetLaneFromPosition(position.Z());
    // Lanes are counted from the unit's current lane, while the bounds tell how far its body
    // reaches. A unit that reaches one lane above its current lane can therefore go no higher than
    // kTopLane - 1.
    const int32_t highest = current + kTopLane - position.TopLaneBounds();
    // The upper end of the draw is exclusive, so `highest` is never drawn directly. It stands in
    // for the current lane instead. If kTopLane is 4, a unit in lane 1 that fills one lane draws 0
    // to 3, and a 1 becomes 4, so lanes 0, 2, 3 and 4 have one chance in four each.
    const int32_t drawn = context.Rng.Next(current - position.BottomLaneBounds(), highest);
    const int32_t lane = drawn == current ? highest : drawn;
    // Shifts by whole tiles from the current Z, which keeps the unit's offset within its lane.
    // There is no default speed here: a speed of 0 makes the unit arrive in one step.
    MoveToLaneStarter::StartMovingToTargetZ(context, target,
                                            position.Z() + (lane - current) * BoardUtil::WorldUnitsPerTile,
                                            ToLaneSpeed(action.MoveToRandomLane().SpeedInCentigridsPerSec()));
}

void MoveSelfToTargetLaneResolver::Resolve(GameContext& context, const PayloadAction& action,
                                           GameEntity& payload, GameEntity& target) {
    GameEntity* source = UnitFinder::FindUnit(context, payload.Get<PayloadComponent>().SourceId());
    // The source can be gone by the time its payload takes effect. The check is about the source,
    // because it is the unit that moves; the target only supplies the Z.
    if (source == nullptr || !TargetValidators::CanMoveToAdjacentLane(context, payload, *source)) return;
    const int32_t z = target.Get<PositionComponent>().Z();
    if (z == source->Get<PositionComponent>().Z()) return;

    // The default is chosen after the conversion, so an override too small to give one world unit
    // per tick falls back to it as well.
    const int32_t speed = ToLaneSpeed(action.MoveSelfToTargetLane().OverridePullLaneSpeedZ());
    MoveToLaneStarter::StartMovingToTargetZ(context, *source, z, OrDefaultLaneSpeed(context, speed));
}

void PullTowardLaneResolver::Resolve(GameContext& context, const PayloadAction& action, GameEntity& payload,
                                     GameEntity& target) {
    const auto& pull = action.PullTowardLane();
    const int32_t z = target.Get<PositionComponent>().Z();
    if (z == pull.PullTowardPositionZ()) return;

    const int32_t step =
        pull.PullTowardPositionZ() < z ? -BoardUtil::WorldUnitsPerTile : BoardUtil::WorldUnitsPerTile;
    // A step is a full tile, even if the position that pulls is nearer than that. A pull in one go
    // ends at the payload's own Z, and `step` is not used.
    const int32_t destinationZ = pull.PullToLaneInOneGo() ? payload.Get<PositionComponent>().Z() : z + step;
    MoveToLaneStarter::StartMovingToTargetZ(context, target, destinationZ,
                                            OrDefaultLaneSpeed(context, pull.OverridePullLaneSpeedZ()));
}

void PushAwayFromLaneResolver::Resolve(GameContext& context, const PayloadAction& action, GameEntity&,
                                       GameEntity& target) {
    const int32_t z = target.Get<PositionComponent>().Z();
    const int32_t direction =
        ChoosePushDirection(context, action.PushAwayFromLane(), BoardUtil::GetLaneFromPosition(z));
    if (direction == 0) return;
    // As with a random lane, the shift by one tile keeps the unit's offset within the lane.
    MoveToLaneStarter::StartMovingToTargetZ(context, target, z + direction * BoardUtil::WorldUnitsPerTile,
                                            context.Parameters.MoveToAdjacentLaneSpeedZ);
}

}  // namespace Game

void Systems::MoveToAdjacentLaneSystem::Update(GameEntity& unit) {
    const auto& movement = unit.Get<MoveToAdjacentLaneMovementComponent>();
    Position position = Position::FromComponent(unit.Get<PositionComponent>());
    // The last step is cut short so that Z hits the target exactly, which the comparison below
    // relies on. From 5000 to 15000 at 3000 per tick, Z goes through 8000, 11000 and 14000 and
    // then stops at 15000.
    position.Z = PositionUtils::Approach(position.Z, movement.TargetZ(), movement.VelocityZ());
    UnitPositionUtils::MoveTo(context, unit, position);
    if (position.Z != movement.TargetZ()) return;

    // Reads the unit's position, so it must come after MoveTo has stored the final Z.
    context.Partitions.ChangeObjectBoundariesBasedOnPosition(unit);
    ForcedUnitMovementStopper::StopAdjacentLaneMovement(context, unit);
    ShiftPositionMovementStopper::StopAllShiftPositionMovement(context, unit);
}

}  // namespace TallowSimCoreLib
