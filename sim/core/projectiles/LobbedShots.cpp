/*
 * Launches lobbed projectiles and lands those that can hit only their target. The builder picks a
 * landing point, stores it on the source ability as the aim for later shots without a target, and
 * turns it into velocity and acceleration. With OnlyHitsTarget, the projectile gets a
 * TargetedComponent instead of collision flags, and the system counts its ticks down before it
 * decides between hit and miss.
 */
#include "sim/core/projectiles/LobbedShots.h"

#include "sim/core/combat/StatCalculator.h"
#include "sim/core/geometry/BoardUtil.h"
#include "sim/core/movement/MovementUtil.h"
#include "sim/core/projectiles/CollisionFlags.h"
#include "sim/core/projectiles/CollisionUtility.h"
#include "sim/core/projectiles/LobbedMovementCalculator.h"
#include "sim/core/projectiles/ProjectileBehaviorUtils.h"
#include "sim/core/projectiles/ProjectileConsumer.h"
#include "sim/core/runtime/SimObjects.h"
#include "sim/core/runtime/TallowSimTime.h"
#include "simcore/components/PositionComponent.proto.h"
#include "simcore/components/ProjectileComponent.proto.h"
#include "simcore/components/TargetsComponent.proto.h"
#include "simcore/components/VelocityComponent.proto.h"

namespace TallowSimCoreLib {

namespace Game {

namespace {

// Assumes that a moving target keeps its present speed along the lane for the whole flight. For
// example, a Vx of 50 at 120 percent over 20 ticks shifts X by 1200. Without a MovingComponent,
// the target is taken to stand still.
Position PredictPosition(const GameEntity& target, int32_t ticks) {
    Position position = Position::FromComponent(target.Get<PositionComponent>());
    const auto* velocity = target.Find<VelocityComponent>();
    if (velocity != nullptr && target.Has<MovingComponent>())
        position.X += ticks * MathUtil::MultiplyByIntPercent(
                                  velocity->Vx(), StatCalculator::Calculate(target, MOVEMENT_SPEED_RAW_STAT));
    return position;
}

// Returns the point at which the ability aimed last, or the middle of the lane if it has never aimed.
Position GetLandingWithoutTarget(const TargetsComponent& aim, Position start) {
    const Position last = {aim.LastTargetX(), aim.LastTargetY(), aim.LastTargetZ()};
    return last != Position::Origin ? last
                                    : Position{BoardUtil::Breadth / 2, BoardUtil::FloorHeight, start.Z};
}

}  // namespace

void LobberProjectileBehaviorBuilder::AddBehavior(GameContext& context, GameEntity& projectile,
                                                  const ProjectileBehaviorContext& behaviorContext) {
    const auto& action = behaviorContext.ActionType.LobberProjectile();
    const int32_t ticks = TallowSimTime::ConvertMsToTicks(action.FlightTimeInMs());
    const Position start = Position::FromComponent(projectile.Get<PositionComponent>());
    const GameEntity* target = context.SimObjects.FindSimObject(behaviorContext.TargetId);
    auto& aim = behaviorContext.SourceAbilityEntity.Get<TargetsComponent>();
    const Position landing =
        target != nullptr ? PredictPosition(*target, ticks) : GetLandingWithoutTarget(aim, start);
    // Stored for the fallback too: if the first shot has no target, the middle of the lane becomes
    // the aim that later shots without a target reuse.
    aim.SetLastTargetX(landing.X);
    aim.SetLastTargetY(landing.Y);
    aim.SetLastTargetZ(landing.Z);

    // The height of the action is measured from the start of the flight, not from the floor.
    const auto [velocity, acceleration] = LobbedMovementCalculator::CalculateVelocityAndAcceleration(
        start, landing, ticks, start.Y + action.MaxHeightInCentiGrids() * BoardUtil::WorldUnitsPerCentiTile);
    ProjectileBehaviorUtils::StartFlying(context, projectile, {velocity.X, velocity.Y, velocity.Z});
    projectile.Add<AccelerationComponent>().SetAy(acceleration.Y);

    const int32_t flags = CollisionUtility::GetCollisionFlags(behaviorContext.TargetType);
    if (!action.OnlyHitsTarget())
        return CollisionUtility::AddCollisionFlags(projectile, flags | CollisionFlags::Inclines);

    auto& targeted = projectile.Add<TargetedComponent>();
    targeted.SetTimeInTicksRemaining(ticks);
    targeted.SetCollisionFlags(flags);
    auto& targets = *projectile.Get<TargetsComponent>().MutableTargets();
    targets.Add(behaviorContext.TargetId);
    // Moves the new target to the front, because the system reads targets[0]: A, B and the new C
    // become C, A, B.
    std::rotate(targets.begin(), targets.end() - 1, targets.end());
}

}  // namespace Game

void Systems::TargetedProjectileSystem::Update(GameEntity& projectile) {
    auto& targeted = projectile.Get<TargetedComponent>();
    targeted.SetTimeInTicksRemaining(targeted.TimeInTicksRemaining() - 1);
    // Lands when the count drops below 0, not at 0. A flight of 20 ticks thus ends in the 21st
    // update, in step with the arc, which ends one tick late.
    if (targeted.TimeInTicksRemaining() >= 0) return;

    const auto& targets = projectile.Get<TargetsComponent>().Targets();
    GameEntity* target = targets.empty() ? nullptr : context.SimObjects.FindSimObject(targets[0]);
    if (target != nullptr && ProjectileConsumer::TryConsumeProjectile(context, *target, projectile)) return;

    projectile.Set<DeadComponent>();
    // The projectile acts if there is no target or no hitbox to test, or if its path meets the box
    // of the target. Otherwise it dies without acting, which is a miss.
    projectile.Set<DoActionComponent>(target == nullptr || !target->Has<HitboxComponent>() ||
                                      MovementUtil::CreateUnitMovementBox(*target).Inersects(
                                          MovementUtil::CreateMovementLineClampedToFloor(projectile)));
}

}  // namespace TallowSimCoreLib
