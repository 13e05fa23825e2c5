#pragma once

#include "sim/core/runtime/SimSystem.h"

class PayloadAction;

namespace TallowSimCoreLib {

// Units that are sent to a certain place.

namespace Game {

// In an arc along the lane. A unit that occupies cells flies whole tiles, and on until it finds free ones.
namespace BounceResolver {
void Resolve(GameContext& context, const PayloadAction& action, GameEntity& payload, GameEntity& target);
}

// Flat, along the lane or across, onto whatever is there.
namespace ShiftPositionResolver {
void Resolve(GameContext& context, const PayloadAction& action, GameEntity& payload, GameEntity& target);
}

// At once, beside a unit of a certain kind.
namespace TeleportToUnitResolver {
void Resolve(GameContext& context, const PayloadAction& action, GameEntity& payload, GameEntity& target);
}

}  // namespace Game

namespace Systems {

class BounceSystem final : public UpdatableSimSystem {
  public:
    explicit BounceSystem(GameContext& context)
        : UpdatableSimSystem(context, AllOf<BounceMovementComponent>()) {}

    void Update(GameEntity& unit) override;
};

}  // namespace Systems

}  // namespace TallowSimCoreLib
