#pragma once

#include "sim/core/projectiles/ProjectileFactory.h"

// What shots that fly straight have in common, whether they go along the lane or at a target.
namespace TallowSimCoreLib::Game {

struct ProjectilePositionArgs {
    DirectionType Orientation;
    bool OrientTowardsTarget;
    Position SpawnOffset;
    const ScalableRange* RandomHorizontalOffset;  // centigrids; null for none
    const ScalableRange* RandomVerticalOffset;    // the same; only to be seen, collisions ignore it
};

struct ProjectileBehaviorArgs {
    Game::Speed Speed;
    const ScalableValue& PassThroughTargets;
    int32_t PercentChanceForAdditionalPassThroughTargets;
    const ScalableValue& AdditionalPassThroughTargets;
    int32_t MaxTravelDistanceInCentigrids;  // 0: no limit
};

namespace ProjectileBehaviorUtils {

void StartFlying(GameContext& context, GameEntity& projectile, Speed speed);

// How many targets it may pass through. Draws only if there could be additional ones.
int32_t RollPassThroughs(GameContext& context, int32_t certain, int32_t additional,
                         int32_t percentChanceForAdditional);

// Most projectiles fly where their source looks, even if the target is behind it.
DirectionType GetOrientation(const GameEntity& source, const GameEntity* target, bool orientTowardsTarget);

void SetupProjectilePosition(GameContext& context, GameEntity& projectile,
                             const ProjectileBehaviorContext& behaviorContext,
                             const ProjectilePositionArgs& args);
void SetupProjectileBehavior(GameContext& context, GameEntity& projectile,
                             const ProjectileBehaviorContext& behaviorContext,
                             const ProjectileBehaviorArgs& args);

}  // namespace ProjectileBehaviorUtils

}  // namespace TallowSimCoreLib::Game
