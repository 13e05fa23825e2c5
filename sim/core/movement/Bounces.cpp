#include "sim/core/movement/Bounces.h"

#include "combat/schemas/shared/AbilityEffectDefinition.proto.h"
#include "sim/core/board/GridCellModel.h"
#include "sim/core/board/SpatialPartitions.h"
#include "sim/core/board/UnitPositionUtils.h"
#include "sim/core/combat/StatModifierApplicationResolver.h"
#include "sim/core/geometry/BoardUtil.h"
#include "sim/core/geometry/UnitGridCellArea.h"
#include "sim/core/messaging/MessagingSystem.h"
#include "sim/core/messaging/MovementEvents.h"
#include "sim/core/movement/BounceStarter.h"
#include "sim/core/movement/ForcedMovement.h"
#include "sim/core/movement/LaneChanges.h"
#include "sim/core/movement/OrientationUtils.h"
#include "sim/core/movement/PositionUtils.h"
#include "sim/core/payloads/PayloadExtensions.h"
#include "sim/core/projectiles/LobbedMovementCalculator.h"
#include "sim/core/runtime/MtRandom.h"
#include "sim/core/units/AttachedUnitAligner.h"
#include "sim/core/units/UnitDetacher.h"
#include "sim/core/units/UnitFinder.h"
#include "sim/core/values/GlobalGameParameters.h"
#include "simcore/components/Movement.proto.h"
#include "simcore/components/OrientationComponent.proto.h"
#include "simcore/components/PayloadComponent.proto.h"
#include "simcore/components/PositionComponent.proto.h"
#include "simcore/components/PreviousPositionComponent.proto.h"
#include "simcore/components/UnitComponent.proto.h"

