#include "sim/core/abilities/AbilityEvaluator.h"

#include <algorithm>

#include "sim/core/abilities/AbilityLifecycleUtil.h"
#include "sim/core/abilities/UnitAbilities.h"
#include "sim/core/payloads/EffectContext.h"
#include "sim/core/runtime/GameMatcher.h"
#include "sim/core/runtime/MtRandom.h"
#include "simcore/components/AbilityUsesCooldownComponent.pb.h"

namespace TallowSimCoreLib::Game {

namespace {

bool HasChargesLeft(const GameEntity& ability) {
    const auto* charges = ability.Find<AbilityChargesComponent>();
    return charges == nullptr || charges->ChargesRemaining() > 0;
}

// Not even a unit that may do nothing else lets a death go unanswered.
bool HasCooledDown(const GameEntity& ability, TriggerType trigger) {
    return (trigger == ON_DEATH || !ability.UnitEntity->Has<AllAbilityCooldownComponent>()) &&
           !ability.Has<ActionCooldownComponent>() && !ability.Has<AbilityUsesCooldownComponent>();
}

bool TriggerConstraintsAreMet(const GameEntity& ability) {
    return ability.AbilityDefinition->TriggerData().TriggerConstraints().empty();  // none can be met yet
}

bool CanTrigger(const GameEntity& ability, TriggerType trigger) {
    return HasChargesLeft(ability) && HasCooledDown(ability, trigger) && TriggerConstraintsAreMet(ability);
}

bool IsActiveAndEnabled(const GameEntity& ability) {
    return ability.Has<EnabledAbilityComponent>() && ability.Has<ActiveAbilityComponent>();
}

bool CanTriggerSecondary(const AbilityEntry& entry, const GameEntity& ability) {
    return entry.BehaviorType() == SECONDARY_ABILITY_TYPE && IsActiveAndEnabled(ability) &&
           (ability.Has<ActionCycleComponent>() || CanTrigger(ability, INVALID_TRIGGER));
}

// The places of those that pass, in the order in which they fire.
template <class Test>
std::vector<int> FindAbilities(const UnitAbilities& abilities, const GameEntity& unit, Test canTrigger) {
    const bool isInactive = GameMatcher::InactiveUnit.Matches(unit.Components());
    std::vector<int> places;
    for (int i = 0; i < abilities.Count(); ++i) {
        const auto& [entry, ability] = abilities[i];
        if ((!isInactive || entry.CanActivateOnInactiveUnit()) && canTrigger(entry, ability))
            places.push_back(i);
    }
    return places;
}

}  // namespace

bool AbilityEvaluator::CanTriggerPrimary(const AbilityEntry& entry, const GameEntity& ability) {
    return entry.BehaviorType() == PRIMARY_ABILITY_TYPE && IsActiveAndEnabled(ability) &&
           CanTrigger(ability, INVALID_TRIGGER);
}

GameEntity* AbilityEvaluator::FindTriggerablePrimaryAbility(GameContext&, GameEntity& unit) {
    const UnitAbilities abilities(unit);
    const std::vector<int> places = FindAbilities(abilities, unit, CanTriggerPrimary);
    return places.empty() ? nullptr : &abilities[*std::min_element(places.begin(), places.end())].Ability;
}

GameEntity* AbilityEvaluator::FindRandomTriggerablePrimaryAbility(GameContext& context, GameEntity& unit) {
    const UnitAbilities abilities(unit);
    const std::vector<int> places = FindAbilities(abilities, unit, CanTriggerPrimary);
    int32_t totalWeight = 0;
    for (int place : places)
        totalWeight += abilities[place].Entry.Weight();

    int32_t roll = context.Rng.Next(totalWeight);  // also if there is nothing to choose from
    for (int place : places) {
        roll -= abilities[place].Entry.Weight();
        if (roll < 0) return &abilities[place].Ability;
    }
    return nullptr;
}

GameEntity* AbilityEvaluator::FindAlreadyAttackingPrimary(GameEntity& unit) {
    if (!unit.Has<AttackingComponent>()) return nullptr;
    for (auto [entry, ability] : UnitAbilities(unit))
        if (entry.BehaviorType() == PRIMARY_ABILITY_TYPE && ability.Has<AttackingComponent>())
            return &ability;
    return nullptr;
}

void AbilityEvaluator::SetSecondaryAbilitiesToAttacking(GameContext&, GameEntity& unit) {
    const UnitAbilities abilities(unit);
    for (int place : FindAbilities(abilities, unit, CanTriggerSecondary))
        AbilityLifecycleUtil::SetAbilityToAttacking(abilities[place].Ability);
}

std::vector<GameEntity*> AbilityEvaluator::FindTriggerableReactionaryAbilities(
    GameContext&, GameEntity& unit, const TriggerContext& triggerContext) {
    const UnitAbilities abilities(unit);
    const auto canTrigger = [&](const AbilityEntry&, const GameEntity& ability) {
        return ability.AbilityDefinition->TriggerData().Trigger() == triggerContext.TriggerType &&
               CanTrigger(ability, triggerContext.TriggerType);
    };
    std::vector<GameEntity*> found;
    for (int place : FindAbilities(abilities, unit, canTrigger))
        found.push_back(&abilities[place].Ability);
    return found;
}

void AbilityEvaluator::SetPrimaryAbilityToAttacking(GameEntity& ability) {
    AbilityLifecycleUtil::SetAbilityToAttacking(ability);
    for (auto [entry, each] : UnitAbilities(*ability.UnitEntity)) {
        auto* cooldown = each.Find<AbilityUsesCooldownComponent>();
        if (cooldown == nullptr) continue;
        cooldown->SetUsesRemaining(cooldown->UsesRemaining() - 1);
        if (cooldown->UsesRemaining() == 0) each.Remove<AbilityUsesCooldownComponent>();
    }

    const int32_t uses = EffectContext(*ability.UnitEntity)
                             .Calculate(ability.AbilityDefinition->Cooldown().CooldownInAbilityUses());
    if (uses != 0) ability.Add<AbilityUsesCooldownComponent>().SetUsesRemaining(uses);
}

void AbilityEvaluator::SetPrimaryAbilityToNotAttacking(GameContext& context, GameEntity& ability) {
    AbilityLifecycleUtil::StopAbility(context, ability);
    ability.RemoveIfPresent<WaitingToStartComponent>();
}

}  // namespace TallowSimCoreLib::Game
