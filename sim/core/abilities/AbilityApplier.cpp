#include "sim/core/abilities/AbilityApplier.h"

#include <algorithm>
#include <stdexcept>

#include "sim/core/abilities/AbilityDatabase.h"
#include "sim/core/abilities/AbilityDestroyer.h"
#include "sim/core/abilities/AbilityEntryFactory.h"
#include "sim/core/abilities/AbilityLifecycleUtil.h"
#include "sim/core/abilities/TimelineExtensions.h"
#include "sim/core/abilities/UnitAbilities.h"
#include "sim/core/messaging/AbilityEvents.h"
#include "sim/core/messaging/MessagingSystem.h"
#include "sim/core/payloads/PayloadFactory.h"
#include "sim/core/payloads/PayloadPredictedTargetResolver.h"
#include "sim/core/runtime/SimObjects.h"
#include "sim/core/targeting/TargetSetter.h"
#include "sim/core/values/GlobalGameParameters.h"
#include "sim/database/NamedIdExtensions.h"
#include "sim/database/UnitBehaviors.h"
#include "simcore/components/AbilityUsesCooldownComponent.proto.h"
#include "simcore/components/ActionCooldownComponent.proto.h"
#include "simcore/components/TargetsComponent.proto.h"
#include "simcore/components/UnitComponent.proto.h"

