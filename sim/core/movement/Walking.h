#pragma once

#include "sim/core/runtime/SimSystem.h"
#include "simcore/components/CantReachGoalComponent.proto.h"

class PayloadAction;

namespace TallowSimCoreLib {

// Payload actions that change how a unit walks.

namespace Game {

// Turns the target to the direction that the action gives. Does nothing if the payload already faces that
// way, whichever way the target faces.
namespace ChangeMovementDirectionResolver {
void Resolve(GameContext& context, const PayloadAction& action, GameEntity& payload, GameEntity& target);
}

namespace ChangeMovementSpeedResolver {
void Resolve(GameContext& context, const PayloadAction& action, GameEntity& payload, GameEntity& target);
}

// Keeps the target from reaching the house for some time. If an earlier effect still does so for a longer
// time, the longer time counts.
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
