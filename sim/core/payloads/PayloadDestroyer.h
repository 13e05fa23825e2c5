#pragma once

#include "sim/core/runtime/SimSystem.h"

namespace TallowSimCoreLib {

namespace Game::PayloadDestroyer {

// Gives up what others keep for the payload, which must be destroyed then.
void CleanupPayload(GameContext& context, GameEntity& payload);

void ReleaseOrbitingParentBody(GameContext& context, const GameEntity& payload);  // one step of it

// Lets go of a consumed projectile, which is destroyed with the last payload or ability that holds it.
void CleanupProjectileConsumer(GameContext& context, GameEntity& consumer);

}  // namespace Game::PayloadDestroyer

namespace Systems {

// Payloads last for one tick, resolved or not. Those of projectiles go with them.
class PayloadCleanupSystem final : public UpdatableSimSystem {
  public:
    explicit PayloadCleanupSystem(GameContext& context)
        : UpdatableSimSystem(context, AllOf<PayloadComponent>().NoneOf<ProjectileComponent>()) {}

    void Update(GameEntity& payload) override;
};

}  // namespace Systems

}  // namespace TallowSimCoreLib