namespace TallowSimCoreLib::Game {

namespace {

bool ShouldUsePromotedPlantFoodAbility(const GameEntity& unit) {
    const auto& abilities = UnitBehaviors::Get(*unit.Definition, 0).Abilities();
    return unit.Has<PromotedComponent>() &&
           std::any_of(abilities.begin(), abilities.end(), [](const UnitAbilityDefinition& ability) {
               return ability.Type() == PROMOTED_PLANT_FOOD_ABILITY_TYPE;
           });
}

void ApplyAbilities(GameContext& context, GameEntity& unit, AbilityType type, int32_t behaviorId) {
    const EffectContext effectContext(unit);
    for (const UnitAbilityDefinition& ability : UnitBehaviors::Get(*unit.Definition, behaviorId).Abilities())
        if (ability.Type() == type && ability.MinimumTownLevel() <= context.Parameters.CurrentTownLevel)
            AbilityApplier::AddAbility(context, unit,
                                       AbilityEntryFactory::CreateFrom(effectContext, ability));
}

// Carries out all timelines of the ability at the same time, whatever its constraints say.
void ActivateAbility(GameContext& context, GameEntity& unit, const AbilityDefinition& definition) {
    for (const AbilityTimelineGroupDefinition& group : definition.TimelineGroups()) {
        for (const AbilityTimelineDefinition& timeline : group.Timelines()) {
            GameEntity& payload = PayloadFactory::CreatePayload(context, unit, definition, timeline);
            auto& targets = *payload.Get<TargetsComponent>().MutableTargets();
            TargetSetter::SetTargets(context, targets, unit,
                                     TimelineExtensions::GetTargetingDefinition(timeline, definition));
            PayloadPredictedTargetResolver::ResolvePredictedTargets(context, payload, targets);
            payload.Set<DoActionComponent>();
        }
    }
}

void MakeWayForAbility(GameContext& context, GameEntity& unit, AbilityApplicationType applicationType) {
    const UnitAbilities abilities(unit);
    for (int i = abilities.Count() - 1; i >= 0; --i) {
        GameEntity& ability = abilities[i].Ability;
        if (!ability.Has<PrimaryAbiltyComponent>()) continue;
        if (applicationType == OVERRIDE_PRIMARY_ABILITY) ability.Set<EnabledAbilityComponent>(false);
        if (applicationType == REPLACE_PRIMARY_ABILITY) AbilityDestroyer::DestroyAbility(context, unit, i);
    }
}

void AddInitialCooldown(GameContext& context, GameEntity& ability) {
    const CooldownDefinition& cooldown = ability.AbilityDefinition->Cooldown();
    const int32_t timeInMs =
        EffectContext(*ability.UnitEntity).Calculate(cooldown.ScalableInitialCooldownInMs());
    if (timeInMs > 0) {
        AbilityLifecycleUtil::AddCooldown(ability, timeInMs);
        if (cooldown.BroadcastInitialCooldownTimer()) {
            const int32_t ticks = ability.Get<ActionCooldownComponent>().TicksRemaining();
            ability.Add<BroadcastCooldownComponent>().SetTotalTicks(ticks);
            context.Output.Dispatch(ActionCooldownUpdatedEventArgs{
                .InstanceId = ability.UnitEntity->Id(), .TicksRemaining = ticks, .TicksTotal = ticks});
        }
    }
    if (cooldown.InitialCooldownInAbilityUses() > 0)
        ability.Add<AbilityUsesCooldownComponent>().SetUsesRemaining(cooldown.InitialCooldownInAbilityUses());
}

void AddCharges(GameEntity& ability) {
    const TriggerDefinition& trigger = ability.AbilityDefinition->TriggerData();
    if (!trigger.HasCharges()) return;
    const int32_t charges = EffectContext(*ability.UnitEntity).Calculate(trigger.NumCharges());
    auto& component = ability.Add<AbilityChargesComponent>();
    component.SetChargesRemaining(charges);
    component.SetTotalCharges(charges);
}

GameEntity& CreateAbilityEntity(GameContext& context, GameEntity& unit, const AbilityDefinition& definition,
                                AbilityBehaviorType behaviorType) {
    const TriggerType trigger = definition.TriggerData().Trigger();
    GameEntity& ability = context.SimObjects.CreateSimObject();
    auto& component = ability.Add<AbilityComponent>();
    component.SetSourceId(unit.Id());
    component.SetAbilityId(definition.Id());
    ability.AbilityDefinition = &definition;
    ability.UnitEntity = &unit;
    ability.Add<TargetsComponent>();
    ability.Set<IdleComponent>();
    ability.Set<ActiveAbilityComponent>(trigger == ON_ACTION);
    ability.Set<EnabledAbilityComponent>();
    ability.Set<PrimaryAbiltyComponent>(behaviorType == PRIMARY_ABILITY_TYPE);
    AddInitialCooldown(context, ability);
    AddCharges(ability);
    if (trigger == ON_DEATH) unit.Set<TriggersOnDeathComponent>();
    return ability;
}

}  // namespace

void AbilityApplier::ApplyDefaultAbilities(GameContext& context, GameEntity& unit, int32_t behaviorId) {
    ApplyAbilities(context, unit, DEFAULT_ABILITY_TYPE, behaviorId);
}

void AbilityApplier::ApplyPromotionAbilities(GameContext& context, GameEntity& unit) {
    ApplyAbilities(context, unit, PROMOTION_ABILITY_TYPE, unit.Get<UnitComponent>().BehaviorId());
}

void AbilityApplier::ApplyPlantFoodAbilities(GameContext& context, GameEntity& unit) {
    ApplyAbilities(
        context, unit,
        ShouldUsePromotedPlantFoodAbility(unit) ? PROMOTED_PLANT_FOOD_ABILITY_TYPE : PLANT_FOOD_ABILITY_TYPE,
        unit.Get<UnitComponent>().BehaviorId());
}

void AbilityApplier::AddAbility(GameContext& context, GameEntity& unit, const AbilityEntry& entry) {
    const AbilityDefinition* definition = context.AbilityDatabase.FindAbility(entry.AbilityId());
    if (definition == nullptr)
        throw std::runtime_error("Missing definition of ability " + std::to_string(entry.AbilityId()) +
                                 " of unit " + NamedIdExtensions::ToNamedIdString(*unit.Definition));
    if (definition->TriggerData().Trigger() == ON_ACTIVATE)
        return ActivateAbility(context, unit, *definition);

    MakeWayForAbility(context, unit, entry.ApplicationType());
    GameEntity& ability = CreateAbilityEntity(context, unit, *definition, entry.BehaviorType());
    AbilityEntry& added = *unit.Get<AbilitiesComponent>().MutableAbilities()->Add();
    added = entry;
    added.SetEntityId(ability.Id());
    unit.AbilityEntities.push_back(&ability);
}

}  // namespace TallowSimCoreLib::Game
