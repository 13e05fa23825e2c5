#pragma once

#include "sim/core/runtime/SimSystem.h"
#include "simcore/components/CantReachGoalComponent.proto.h"

class PayloadAction;

namespace TallowSimCoreLib {

// What others can do to the way a unit walks.

namespace Game {

// Does nothing if the payload faces that way already, wherever the target does.
namespace ChangeMovementDirectionResolver {
void Resolve(GameContext& context, const PayloadAction& action, GameEntity& payload, GameEntity& target);
}

namespace ChangeMovementSpeedResolver {
void Resolve(GameContext& context, const PayloadAction& action, GameEntity& payload, GameEntity& target);
}

// Keeps the target from the house for a time. A short block does not shorten a longer one.
namespace PreventReachingGoalResolver {
void Resolve(GameContext& context, const PayloadAction& action, GameEntity& payload, GameEntity& target);
}

}  // namespace Game

namespace Systems {

// Keeps what a walking unit pushes in front of it, unless something else moves that.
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
