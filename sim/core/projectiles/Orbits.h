#pragma once

#include "sim/core/projectiles/ProjectileFactory.h"
#include "sim/core/runtime/Shapes.h"
#include "sim/core/runtime/SimSystem.h"

class OrbiterComponent;

namespace TallowSimCoreLib {

namespace Game {

// Circles its source for as long as that lives, and may hit the same units again in each revolution.
namespace OrbitingProjectileBehaviorBuilder {
void AddBehavior(GameContext& context, GameEntity& projectile,
                 const ProjectileBehaviorContext& behaviorContext);
}

// For an orbiter that hits all within its radius: whether the spoke to it swept the middle of the box in this
// tick.
namespace ProjectileRadiusCollisionStrategy {
bool IsProjectileCollidingWith(const OrbiterComponent& orbiter, const Box& box);
}

}  // namespace Game

namespace Systems {

// Goes after all movement of units.
class OrbitingSystem final : public UpdatableSimSystem {
  public:
    explicit OrbitingSystem(GameContext& context)
        : UpdatableSimSystem(context, AllOf<OrbiterComponent, PositionComponent>()) {}

    void Update(GameEntity& projectile) override;
};

}  // namespace Systems

}  // namespace TallowSimCoreLib
