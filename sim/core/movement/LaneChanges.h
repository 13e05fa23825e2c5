#pragma once

#include "sim/core/runtime/SimSystem.h"
#include "simcore/components/Movement.proto.h"

class PayloadAction;

namespace TallowSimCoreLib {

// Units that move across the lanes. They count as in their old lane until they arrive, and cannot be made to
// change again for a while.

namespace Game {

namespace MoveToLaneStarter {
// With its pusher and its pushee. The speed is in world units per tick; at 0 it arrives in the first step.
void StartMovingToTargetZ(GameContext& context, GameEntity& unit, int32_t destinationZ, int32_t speed);
}  // namespace MoveToLaneStarter

namespace MoveToRandomLaneResolver {
void Resolve(GameContext& context, const PayloadAction& action, GameEntity& payload, GameEntity& target);
}

// Moves whoever made the payload.
namespace MoveSelfToTargetLaneResolver {
void Resolve(GameContext& context, const PayloadAction& action, GameEntity& payload, GameEntity& target);
}

namespace PullTowardLaneResolver {
void Resolve(GameContext& context, const PayloadAction& action, GameEntity& payload, GameEntity& target);
}

namespace PushAwayFromLaneResolver {
void Resolve(GameContext& context, const PayloadAction& action, GameEntity& payload, GameEntity& target);
}

}  // namespace Game

namespace Systems {

class MoveToAdjacentLaneSystem final : public UpdatableSimSystem {
  public:
    explicit MoveToAdjacentLaneSystem(GameContext& context)
        : UpdatableSimSystem(context, AllOf<MoveToAdjacentLaneMovementComponent>()) {}

    void Update(GameEntity& unit) override;
};

using MoveToAdjacentLaneCooldownSystem = CountdownSystem<MoveToAdjacentLaneCooldownComponent>;

}  // namespace Systems

}  // namespace TallowSimCoreLib
