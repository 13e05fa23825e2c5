/*
 * Sets up projectiles that keep one direction, and ends those with a limited range. Both builders
 * find the orientation, place the projectile, and then set its speed, pass-through numbers and
 * maximum distance. They differ in the angle: the linear builder takes it from the action, the
 * targeted one computes it from the position of the target. MaxTravelDistanceSystem later compares
 * the distance from the start with the limit in MaxTravelDistanceComponent.
 */
#include "sim/core/projectiles/StraightShots.h"

#include "sim/core/geometry/BoardUtil.h"
#include "sim/core/movement/SpeedUtil.h"
#include "sim/core/projectiles/CollisionFlags.h"
#include "sim/core/projectiles/CollisionUtility.h"
#include "sim/core/projectiles/ProjectileBehaviorUtils.h"
#include "sim/core/projectiles/ProjectileConsumer.h"
#include "sim/core/runtime/FixedPoint.h"
#include "sim/core/runtime/SimObjects.h"
#include "simcore/components/PositionComponent.proto.h"
#include "simcore/components/ProjectileComponent.proto.h"

namespace TallowSimCoreLib {

namespace Game {

void LinearProjectileBehaviorBuilder::AddBehavior(GameContext& context, GameEntity& projectile,
                                                  const ProjectileBehaviorContext& behaviorContext) {
    const auto& action = behaviorContext.ActionType.LinearProjectile();
    const DirectionType orientation = ProjectileBehaviorUtils::GetOrientation(
        behaviorContext.Source, context.SimObjects.FindSimObject(behaviorContext.TargetId),
        action.OrientTowardsTarget());
    // A missing random offset is passed as null, because reading an unset protobuf message field
    // gives a default message that looks like a real one.
    ProjectileBehaviorUtils::SetupProjectilePosition(
        context, projectile, behaviorContext,
        {.Orientation = orientation,
         .OrientTowardsTarget = action.OrientTowardsTarget(),
         .SpawnOffset = BoardUtil::ConvertToBoardPosition(action.SpawnOffsetInCentigrids()),
         .RandomHorizontalOffset = action.HasHorizontalOffset() ? &action.HorizontalOffset() : nullptr,
         .RandomVerticalOffset = action.HasVerticalOffset() ? &action.VerticalOffset() : nullptr});
    ProjectileBehaviorUtils::SetupProjectileBehavior(
        context, projectile, behaviorContext,
        {.Speed = SpeedUtil::GetAngledSpeed(action.SpeedInCentigridsPerSec(), orientation,
                                            action.AngleInDegrees()),
         .PassThroughTargets = action.PassThroughTargets(),
         .PercentChanceForAdditionalPassThroughTargets =
             action.PercentChanceForAdditionalPassThroughTargets(),
         .AdditionalPassThroughTargets = action.AdditionalPassThroughTargets(),
         .MaxTravelDistanceInCentigrids = action.MaxTravelDistanceXInCentigrids()});
    CollisionUtility::AddCollisionFlags(projectile, CollisionFlags::Inclines);
    // Runs last, when the new projectile already has its position, speed and flags.
    if (action.UseConsumedProjectile())
        ConsumeProjectileUtil::ConsumeProjectile(context, behaviorContext.SourceAbilityEntity, projectile);
}

void TargetedProjectileBehaviorBuilder::AddBehavior(GameContext& context, GameEntity& projectile,
                                                    const ProjectileBehaviorContext& behaviorContext) {
    const auto& action = behaviorContext.ActionType.TargetedProjectile();
    const GameEntity* target = context.SimObjects.FindSimObject(behaviorContext.TargetId);
    const DirectionType orientation =
        ProjectileBehaviorUtils::GetOrientation(behaviorContext.Source, target, action.OrientTowardsTarget());
    ProjectileBehaviorUtils::SetupProjectilePosition(
        context, projectile, behaviorContext,
        {.Orientation = orientation,
         .OrientTowardsTarget = action.OrientTowardsTarget(),
         .SpawnOffset = {},
         .RandomHorizontalOffset =
             action.HasRandomHorizontalOffset() ? &action.RandomHorizontalOffset() : nullptr,
         .RandomVerticalOffset =
             action.HasRandomVerticalOffset() ? &action.RandomVerticalOffset() : nullptr});

    // Stays 0 if there is no target, so the shot is not turned away from its orientation.
    FixedPoint angle = 0;
    if (target != nullptr) {
        // Read only after SetupProjectilePosition, so that the shot is aimed from the place where
        // it starts.
        const auto& from = projectile.Get<PositionComponent>();
        const auto& to = target->Get<PositionComponent>();
        // The angle is in radians and lies in the X-Z plane, so a difference in height has no
        // effect. A target 20000 further along both X and Z gives a quarter of pi; one further
        // along X at the same Z gives 0.
        angle = Atan2(to.Z() - from.Z(), to.X() - from.X());
    }
    ProjectileBehaviorUtils::SetupProjectileBehavior(
        context, projectile, behaviorContext,
        {.Speed = SpeedUtil::GetAngledSpeedFromRadians(action.SpeedInCentigridsPerSec(), orientation, angle),
         .PassThroughTargets = action.PassThroughTargets(),
         .PercentChanceForAdditionalPassThroughTargets =
             action.PercentChanceForAdditionalPassThroughTargets(),
         .AdditionalPassThroughTargets = action.AdditionalPassThroughTargets(),
         .MaxTravelDistanceInCentigrids = action.MaxTravelDistanceInCentigrids()});
}

}  // namespace Game

void Systems::MaxTravelDistanceSystem::Update(GameEntity& projectile) {
    const auto& limit = projectile.Get<MaxTravelDistanceComponent>();
    const auto& position = projectile.Get<PositionComponent>();
    // Compares squares, which saves a root, and ignores height. With DistanceSquared 900000000, a
    // flight of 18000 in X and 24000 in Z gives 324000000 + 576000000. This is not less, so
    // reaching the limit exactly ends the flight.
    if (MathUtil::Square(position.X() - limit.StartX()) + MathUtil::Square(position.Z() - limit.StartZ()) <
        limit.DistanceSquared())
        return;
    // Keeps the movement that follows in the same tick from carrying the projectile further.
    projectile.Set<MovingComponent>(false);
    projectile.Set<DeadComponent>();
    // The system selects projectiles by this component, so removing it keeps a dead one from being
    // handled again.
    projectile.Remove<MaxTravelDistanceComponent>();
}

}  // namespace TallowSimCoreLib
