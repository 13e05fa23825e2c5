#include "sim/core/abilities/AbilityLifecycleUtil.h"

#include "combat/schemas/shared/AbilityDefinition.proto.h"
#include "combat/schemas/shared/AbilityEffectDefinition.proto.h"
#include "sim/core/abilities/UnitAbilities.h"
#include "sim/core/combat/StatLifecycleUtility.h"
#include "sim/core/messaging/AbilityEvents.h"
#include "sim/core/messaging/MessagingSystem.h"
#include "sim/core/payloads/PayloadDestroyer.h"
#include "sim/core/runtime/TallowSimTime.h"
#include "sim/core/targeting/RangeUtil.h"
#include "simcore/components/ActionCooldownComponent.proto.h"
#include "simcore/components/ActionCycleComponent.proto.h"
#include "simcore/components/ModifierDuration.proto.h"
#include "simcore/components/States.proto.h"
#include "simcore/components/UnitComponent.proto.h"

namespace TallowSimCoreLib::Game {

namespace {

void SendStoppedMessage(GameContext& context, const GameEntity& ability) {
    const auto& component = ability.Get<AbilityComponent>();
    context.Output.Dispatch(AttackCycleStoppedEventArgs{
        .InstanceId = component.SourceId(),
        .AbilityId = component.AbilityId(),
        .IsPrimary = ability.Has<PrimaryAbiltyComponent>(),
        .PlayAnimationWhileStunned = ability.AbilityDefinition->PlayAnimationWhileStunned()});
}

void ResetCooldown(GameContext& context, GameEntity& ability) {
    const int32_t timeInMs = RangeUtil::ChooseInRange(context.Rng, EffectContext(*ability.UnitEntity),
                                                      ability.AbilityDefinition->Cooldown().CooldownInMs());
    if (timeInMs > 0) AbilityLifecycleUtil::AddCooldown(ability, timeInMs);
}

void UpdateUnitState(GameEntity& ability) {
    for (auto [entry, each] : UnitAbilities(*ability.UnitEntity)) {
        if (&each != &ability) continue;
        if (entry.DurationType() == ATTACK_CYCLE_DURATION)
            entry.SetRemainingDuration(entry.RemainingDuration() - 1);
        if (entry.BehaviorType() == PRIMARY_ABILITY_TYPE) ability.UnitEntity->Set<AttackingComponent>(false);
    }
}

}  // namespace

void AbilityLifecycleUtil::SetAbilityToAttacking(GameEntity& ability) {
    ability.Set<PausedAbilityComponent>(false);
    ability.Set<AttackingComponent>();
}

void AbilityLifecycleUtil::StartAbility(GameEntity& ability) {
    ability.Set<AbilityStartedComponent>();
    ability.UnitEntity->Get<LastActionComponent>().SetActionId(ability.Id());
}

void AbilityLifecycleUtil::StopAbility(GameContext& context, GameEntity& ability) {
    RemoveEnemyImmunityIfApplicable(context, ability);
    if (ability.Has<AttackingComponent>()) SendStoppedMessage(context, ability);
    ability.Set<AttackingComponent>(false);
    ability.RemoveIfPresent<ActionCycleComponent>();
    ability.RemoveIfPresent<AbilityTimelineTrackerComponent>();
    // If an action is still due, it needs the projectile that the ability holds. In that case, ActionSystem
    // releases the projectile after the action.
    if (!ability.Has<GenerateActionsComponent>())
        PayloadDestroyer::CleanupProjectileConsumer(context, ability);
}

void AbilityLifecycleUtil::StopAllAbilitiesForUnit(GameContext& context, GameEntity& unit) {
    for (auto [entry, ability] : UnitAbilities(unit))
        if (!entry.CanActivateOnInactiveUnit()) StopAbility(context, ability);
}

void AbilityLifecycleUtil::PauseAllAbilitiesForUnit(GameEntity& unit) {
    for (auto [entry, ability] : UnitAbilities(unit))
        if (!entry.CanActivateOnInactiveUnit())
            ability.Set<PausedAbilityComponent>(ability.Has<AttackingComponent>());
}

void AbilityLifecycleUtil::ConsumeCharge(GameContext& context, GameEntity& ability) {
    auto* charges = ability.Find<AbilityChargesComponent>();
    if (charges == nullptr) return;
    charges->SetChargesRemaining(charges->ChargesRemaining() - 1);
    const auto& component = ability.Get<AbilityComponent>();
    context.Output.Dispatch(AbilityChargeConsumedEventArgs{.InstanceId = component.SourceId(),
                                                           .AbilityId = component.AbilityId(),
                                                           .ChargesRemaining = charges->ChargesRemaining()});
}

void AbilityLifecycleUtil::AddCooldown(GameEntity& ability, int32_t timeInMs) {
    auto& cooldown = ability.Replace<ActionCooldownComponent>();
    cooldown.SetTicksRemaining(TallowSimTime::ConvertMsToTicks(timeInMs));
    cooldown.SetTotalTimeInMs(timeInMs);
}

void AbilityLifecycleUtil::UpdateStateAfterActionsComplete(GameContext& context, GameEntity& ability) {
    ResetCooldown(context, ability);
    UpdateUnitState(ability);
}

void AbilityLifecycleUtil::AddEnemyImmunityIfApplicable(GameContext& context, const GameEntity& ability) {
    if (ability.AbilityDefinition->IsImmuneToEnemiesWhileActive())
        StatLifecycleUtility::AddPermanentModifier(context, *ability.UnitEntity, ENEMY_IMMUNITY_STAT, 1);
}

void AbilityLifecycleUtil::RemoveEnemyImmunityIfApplicable(GameContext& context, const GameEntity& ability) {
    if (ability.AbilityDefinition->IsImmuneToEnemiesWhileActive() &&
        ability.Has<AbilityTimelineTrackerComponent>())
        StatLifecycleUtility::RemovePermanentModifier(context, *ability.UnitEntity, ENEMY_IMMUNITY_STAT);
}

void AbilityLifecycleUtil::StopAllProtectingAbilities(GameContext& context) {
    for (GameEntity& ability : context.GetGroup(AllOf<AbilityComponent, AbilityTimelineTrackerComponent>()))
        if (ability.AbilityDefinition->IsImmuneToEnemiesWhileActive()) StopAbility(context, ability);
}

}  // namespace TallowSimCoreLib::Game
