#pragma once

#include "sim/core/runtime/SimSystem.h"

namespace TallowSimCoreLib {

namespace Game::PayloadDestroyer {

// Releases what other entities hold for the payload, such as reserved cells. Destroy the payload afterwards.
void CleanupPayload(GameContext& context, GameEntity& payload);

// If the payload is an orbiting projectile, removes it from the list of the unit that it orbits.
// CleanupPayload does this as well.
void ReleaseOrbitingParentBody(GameContext& context, const GameEntity& payload);

// A payload or an ability can hold a projectile that a unit has caught (see ProjectileConsumer.h). Releases
// this projectile, and destroys it if nothing else holds it.
void CleanupProjectileConsumer(GameContext& context, GameEntity& consumer);

}  // namespace Game::PayloadDestroyer

namespace Systems {

// Destroys all payloads except projectiles, at the end of each tick and when an input promotes a unit.
class PayloadCleanupSystem final : public UpdatableSimSystem {
  public:
    explicit PayloadCleanupSystem(GameContext& context)
        : UpdatableSimSystem(context, AllOf<PayloadComponent>().NoneOf<ProjectileComponent>()) {}

    void Update(GameEntity& payload) override;
};

}  // namespace Systems

}  // namespace TallowSimCoreLib
