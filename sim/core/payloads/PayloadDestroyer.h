#pragma once

#include "sim/core/battle/SimSystem.h"

namespace TallowSimCoreLib {

namespace Game::PayloadDestroyer {

// Lets go of everything that counts on the payload. It must be destroyed then.
void CleanupPayload(GameContext& context, GameEntity& payload);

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
