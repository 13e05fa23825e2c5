#pragma once

#include "sim/core/runtime/SimSystem.h"

class PayloadAction;

namespace TallowSimCoreLib {

// Payload actions that move units to a certain position.

namespace Game {

// A throw in an arc along the unit's lane. A unit that occupies cells flies a whole number of tiles, and
// flies on until it finds free cells.
namespace BounceResolver {
void Resolve(GameContext& context, const PayloadAction& action, GameEntity& payload, GameEntity& target);
}

// A flat movement along the unit's lane or across the lanes. It can end on occupied cells.
namespace ShiftPositionResolver {
void Resolve(GameContext& context, const PayloadAction& action, GameEntity& payload, GameEntity& target);
}

// An instant move to a position next to a random unit of a certain kind.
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
