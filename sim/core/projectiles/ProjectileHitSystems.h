#pragma once

#include "sim/core/runtime/SimSystem.h"

namespace TallowSimCoreLib::Systems {

// Makes what a projectile touched its targets, the nearest first, until it has hit as many as it can or is
// caught.
class ProjectileActionSystem final : public UpdatableSimSystem {
  public:
    explicit ProjectileActionSystem(GameContext& context)
        : UpdatableSimSystem(context, AllOf<ProjectileComponent, CollidingComponent>()) {}

    void Update(GameEntity& projectile) override;
};

// Goes after the projectile has done its work.
class ResolveProjectileDeathSystem final : public UpdatableSimSystem {
  public:
    explicit ResolveProjectileDeathSystem(GameContext& context)
        : UpdatableSimSystem(context, AllOf<DeadComponent, SimObjectComponent, ProjectileComponent>()) {}

    void Update(GameEntity& projectile) override;
};

}  // namespace TallowSimCoreLib::Systems
