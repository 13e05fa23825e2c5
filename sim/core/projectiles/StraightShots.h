#pragma once

#include "sim/core/projectiles/ProjectileFactory.h"
#include "sim/core/runtime/SimSystem.h"

namespace TallowSimCoreLib {

namespace Game {

// Makes a projectile fly straight along the lane, or at a fixed angle to it.
namespace LinearProjectileBehaviorBuilder {
void AddBehavior(GameContext& context, GameEntity& projectile,
                 const ProjectileBehaviorContext& behaviorContext);
}

// Makes a projectile fly towards the position that its target has at the moment of firing. The projectile
// does not steer.
namespace TargetedProjectileBehaviorBuilder {
void AddBehavior(GameContext& context, GameEntity& projectile,
                 const ProjectileBehaviorContext& behaviorContext);
}

}  // namespace Game

namespace Systems {

// Ends projectiles that have flown their maximum distance. Runs before all movement, so a projectile ends
// where it was after the last tick, even if that is beyond its range.
class MaxTravelDistanceSystem final : public UpdatableSimSystem {
  public:
    explicit MaxTravelDistanceSystem(GameContext& context)
        : UpdatableSimSystem(context, AllOf<MaxTravelDistanceComponent>()) {}

    void Update(GameEntity& projectile) override;
};

}  // namespace Systems

}  // namespace TallowSimCoreLib
