#pragma once

#include "sim/core/abilities/AbilityEvaluator.h"
#include "sim/core/abilities/UnitStateEvaluator.h"
#include "sim/core/runtime/GameMatcher.h"
#include "sim/core/runtime/SimSystem.h"

// These systems decide what units do in this tick. They run before anything moves.
namespace TallowSimCoreLib::Systems {

// Starts the abilities that a unit may use. Does nothing once the battle is decided, so units then only
// finish what they have started (for exceptions, see the other systems below).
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

// Starts the abilities that units are forced to run next, even when the battle is decided.
class ForceAbilityUnitBehaviorSystem final : public BehaviorSystem {
  public:
    explicit ForceAbilityUnitBehaviorSystem(GameContext& context);
    void Update() override { UpdatableSimSystem::Update(); }
};

// Pauses the abilities of units that cannot act, such as stunned units, until the units can act again.
class InactiveUnitBehaviorSystem final : public UpdatableSimSystem {
  public:
    explicit InactiveUnitBehaviorSystem(GameContext& context)
        : UpdatableSimSystem(context, GameMatcher::InactiveUnit) {}

    void Update(GameEntity& unit) override;
};

// Switches units to another of their behaviors, as soon as they have finished their attack. The switch
// replaces all abilities of the unit.
class ChangeUnitBehaviorSystem final : public UpdatableSimSystem {
  public:
    explicit ChangeUnitBehaviorSystem(GameContext& context)
        : UpdatableSimSystem(context, AllOf<WillChangeBehaviorComponent>().NoneOf<AttackingComponent>()) {}

    void Update(GameEntity& unit) override;
};

}  // namespace TallowSimCoreLib::Systems
