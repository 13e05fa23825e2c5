#pragma once

#include "sim/core/abilities/AbilityEvaluator.h"
#include "sim/core/abilities/UnitStateEvaluator.h"
#include "sim/core/runtime/GameMatcher.h"
#include "sim/core/runtime/SimSystem.h"

// What units do in this tick. Each is asked by one of these systems, before anything moves.
namespace TallowSimCoreLib::Systems {

// Lets a unit run the abilities that it can. Once the battle is decided, units go on with what they did last.
class BehaviorSystem : public UpdatableSimSystem {
  public:
    void Update() override;
    void Update(GameEntity& unit) override;

  protected:
    BehaviorSystem(GameContext& context, const Matcher& units,
                   UnitStateEvaluator::PrimaryAbilityPrioritizer prioritizer)
        : UpdatableSimSystem(context, units), _prioritizer(prioritizer) {}

  private:
    UnitStateEvaluator::PrimaryAbilityPrioritizer _prioritizer;
};

class ActiveUnitBehaviorSystem final : public BehaviorSystem {
  public:
    explicit ActiveUnitBehaviorSystem(GameContext& context)
        : BehaviorSystem(context, GameMatcher::ActiveUnit, AbilityEvaluator::FindTriggerablePrimaryAbility) {}
};

class RandomAbilityUnitBehaviorSystem final : public BehaviorSystem {
  public:
    explicit RandomAbilityUnitBehaviorSystem(GameContext& context)
        : BehaviorSystem(context, GameMatcher::ActiveRandomAbilityUnit,
                         AbilityEvaluator::FindRandomTriggerablePrimaryAbility) {}
};

// For units that were told which ability to run next. They do so even when the battle is decided.
class ForceAbilityUnitBehaviorSystem final : public BehaviorSystem {
  public:
    explicit ForceAbilityUnitBehaviorSystem(GameContext& context);
    void Update() override { UpdatableSimSystem::Update(); }
};

// Stunned units and the like stop in the middle of what they do, and resume it afterwards.
class InactiveUnitBehaviorSystem final : public UpdatableSimSystem {
  public:
    explicit InactiveUnitBehaviorSystem(GameContext& context)
        : UpdatableSimSystem(context, GameMatcher::InactiveUnit) {}

    void Update(GameEntity& unit) override;
};

// Gives units the abilities of another of their behaviors, once they have finished their attack.
class ChangeUnitBehaviorSystem final : public UpdatableSimSystem {
  public:
    explicit ChangeUnitBehaviorSystem(GameContext& context)
        : UpdatableSimSystem(context, AllOf<WillChangeBehaviorComponent>().NoneOf<AttackingComponent>()) {}

    void Update(GameEntity& unit) override;
};

}  // namespace TallowSimCoreLib::Systems
