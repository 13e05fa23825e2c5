#include "sim/core/projectiles/ProjectileBehaviorUtils.h"

#include <algorithm>
#include <limits>

#include "sim/core/combat/StatLifecycleUtility.h"
#include "sim/core/geometry/BoardUtil.h"
#include "sim/core/projectiles/CollisionUtility.h"
#include "sim/core/runtime/MtRandom.h"
#include "sim/core/runtime/RandomUtil.h"
#include "simcore/components/OrientationComponent.proto.h"
#include "simcore/components/PositionComponent.proto.h"
#include "simcore/components/ProjectileComponent.proto.h"
#include "simcore/components/VelocityComponent.proto.h"

namespace TallowSimCoreLib::Game {

namespace {

// Returns a random offset that is at least Min and less than Max, or 0 if there is no range. Draws a random
// number even if Min and Max are equal. RangeUtil would include Max, and draw nothing if both are equal, so
// do not use it here.
int32_t GetRandomOffset(GameContext& context, const ScalableRange* range,
                        const EffectContext& effectContext) {
    if (range == nullptr) return 0;
    const int32_t min = effectContext.Calculate(range->Min());
    const int32_t max = effectContext.Calculate(range->Max());
    return context.Rng.Next(min, max) * BoardUtil::WorldUnitsPerCentiTile;
}

void SetPassThrough(GameContext& context, GameEntity& projectile, const EffectContext& effectContext,
                    const ProjectileBehaviorArgs& args) {
    const int32_t maxPassThroughs =
        ProjectileBehaviorUtils::RollPassThroughs(context, effectContext.Calculate(args.PassThroughTargets),
                                                  effectContext.Calculate(args.AdditionalPassThroughTargets),
                                                  args.PercentChanceForAdditionalPassThroughTargets);
    if (maxPassThroughs > 0) projectile.Add<PassThroughComponent>().SetMaxPassThroughs(maxPassThroughs);
}

void SetMaxTravelDistance(GameEntity& projectile, int32_t distanceInCentigrids) {
    if (distanceInCentigrids <= 0) return;
    const int64_t distance = int64_t{distanceInCentigrids} * BoardUtil::WorldUnitsPerCentiTile;
    const auto& position = projectile.Get<PositionComponent>();
    auto& limit = projectile.Add<MaxTravelDistanceComponent>();
    limit.SetDistanceSquared(
        static_cast<int32_t>(std::min<int64_t>(distance * distance, std::numeric_limits<int32_t>::max())));
    limit.SetStartX(position.X());
    limit.SetStartZ(position.Z());
}

}  // namespace

void ProjectileBehaviorUtils::StartFlying(GameContext& context, GameEntity& projectile, Speed speed) {
    speed.CopyTo(projectile.Add<VelocityComponent>());
    projectile.Set<MovingComponent>();
    StatLifecycleUtility::AddStat(context, projectile, MOVEMENT_SPEED_RAW_STAT,
                                  StatLifecycleUtility::DefaultSpeed);
}

int32_t ProjectileBehaviorUtils::RollPassThroughs(GameContext& context, int32_t certain, int32_t additional,
                                                  int32_t percentChanceForAdditional) {
    const bool isLucky =
        additional > 0 && RandomUtil::RollForPercentChance(context.Rng, percentChanceForAdditional);
    return isLucky ? certain + additional : certain;
}

DirectionType ProjectileBehaviorUtils::GetOrientation(const GameEntity& source, const GameEntity* target,
                                                      bool orientTowardsTarget) {
    if (target == nullptr || !orientTowardsTarget) return source.Get<OrientationComponent>().Value();
    return target->Get<PositionComponent>().X() < source.Get<PositionComponent>().X() ? DIRECTION_TYPE_LEFT
                                                                                      : DIRECTION_TYPE_RIGHT;
}

void ProjectileBehaviorUtils::SetupProjectilePosition(GameContext& context, GameEntity& projectile,
                                                      const ProjectileBehaviorContext& behaviorContext,
                                                      const ProjectilePositionArgs& args) {
    projectile.Get<OrientationComponent>().SetValue(args.Orientation);

    const EffectContext& effectContext = behaviorContext.EffectContext;
    const int32_t horizontal = GetRandomOffset(context, args.RandomHorizontalOffset, effectContext);
    const int32_t vertical = GetRandomOffset(context, args.RandomVerticalOffset, effectContext);
    auto& component = projectile.Get<PositionComponent>();
    Position position = Position::FromComponent(component) + args.SpawnOffset;
    position.X += horizontal;
    if (vertical != 0) projectile.Add<VerticalOffsetComponent>().SetOffset(vertical);

    // If the projectile flies backwards, mirrors the position: the projectile then starts behind its source,
    // at the same distance.
    const DirectionType sourceOrientation = behaviorContext.Source.Get<OrientationComponent>().Value();
    if (args.OrientTowardsTarget && args.Orientation != sourceOrientation)
        position.X = 2 * behaviorContext.SourcePosition.X - position.X;
    position.CopyTo(component);
}

void ProjectileBehaviorUtils::SetupProjectileBehavior(GameContext& context, GameEntity& projectile,
                                                      const ProjectileBehaviorContext& behaviorContext,
                                                      const ProjectileBehaviorArgs& args) {
    StartFlying(context, projectile, args.Speed);
    CollisionUtility::AddCollisionFlags(projectile,
                                        CollisionUtility::GetCollisionFlags(behaviorContext.TargetType));
    SetPassThrough(context, projectile, behaviorContext.EffectContext, args);
    SetMaxTravelDistance(projectile, args.MaxTravelDistanceInCentigrids);
}

}  // namespace TallowSimCoreLib::Game
