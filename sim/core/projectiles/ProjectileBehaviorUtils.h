#pragma once

#include "sim/core/projectiles/ProjectileFactory.h"

// Functions that several kinds of projectiles share. The structs and the Setup functions are only for
// projectiles that fly straight: linear and targeted ones.
namespace TallowSimCoreLib::Game {

struct ProjectilePositionArgs {
    DirectionType Orientation;
    bool OrientTowardsTarget;
    Position SpawnOffset;
    const ScalableRange* RandomHorizontalOffset;  // centigrids; null: no offset
    const ScalableRange* RandomVerticalOffset;    // centigrids; changes what the player sees, not what is hit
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

// Returns how many targets a projectile may pass through. Draws a random number only if `additional` is above
// 0.
int32_t RollPassThroughs(GameContext& context, int32_t certain, int32_t additional,
                         int32_t percentChanceForAdditional);

// Returns the direction in which the source faces. If orientTowardsTarget is true, returns the direction from
// the source to the target instead.
DirectionType GetOrientation(const GameEntity& source, const GameEntity* target, bool orientTowardsTarget);

void SetupProjectilePosition(GameContext& context, GameEntity& projectile,
                             const ProjectileBehaviorContext& behaviorContext,
                             const ProjectilePositionArgs& args);
void SetupProjectileBehavior(GameContext& context, GameEntity& projectile,
                             const ProjectileBehaviorContext& behaviorContext,
                             const ProjectileBehaviorArgs& args);

}  // namespace ProjectileBehaviorUtils

}  // namespace TallowSimCoreLib::Game
