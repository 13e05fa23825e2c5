#pragma once

#include "sim/core/projectiles/ProjectileFactory.h"
#include "sim/core/runtime/SimSystem.h"

namespace TallowSimCoreLib {

namespace Game {

// Flies in an arc to where its target is going to be.
namespace LobberProjectileBehaviorBuilder {
void AddBehavior(GameContext& context, GameEntity& projectile,
                 const ProjectileBehaviorContext& behaviorContext);
}

}  // namespace Game

namespace Systems {

// Lands the lobs that can hit nobody but their target. One that has left the spot is missed.
class TargetedProjectileSystem final : public UpdatableSimSystem {
  public:
    explicit TargetedProjectileSystem(GameContext& context)
        : UpdatableSimSystem(context, AllOf<TargetedComponent, ProjectileComponent>()) {}

    void Update(GameEntity& projectile) override;
};

}  // namespace Systems

}  // namespace TallowSimCoreLib
