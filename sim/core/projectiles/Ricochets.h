#pragma once

#include "sim/core/projectiles/ProjectileFactory.h"
#include "sim/core/runtime/SimSystem.h"

namespace TallowSimCoreLib {

namespace Game {

// Makes a projectile start along the lane, and bounce off every unit and board edge that it hits.
namespace RicochetProjectileBehaviorBuilder {
void AddBehavior(GameContext& context, GameEntity& projectile,
                 const ProjectileBehaviorContext& behaviorContext);
}

}  // namespace Game

namespace Systems {

// Handles the collisions of ricochet projectiles. Removes their CollidingComponent, so that
// ProjectileActionSystem does not handle them again.
class RicochetSystem final : public UpdatableSimSystem {
  public:
    explicit RicochetSystem(GameContext& context)
        : UpdatableSimSystem(context, AllOf<ProjectileComponent, RicochetComponent, CollidingComponent>()) {}

    void Update(GameEntity& projectile) override;
};

}  // namespace Systems

}  // namespace TallowSimCoreLib
