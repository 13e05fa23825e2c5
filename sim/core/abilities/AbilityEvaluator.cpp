#include "sim/core/abilities/AbilityEvaluator.h"

#include <algorithm>

#include "combat/schemas/shared/AbilityEffectDefinition.proto.h"
#include "sim/core/abilities/AbilityLifecycleUtil.h"
#include "sim/core/abilities/UnitAbilities.h"
#include "sim/core/payloads/ConstraintEvaluator.h"
#include "sim/core/payloads/EffectContext.h"
#include "sim/core/payloads/SharedProcChanceConstraintEvaluator.h"
#include "sim/core/runtime/GameMatcher.h"
#include "sim/core/runtime/MtRandom.h"
#include "simcore/components/AbilityUsesCooldownComponent.proto.h"

namespace TallowSimCoreLib::Game {

namespace {

bool HasChargesLeft(const GameEntity& ability) {
    const auto* charges = ability.Find<AbilityChargesComponent>();
    return charges == nullptr || charges->ChargesRemaining() > 0;
}

// True if no cooldown keeps the ability from firing. AllAbilityCooldownComponent is ignored for abilities
// that react to a death.
bool HasCooledDown(const GameEntity& ability, TriggerType trigger) {
    return (trigger == ON_DEATH || !ability.UnitEntity->Has<AllAbilityCooldownComponent>()) &&
           !ability.Has<ActionCooldownComponent>() && !ability.Has<AbilityUsesCooldownComponent>();
}

bool CanTrigger(GameContext& context, GameEntity& ability, const TriggerContext& trigger) {
    if (!HasChargesLeft(ability) || !HasCooledDown(ability, trigger.TriggerType)) return false;
    return ConstraintEvaluator::AllMet(ability.AbilityDefinition->TriggerData().TriggerConstraints(),
                                       ConstraintPlace::Trigger,
                                       {.Context = context,
                                        .Self = EffectContext(*ability.UnitEntity),
                                        .Ability = &ability,
                                        .Trigger = trigger});
}

bool IsActiveAndEnabled(const GameEntity& ability) {
    return ability.Has<EnabledAbilityComponent>() && ability.Has<ActiveAbilityComponent>();
}

bool CanTriggerSecondary(GameContext& context, const AbilityEntry& entry, GameEntity& ability) {
    return entry.BehaviorType() == SECONDARY_ABILITY_TYPE && IsActiveAndEnabled(ability) &&
           (ability.Has<ActionCycleComponent>() || CanTrigger(context, ability, {}));
}

// Finds the abilities of a unit for which canTrigger returns true, in the order in which they fire. If
// several of them have the constraint SharedTriggerProcChance, only one of these may fire: ConstraintsAreMet
// is false for the others.
class EvaluatedAbilities : public SharedProcChanceConstraintEvaluator {
  public:
    template <class Test>
    EvaluatedAbilities(GameContext& context, GameEntity& unit, Test canTrigger)
        : SharedProcChanceConstraintEvaluator(ConstraintPlace::Trigger) {
        const bool isInactive = GameMatcher::InactiveUnit.Matches(unit.Components());
        const UnitAbilities abilities(unit);
        for (int i = 0; i < abilities.Count(); ++i) {
            const auto& [entry, ability] = abilities[i];
            if ((!isInactive || entry.CanActivateOnInactiveUnit()) && canTrigger(context, entry, ability))
                Add(i, true, ability.AbilityDefinition->TriggerData().TriggerConstraints(),
                    EffectContext(unit));
        }
        if (begin() != end()) EvaluateSharedProcChanceConstraints(context.Rng);
    }
};

}  // namespace

bool AbilityEvaluator::CanTriggerPrimary(GameContext& context, const AbilityEntry& entry,
                                         GameEntity& ability) {
    return entry.BehaviorType() == PRIMARY_ABILITY_TYPE && IsActiveAndEnabled(ability) &&
           CanTrigger(context, ability, {});
}

GameEntity* AbilityEvaluator::FindTriggerablePrimaryAbility(GameContext& context, GameEntity& unit) {
    const std::optional<int> index = EvaluatedAbilities(context, unit, CanTriggerPrimary).LowestMetIndex();
    return index ? unit.AbilityEntities[*index] : nullptr;
}

GameEntity* AbilityEvaluator::FindRandomTriggerablePrimaryAbility(GameContext& context, GameEntity& unit) {
    const UnitAbilities abilities(unit);
    const EvaluatedAbilities evaluated(context, unit, CanTriggerPrimary);
    const auto weightOf = [&](const EvaluatedConstraints& each) {
        return each.ConstraintsAreMet ? abilities[each.Index].Entry.Weight() : 0;
    };

    int32_t totalWeight = 0;
    for (const EvaluatedConstraints& each : evaluated)
        totalWeight += weightOf(each);
    // Draws a random number even if no ability may fire, because replays depend on the order of these
    // numbers.
    int32_t roll = context.Rng.Next(totalWeight);
    for (const EvaluatedConstraints& each : evaluated) {
        roll -= weightOf(each);
        if (roll < 0) return &abilities[each.Index].Ability;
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

void AbilityEvaluator::SetSecondaryAbilitiesToAttacking(GameContext& context, GameEntity& unit) {
    // Returns early for speed, because this runs for every unit in every tick, and few units have secondary
    // abilities.
    if (!std::ranges::count(unit.Get<AbilitiesComponent>().Abilities(), SECONDARY_ABILITY_TYPE,
                            &AbilityEntry::BehaviorType))
        return;

    for (const EvaluatedConstraints& each : EvaluatedAbilities(context, unit, CanTriggerSecondary))
        if (each.ConstraintsAreMet)
            AbilityLifecycleUtil::SetAbilityToAttacking(*unit.AbilityEntities[each.Index]);
}

std::vector<GameEntity*> AbilityEvaluator::FindTriggerableReactionaryAbilities(
    GameContext& context, GameEntity& unit, const TriggerContext& triggerContext) {
    const auto canTrigger = [&](GameContext&, const AbilityEntry&, GameEntity& ability) {
        return ability.AbilityDefinition->TriggerData().Trigger() == triggerContext.TriggerType &&
               CanTrigger(context, ability, triggerContext);
    };
    std::vector<GameEntity*> found;
    for (const EvaluatedConstraints& each : EvaluatedAbilities(context, unit, canTrigger))
        if (each.ConstraintsAreMet) found.push_back(unit.AbilityEntities[each.Index]);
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
