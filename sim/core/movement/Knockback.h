#pragma once

#include "sim/core/runtime/SimSystem.h"

class PayloadAction;

namespace TallowSimCoreLib {

// Payload actions that move units along their lane on the ground: away from the house, or towards the unit
// that pulls them. A pusher and its pushee move together.

namespace Game {

namespace KnockbackResolver {
void Resolve(GameContext& context, const PayloadAction& action, GameEntity& payload, GameEntity& target);
}

namespace PullTowardSelfResolver {
void Resolve(GameContext& context, const PayloadAction& action, GameEntity& payload, GameEntity& target);
}

}  // namespace Game

namespace Systems {

class KnockbackSystem final : public UpdatableSimSystem {
  public:
    explicit KnockbackSystem(GameContext& context)
        : UpdatableSimSystem(context, AllOf<KnockbackMovementComponent>()) {}

    void Update(GameEntity& unit) override;
};

class PullTowardLocationSystem final : public UpdatableSimSystem {
  public:
    explicit PullTowardLocationSystem(GameContext& context)
        : UpdatableSimSystem(context, AllOf<PulledTowardLocationMovementComponent>()) {}

    void Update(GameEntity& unit) override;
};

}  // namespace Systems

}  // namespace TallowSimCoreLib
