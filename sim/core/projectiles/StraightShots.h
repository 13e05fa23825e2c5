#pragma once

#include "sim/core/projectiles/ProjectileFactory.h"
#include "sim/core/runtime/SimSystem.h"

namespace TallowSimCoreLib {

namespace Game {

// Flies along the lane, or at a fixed angle to it.
namespace LinearProjectileBehaviorBuilder {
void AddBehavior(GameContext& context, GameEntity& projectile,
                 const ProjectileBehaviorContext& behaviorContext);
}

// Flies to where its target is now, and does not steer.
namespace TargetedProjectileBehaviorBuilder {
void AddBehavior(GameContext& context, GameEntity& projectile,
                 const ProjectileBehaviorContext& behaviorContext);
}

}  // namespace Game

namespace Systems {

// Goes before all movement: a shot ends where the last tick has left it, even beyond its range.
class MaxTravelDistanceSystem final : public UpdatableSimSystem {
  public:
    explicit MaxTravelDistanceSystem(GameContext& context)
        : UpdatableSimSystem(context, AllOf<MaxTravelDistanceComponent>()) {}

    void Update(GameEntity& projectile) override;
};

}  // namespace Systems

}  // namespace TallowSimCoreLib
