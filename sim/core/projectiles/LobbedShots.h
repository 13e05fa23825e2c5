#pragma once

#include "sim/core/projectiles/ProjectileFactory.h"
#include "sim/core/runtime/SimSystem.h"

namespace TallowSimCoreLib {

namespace Game {

// Makes a projectile fly in an arc to the point where its target will be at the moment of landing.
namespace LobberProjectileBehaviorBuilder {
void AddBehavior(GameContext& context, GameEntity& projectile,
                 const ProjectileBehaviorContext& behaviorContext);
}

}  // namespace Game

namespace Systems {

// Lands the lobbed projectiles that can hit only their target (OnlyHitsTarget). Such a projectile misses if
// its target is not at the place where the projectile lands.
class TargetedProjectileSystem final : public UpdatableSimSystem {
  public:
    explicit TargetedProjectileSystem(GameContext& context)
        : UpdatableSimSystem(context, AllOf<TargetedComponent, ProjectileComponent>()) {}

    void Update(GameEntity& projectile) override;
};

}  // namespace Systems

}  // namespace TallowSimCoreLib
