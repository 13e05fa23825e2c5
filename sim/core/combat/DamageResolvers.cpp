#include "sim/core/combat/DamageResolvers.h"

#include "combat/schemas/shared/AbilityEffectDefinition.proto.h"
#include "sim/core/abilities/AbilityResolver.h"
#include "sim/core/bonuses/BonusController.h"
#include "sim/core/combat/ArmorExtensions.h"
#include "sim/core/combat/ArmorThresholdChecker.h"
#include "sim/core/combat/DamageCalculator.h"
#include "sim/core/combat/IndirectDamage.h"
#include "sim/core/combat/KilledExtensions.h"
#include "sim/core/combat/StatExtensions.h"
#include "sim/core/messaging/CombatEvents.h"
#include "sim/core/messaging/MessagingSystem.h"
#include "sim/core/payloads/PayloadFactory.h"
#include "sim/core/values/StatValue.h"
#include "simcore/components/ArmorComponent.proto.h"
#include "simcore/components/PayloadComponent.proto.h"
#include "simcore/components/PositionComponent.proto.h"
#include "simcore/components/UnitComponent.proto.h"

namespace TallowSimCoreLib::Game {

namespace {

using Triggers = std::initializer_list<TriggerType>;

void TriggerAbilities(GameContext& context, GameEntity& target, const GameEntity& payload,
                      Triggers triggers) {
    for (TriggerType trigger : triggers)
        AbilityResolver::TriggerReactionaryAbilities(
            context, target,
            {.TriggerType = trigger,
             .AttackerId = payload.Get<PayloadComponent>().SourceId(),
             .SourcePayload = &payload});
}

void Kill(const PayloadAction& action, const GameEntity& payload, GameEntity& target) {
    target.Set<DeadComponent>();
    target.Set<RemovedComponent>(action.Damage().RemoveTargetIfKilled());
    target.Set<NoCascadePointsComponent>(payload.Has<NoCascadePointsComponent>());
    KilledExtensions::AddKiller(target, payload);
}

void DamageHealth(GameContext& context, const PayloadAction& action, const GameEntity& payload,
                  GameEntity& target, const CalculatedDamage& damage, Triggers triggers) {
    const int32_t health = StatExtensions::GetCurrentStatValue(target, HEALTH_STAT);
    const int32_t newHealth = std::max(health - damage.HealthDamage, 0);
    BonusController::HandleDamageDealtToUnit(context, payload, target, health - newHealth);
    StatExtensions::SetCurrentStatValue(target, HEALTH_STAT, newHealth);
    if (newHealth == 0) Kill(action, payload, target);

    TriggerAbilities(context, target, payload, triggers);
    DamageReflector::ReflectDamage(context, target, payload.Get<PayloadComponent>().SourceId(),
                                   health - newHealth);
    context.Output.Dispatch(UnitDamagedEventArgs{.SourceId = payload.Get<PayloadComponent>().SourceId(),
                                                 .PayloadId = payload.Id(),
                                                 .TargetId = target.Id(),
                                                 .DamageAmount = health - newHealth,
                                                 .AbsoluteHealth = newHealth,
                                                 .RawDamageAmount = damage.BaseDamage.Value,
                                                 .DamageTypeMatchup = damage.BaseDamage.Matchup});
}

// Takes the damage from the target's armor. Returns the value of the first stack after the damage, even if
// that stack was removed.
StatValue TakeArmor(GameEntity& target, int32_t damage) {
    const ArmorStack& first = target.Get<ArmorComponent>().Stacks()[0];
    const StatValue topStack = {first.CurrentArmor() - std::min(first.CurrentArmor(), damage),
                                first.TotalArmor()};
    do {  // an empty stack is removed even if the damage is 0
        ArmorStack& stack = (*target.Get<ArmorComponent>().MutableStacks())[0];
        const int32_t taken = std::min(stack.CurrentArmor(), std::max(damage, 0));
        stack.SetCurrentArmor(stack.CurrentArmor() - taken);
        if (stack.CurrentArmor() <= 0) ArmorExtensions::RemoveFirstStack(target);
        damage -= taken;
    } while (damage > 0 && target.Has<ArmorComponent>());
    return topStack;
}

// Deals the damage that gets through the armor, with a new payload. The target's health resistances reduce
// this damage twice: first in CalculateDamageWithArmor, and here again.
void DamageHealthBehindArmor(GameContext& context, const PayloadAction& action, const GameEntity& payload,
                             GameEntity& target, const CalculatedDamage& damage) {
    GameEntity& overflow =
        PayloadFactory::CreatePayloadEntity(context, payload, payload.Get<PayloadComponent>().SourceId(),
                                            payload.Get<PositionComponent>(), payload);
    overflow.Set<NoCascadePointsComponent>(payload.Has<NoCascadePointsComponent>());
    const CalculatedDamage healthDamage = DamageCalculator::CalculateHealthDamage(
        target, payload, {damage.HealthDamage, damage.BaseDamage.Matchup});
    DamageHealth(context, action, overflow, target, healthDamage, {ON_TAKE_DAMAGE});
}

}  // namespace

void HealthDamageResolver::Resolve(GameContext& context, const PayloadAction& action, GameEntity& payload,
                                   GameEntity& target) {
    DamageHealth(context, action, payload, target,
                 DamageCalculator::CalculateHealthDamage(
                     target, payload, DamageCalculator::GetBaseDamage(context, target, payload, DAMAGE)),
                 {ON_TAKE_DAMAGE, ON_TAKE_ANY_DAMAGE});
}

void ArmorDamageResolver::Resolve(GameContext& context, const PayloadAction& action, GameEntity& payload,
                                  GameEntity& target) {
    const CalculatedDamage damage = DamageCalculator::CalculateDamage(context, target, payload);
    BonusController::HandleDamageDealtToUnit(context, payload, target, damage.ArmorDamage);
    const StatValue topStack = TakeArmor(target, damage.ArmorDamage);
    TriggerAbilities(context, target, payload, {ON_TAKE_ARMOR_DAMAGE});
    context.Output.Dispatch(
        ArmorDamagedEventArgs{.SourceId = payload.Get<PayloadComponent>().SourceId(),
                              .PayloadId = payload.Id(),
                              .TargetId = target.Id(),
                              .ArmorDamageAmount = damage.ArmorDamage,
                              .TopStack = topStack,
                              .CombinedArmor = ArmorExtensions::CalculateCombinedValue(target),
                              .RawDamageAmount = damage.BaseDamage.Value,
                              .DamageTypeMatchup = damage.BaseDamage.Matchup});
    if (damage.HealthDamage > 0) DamageHealthBehindArmor(context, action, payload, target, damage);
    TriggerAbilities(context, target, payload, {ON_TAKE_ANY_DAMAGE});
    ArmorThresholdChecker::CheckThreshold(context, target);
}

}  // namespace TallowSimCoreLib::Game