namespace TallowSimCoreLib {

namespace Game {

namespace {

// Rounds the distance to whole tiles: up if the unit flies away from the house, and down if it flies towards
// the house. But the unit flies at least one tile.
int32_t RoundToTiles(int32_t displacement) {
    constexpr int32_t kTile = BoardUtil::WorldUnitsPerTile;
    return displacement > 0 ? (displacement + kTile - 1) / kTile * kTile
                            : std::min(displacement / kTile, -1) * kTile;
}

int32_t FindFreeCellsX(GameContext& context, const GameEntity& unit, int32_t displacement) {
    const int32_t step = displacement > 0 ? BoardUtil::WorldUnitsPerTile : -BoardUtil::WorldUnitsPerTile;
    Position landing = Position::FromComponent(unit.Get<PositionComponent>());
    landing.X += RoundToTiles(displacement);
    while (context.GridCells.AnyGridCellIsOccupiedOrRestricted(
        UnitGridCellArea::CreateAreaFromPosition(unit, landing)))
        landing.X += step;

    const GlobalGameParameters& parameters = context.Parameters;
    const UnitGridCellArea area = UnitGridCellArea::CreateAreaFromPosition(unit, landing);
    if (step > 0 && area.Right >= BoardUtil::NumCols) return parameters.GetRightSideBouncedOutOfBoundsX();
    if (step < 0 && area.Left < 0)
        return parameters.LeftSideOutOfBoundsX - parameters.BouncedOutOfBoundsExtraDistance;
    return landing.X;
}

int32_t FindLandingX(GameContext& context, const GameEntity& unit, int32_t displacement) {
    if (unit.Has<CellOccupierComponent>()) return FindFreeCellsX(context, unit, displacement);
    const int32_t x = unit.Get<PositionComponent>().X() + displacement;
    return std::max(std::min(x, context.Parameters.UnitRightEdgePushLimit),
                    context.Parameters.UnitLeftEdgePushLimit);
}

// A unit and the unit that it pushes. FindPushingPair can be called for either of them: Partner is then the
// other.
struct PushingPair {
    GameEntity* Pusher = nullptr;
    GameEntity* Pushee = nullptr;
    GameEntity* Partner = nullptr;
    int32_t OffsetOfPartner = 0;
};

PushingPair FindPushingPair(GameContext& context, GameEntity& unit) {
    if (GameEntity* pusher = AttachedUnitAligner::FindPusher(context, unit))
        return {pusher, &unit, pusher, -AttachedUnitAligner::GetPushedXOffset(*pusher)};
    if (GameEntity* pushee = AttachedUnitAligner::FindPushee(context, unit))
        return {&unit, pushee, pushee, AttachedUnitAligner::GetPushedXOffset(unit)};
    return {};
}

void BounceOrDetachPartner(GameContext& context, GameEntity& unit, BounceParams params) {
    const PushingPair pair = FindPushingPair(context, unit);
    if (pair.Partner == nullptr) return;
    if (!pair.Pusher->Get<PusherComponent>().StayAttachedWhenBounced())
        return UnitDetacher::Detach(context, *pair.Pusher, *pair.Pushee);

    params.TargetPosition.X += pair.OffsetOfPartner;
    ForcedUnitMovementStopper::StopKinematicMovement(context, *pair.Partner);
    // The partner may have reserved the cells to which it was being shifted. Gives up these cells, because
    // the partner will land elsewhere now.
    LandingPlace::Release(context, *pair.Partner);
    if (context.GridCells.IsInGrid(*pair.Partner))
        LandingPlace::Reserve(context, *pair.Partner, params.TargetPosition);
    BounceStarter::StartBounce(context, *pair.Partner, params);
}

Position GetShift(ShiftPositionType type, int32_t distance) {
    switch (type) {
        case SHIFT_POSITION_TYPE_UP:
            return {.Z = distance};
        case SHIFT_POSITION_TYPE_DOWN:
            return {.Z = -distance};
        case SHIFT_POSITION_TYPE_LEFT:
            return {.X = -distance};
        case SHIFT_POSITION_TYPE_RIGHT:
            return {.X = distance};
        default:
            return {};
    }
}

void Teleport(GameContext& context, GameEntity& unit, Position position) {
    context.GridCells.SetUnitPosition(unit, position);
    position.CopyTo(unit.Get<PreviousPositionComponent>());
    context.Partitions.ChangeObjectBoundariesBasedOnPosition(unit);
    ForcedUnitMovementStopper::StopAllForcedMovement(context, unit);
    unit.Set<ShiftPositionMovementComponent>(false);
    context.Output.Dispatch(SimObjectMovedEventArgs{.InstanceId = unit.Id(), .Position = position});
}

}  // namespace

void BounceResolver::Resolve(GameContext& context, const PayloadAction& action, GameEntity& payload,
                             GameEntity& target) {
    const auto& bounce = action.Bounce();
    int32_t displacement = StatResistanceModifierCalculator::CalculateModifiedValue(
        context,
        PayloadExtensions::GetValue(payload.Get<PayloadComponent>(), PAYLOAD_VALUE_TYPE_BOUNCE_DISPLACEMENT),
        payload, target);
    if (bounce.DisplacementIsRelativeToOrientation())
        displacement = OrientationUtils::GetValueRelativeToOrientation(
            target.Get<OrientationComponent>().Value(), displacement);

    const Position start = Position::FromComponent(target.Get<PositionComponent>());
    const Position destination = {FindLandingX(context, target, displacement), start.Y, start.Z};
    const BounceParams params = {
        .MovementCalculations = LobbedMovementCalculator::CalculateVelocityAndAcceleration(
            start, destination, bounce.TimeInTicks(), bounce.MaxHeight()),
        .TargetPosition = destination,
        .KeepPlayingUnitAnimation = bounce.KeepPlayingUnitAnimation()};
    LandingPlace::Reserve(context, target, destination);
    BounceStarter::StartBounce(context, target, params);
    BounceOrDetachPartner(context, target, params);
    UnitDetacher::TryDetachFormation(context, target);
}

void ShiftPositionResolver::Resolve(GameContext& context, const PayloadAction& action, GameEntity& payload,
                                    GameEntity& target) {
    const auto& shift = action.ShiftPosition();
    const int32_t distance =
        PayloadExtensions::GetValue(payload.Get<PayloadComponent>(), PAYLOAD_VALUE_TYPE_BOUNCE_DISPLACEMENT);
    const Position start = Position::FromComponent(target.Get<PositionComponent>());
    const Position destination = start + GetShift(shift.MovementType(), distance);
    LandingPlace::Reserve(context, target, destination);

    const int32_t ticks = shift.TimeInTicks();
    if (shift.MovementType() == SHIFT_POSITION_TYPE_UP || shift.MovementType() == SHIFT_POSITION_TYPE_DOWN)
        MoveToLaneStarter::StartMovingToTargetZ(context, target, destination.Z,
                                                ticks > 0 ? std::abs(distance / ticks) : 0);
    else
        BounceStarter::StartBounce(
            context, target,
            {.MovementCalculations =
                 LobbedMovementCalculator::CalculateVelocityAndAcceleration(start, destination, ticks, 0),
             .TargetPosition = destination});
    target.Set<ShiftPositionMovementComponent>();
}

void TeleportToUnitResolver::Resolve(GameContext& context, const PayloadAction& action, GameEntity&,
                                     GameEntity& target) {
    const auto& teleport = action.TeleportToUnit();
    std::vector<Position> places;
    for (const GameEntity& unit : UnitFinder::GetAllUnits(context)) {
        const auto& position = unit.Get<PositionComponent>();
        if (unit.Get<UnitComponent>().UnitId() == teleport.UnitId())
            places.push_back({position.X() + teleport.OffsetX(), BoardUtil::FloorHeight, position.Z()});
    }
    if (places.empty()) return;

    const Position place = places[context.Rng.Next(static_cast<int32_t>(places.size()))];
    Teleport(context, target, place);
    const PushingPair pair = FindPushingPair(context, target);
    if (pair.Partner != nullptr)
        Teleport(context, *pair.Partner, place + Position{.X = pair.OffsetOfPartner});
    UnitDetacher::TryDetachFormation(context, target);
}

}  // namespace Game

void Systems::BounceSystem::Update(GameEntity& unit) {
    auto& bounce = unit.Get<BounceMovementComponent>();
    Position position = Position::FromComponent(unit.Get<PositionComponent>());
    position.X = PositionUtils::Approach(position.X, bounce.TargetX(), bounce.VelocityX());
    const bool isRising = bounce.AccelerationY() != 0 && bounce.VelocityY() >= 0;
    position.Y = isRising ? position.Y + bounce.VelocityY()
                          : PositionUtils::Approach(position.Y, bounce.TargetY(), bounce.VelocityY());
    bounce.SetVelocityY(bounce.VelocityY() + bounce.AccelerationY());
    UnitPositionUtils::MoveTo(context, unit, position);
    if (position.X != bounce.TargetX() || position.Y != bounce.TargetY()) return;
    // Don't end the throw of a unit that is out of bounds, because RemoveOutOfBoundsUnitSystem removes a
    // plant only while it is thrown.
    if (context.Parameters.IsOutOfBounds(position.X)) return;

    auto& previous = unit.Get<PreviousPositionComponent>();
    previous.SetX(position.X);
    previous.SetY(position.Y);
    ForcedUnitMovementStopper::StopBounce(context, unit);
    ShiftPositionMovementStopper::StopAllShiftPositionMovement(context, unit);
}

}  // namespace TallowSimCoreLib
