#pragma once

#include "sim/core/runtime/SimSystem.h"

namespace TallowSimCoreLib {

namespace Game::PayloadDestroyer {

// Releases what other entities hold for the payload, such as reserved cells. Destroy the payload afterwards.
void CleanupPayload(GameContext& context, GameEntity& payload);

// If the payload is an orbiting projectile, removes it from the list of the unit that it orbits.
// CleanupPayload does this as well.
void ReleaseOrbitingParentBody(GameContext& context, const GameEntity& payload);

// Makes a payload or an ability let go of the consumed projectile that it holds. When the last holder lets
// go, the projectile is destroyed.
void CleanupProjectileConsumer(GameContext& context, GameEntity& consumer);

}  // namespace Game::PayloadDestroyer

namespace Systems {

// Destroys all payloads at the end of the tick, even those that were not resolved. Only projectiles, which
// are payloads too, last longer.
class PayloadCleanupSystem final : public UpdatableSimSystem {
  public:
    explicit PayloadCleanupSystem(GameContext& context)
        : UpdatableSimSystem(context, AllOf<PayloadComponent>().NoneOf<ProjectileComponent>()) {}

    void Update(GameEntity& payload) override;
};

}  // namespace Systems

}  // namespace TallowSimCoreLib
