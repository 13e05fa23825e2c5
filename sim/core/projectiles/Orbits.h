#pragma once

#include "sim/core/projectiles/ProjectileFactory.h"
#include "sim/core/runtime/Shapes.h"
#include "sim/core/runtime/SimSystem.h"

class OrbiterComponent;

namespace TallowSimCoreLib {

namespace Game {

// Makes a projectile circle its source as long as the source lives. It can hit the same units again in each
// revolution.
namespace OrbitingProjectileBehaviorBuilder {
void AddBehavior(GameContext& context, GameEntity& projectile,
                 const ProjectileBehaviorContext& behaviorContext);
}

// Decides what an orbiter with HitTargetsInRadius hits. Such an orbiter hits everything between itself and
// the centre of its orbit: a box is hit if the line from the centre to the orbiter has swept over its middle
// in this tick.
namespace ProjectileRadiusCollisionStrategy {
bool IsProjectileCollidingWith(const OrbiterComponent& orbiter, const Box& box);
}

}  // namespace Game

namespace Systems {

// Moves projectiles that orbit a unit. Runs after all systems that move units, because the orbit moves along
// with the unit.
class OrbitingSystem final : public UpdatableSimSystem {
  public:
    explicit OrbitingSystem(GameContext& context)
        : UpdatableSimSystem(context, AllOf<OrbiterComponent, PositionComponent>()) {}

    void Update(GameEntity& projectile) override;
};

}  // namespace Systems

}  // namespace TallowSimCoreLib
