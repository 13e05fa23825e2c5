#pragma once

#include "sim/core/runtime/SimSystem.h"

class PayloadAction;

namespace TallowSimCoreLib {

// Payload actions that throw, shift or teleport units.

namespace Game {

// Throws the target in an arc along its lane. A unit that occupies cells flies a whole number of tiles, and
// then on until it finds free cells or leaves the board.
namespace BounceResolver {
void Resolve(GameContext& context, const PayloadAction& action, GameEntity& payload, GameEntity& target);
}

// Shifts the target along its lane or across the lanes, without an arc. The target can end up on occupied
// cells.
namespace ShiftPositionResolver {
void Resolve(GameContext& context, const PayloadAction& action, GameEntity& payload, GameEntity& target);
}

// Moves the target at once to a position next to a random unit of a certain kind.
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
