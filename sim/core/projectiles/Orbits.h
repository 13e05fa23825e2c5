#pragma once

#include "sim/core/projectiles/ProjectileFactory.h"
#include "sim/core/runtime/Shapes.h"
#include "sim/core/runtime/SimSystem.h"

class OrbiterComponent;

namespace TallowSimCoreLib {

namespace Game {

// Makes a projectile circle its source, at most as long as the source lives. The projectile can hit the same
// units again in each revolution.
namespace OrbitingProjectileBehaviorBuilder {
void AddBehavior(GameContext& context, GameEntity& projectile,
                 const ProjectileBehaviorContext& behaviorContext);
}

// Decides what an orbiter with HitTargetsInRadius hits: everything between itself and the centre of its
// orbit. A box is hit in the tick in which the line from the centre to the orbiter passes over the middle
// line of the box, which runs along the lane.
namespace ProjectileRadiusCollisionStrategy {
bool IsProjectileCollidingWith(const OrbiterComponent& orbiter, const Box& box);
}

}  // namespace Game

namespace Systems {

// Moves projectiles that orbit a unit. Runs after units have walked or have been moved by force, because the
// orbit moves along with the unit.
class OrbitingSystem final : public UpdatableSimSystem {
  public:
    explicit OrbitingSystem(GameContext& context)
        : UpdatableSimSystem(context, AllOf<OrbiterComponent, PositionComponent>()) {}

    void Update(GameEntity& projectile) override;
};

}  // namespace Systems

}  // namespace TallowSimCoreLib
