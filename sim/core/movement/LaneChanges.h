#pragma once

#include "sim/core/runtime/SimSystem.h"
#include "simcore/components/Movement.proto.h"

class PayloadAction;

namespace TallowSimCoreLib {

// Payload actions that move units across the lanes. SpatialPartitions keeps a unit in its old lane until the
// unit arrives. After the start of a lane change, these actions cannot move the unit again for a while.

namespace Game {

namespace MoveToLaneStarter {
// Starts to move the unit to another lane, together with its pusher and its pushee. `speed` is in world units
// per tick. A speed of 0 means no limit: the unit arrives in one step.
void StartMovingToTargetZ(GameContext& context, GameEntity& unit, int32_t destinationZ, int32_t speed);
}  // namespace MoveToLaneStarter

namespace MoveToRandomLaneResolver {
void Resolve(GameContext& context, const PayloadAction& action, GameEntity& payload, GameEntity& target);
}

// Moves the payload's source to the lane of the target.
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
