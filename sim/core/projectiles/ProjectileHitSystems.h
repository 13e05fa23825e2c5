#pragma once

#include "sim/core/runtime/SimSystem.h"

namespace TallowSimCoreLib::Systems {

// Turns the objects that a projectile has touched into its targets, the nearest first. Stops when the
// projectile has hit as many as it can, or when an ability consumes it.
class ProjectileActionSystem final : public UpdatableSimSystem {
  public:
    explicit ProjectileActionSystem(GameContext& context)
        : UpdatableSimSystem(context, AllOf<ProjectileComponent, CollidingComponent>()) {}

    void Update(GameEntity& projectile) override;
};

// Destroys dead projectiles, after the actions of their last hits have been resolved.
class ResolveProjectileDeathSystem final : public UpdatableSimSystem {
  public:
    explicit ResolveProjectileDeathSystem(GameContext& context)
        : UpdatableSimSystem(context, AllOf<DeadComponent, SimObjectComponent, ProjectileComponent>()) {}

    void Update(GameEntity& projectile) override;
};

}  // namespace TallowSimCoreLib::Systems
