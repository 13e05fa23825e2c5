#pragma once

#include "sim/core/runtime/SimSystem.h"
#include "simcore/components/States.proto.h"

namespace TallowSimCoreLib {

namespace Game::ActionCycleUtil {

// Ends the current timeline of the ability. After the last timeline of the group, stops the ability.
void StopActionCycle(GameContext& context, GameEntity& ability);

}  // namespace Game::ActionCycleUtil

// Systems that run abilities that have been chosen, for example by the systems in BehaviorSystems.h. An
// ability starts, acts as often as its timelines say, and cools down. Paused abilities make no progress.
namespace Systems {

// Starts the abilities that have been chosen. An ability with HasRandomDelayBeforeStarting has to wait for a
// random time first.
class StartActionSystem final : public UpdatableSimSystem {
  public:
    explicit StartActionSystem(GameContext& context)
        : UpdatableSimSystem(
              context,
              AllOf<AttackingComponent, EnabledAbilityComponent>()
                  .NoneOf<WaitingToStartComponent, AbilityStartedComponent, PausedAbilityComponent>()) {}

    void Update(GameEntity& ability) override;
};

class ActionCycleSystem final : public UpdatableSimSystem {
  public:
    explicit ActionCycleSystem(GameContext& context)
        : UpdatableSimSystem(context,
                             AllOf<AttackingComponent, EnabledAbilityComponent, AbilityStartedComponent>()
                                 .NoneOf<PausedAbilityComponent>()) {}

    void Update(GameEntity& ability) override;
};

class ActionWaitingToStartSystem final : public CountdownSystem<WaitingToStartComponent> {
  public:
    explicit ActionWaitingToStartSystem(GameContext& context)
        : CountdownSystem(context,
                          AllOf<AttackingComponent, EnabledAbilityComponent, WaitingToStartComponent>()
                              .NoneOf<PausedAbilityComponent>()) {}

  protected:
    void OnCounterComplete(GameEntity& ability) override;
};

// Turns the actions that are due into payloads and projectiles.
class ActionSystem final : public UpdatableSimSystem {
  public:
    explicit ActionSystem(GameContext& context)
        : UpdatableSimSystem(context, AllOf<AbilityComponent, GenerateActionsComponent>()) {}

    void Update(GameEntity& ability) override;
};

}  // namespace Systems

}  // namespace TallowSimCoreLib
