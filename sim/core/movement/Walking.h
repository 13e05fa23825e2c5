#pragma once

#include "sim/core/runtime/SimSystem.h"
#include "simcore/components/CantReachGoalComponent.proto.h"

class PayloadAction;

namespace TallowSimCoreLib {

// Payload actions that change how a unit walks.

namespace Game {

// The action does nothing if the payload already faces in the new direction, whatever the direction of the
// target.
namespace ChangeMovementDirectionResolver {
void Resolve(GameContext& context, const PayloadAction& action, GameEntity& payload, GameEntity& target);
}

namespace ChangeMovementSpeedResolver {
void Resolve(GameContext& context, const PayloadAction& action, GameEntity& payload, GameEntity& target);
}

// The target cannot reach the house for a time. A short time does not replace a longer one.
namespace PreventReachingGoalResolver {
void Resolve(GameContext& context, const PayloadAction& action, GameEntity& payload, GameEntity& target);
}

}  // namespace Game

namespace Systems {

// Keeps the pushee in front of its walking pusher, unless a forced movement moves the pushee.
class PushUnitSystem final : public UpdatableSimSystem {
  public:
    explicit PushUnitSystem(GameContext& context)
        : UpdatableSimSystem(context, AllOf<SimObjectComponent, PositionComponent, VelocityComponent,
                                            MovingComponent, PusherComponent>()
                                          .NoneOf<DisabledMovementComponent>()) {}

    void Update(GameEntity& pusher) override;
};

using CantReachGoalExpireSystem = CountdownSystem<CantReachGoalComponent>;

class BlockZombiesThatCantReachGoalSystem final : public UpdatableSimSystem {
  public:
    explicit BlockZombiesThatCantReachGoalSystem(GameContext& context)
        : UpdatableSimSystem(context, AllOf<CantReachGoalComponent>()) {}

    void Update(GameEntity& zombie) override;
};

}  // namespace Systems

}  // namespace TallowSimCoreLib
