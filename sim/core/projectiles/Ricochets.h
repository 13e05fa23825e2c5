#pragma once

#include "sim/core/projectiles/ProjectileFactory.h"
#include "sim/core/runtime/SimSystem.h"

namespace TallowSimCoreLib {

namespace Game {

// Starts along the lane, and zigzags on from every unit and every edge of the board that it meets.
namespace RicochetProjectileBehaviorBuilder {
void AddBehavior(GameContext& context, GameEntity& projectile,
                 const ProjectileBehaviorContext& behaviorContext);
}

}  // namespace Game

namespace Systems {

// Takes the collisions of these projectiles before ProjectileActionSystem sees them.
class RicochetSystem final : public UpdatableSimSystem {
  public:
    explicit RicochetSystem(GameContext& context)
        : UpdatableSimSystem(context, AllOf<ProjectileComponent, RicochetComponent, CollidingComponent>()) {}

    void Update(GameEntity& projectile) override;
};

}  // namespace Systems

}  // namespace TallowSimCoreLib
