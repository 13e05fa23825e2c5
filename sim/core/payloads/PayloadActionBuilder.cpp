#include "sim/core/payloads/PayloadActionBuilder.h"

#include "combat/schemas/shared/AbilityEffectDefinition.pb.h"
#include "sim/core/combat/StatCalculator.h"
#include "sim/core/payloads/PayloadExtensions.h"
#include "sim/core/runtime/MathUtil.h"
#include "simcore/components/AbilityTagsComponent.pb.h"

namespace TallowSimCoreLib::Game {

namespace {

// One effect on its way into a payload.
struct NewEffect {
    GameContext& Context;
    const GameEntity& Source;
    GameEntity& Payload;
    const Game::EffectContext& EffectContext;
    const AbilityEffectWrapper& Wrapper;
    const AbilityEffect& Effect;

    PayloadAction& AddAction() const {
        PayloadAction& action = *Payload.Get<PayloadComponent>().MutableActions()->Add();
        action.SetHasProcChancePerTarget(Wrapper.RollProcChancePerTarget());
        if (Wrapper.RollProcChancePerTarget())
            action.SetProcChance(EffectContext.Calculate(Wrapper.ProcChance()));
        return action;
    }

    int32_t Value(PayloadValueType type) const {
        return PayloadExtensions::GetValue(Payload.Get<PayloadComponent>(), type);
    }
    void SetValue(PayloadValueType type, int32_t value) const {
        PayloadExtensions::SetValue(Payload.Get<PayloadComponent>(), type, value);
    }
};

// A payload passes on what it carries itself.
int32_t CalculateFromSource(const GameEntity& source, PayloadValueType type, StatType stat) {
    const auto* payload = source.Find<PayloadComponent>();
    return payload != nullptr ? PayloadExtensions::GetValue(*payload, type)
                              : StatCalculator::Calculate(source, stat);
}

void AddAttack(const NewEffect& to) {
    const auto& attack = to.Effect.Attack();
    to.AddAction().MutableDamage()->SetRemoveTargetIfKilled(attack.RemoveTargetIfKilled());
    to.SetValue(DAMAGE, CalculateFromSource(to.Source, DAMAGE, DAMAGE_STAT));
    to.SetValue(BONUS_ARMOR_DAMAGE,
                CalculateFromSource(to.Source, BONUS_ARMOR_DAMAGE, BONUS_ARMOR_DAMAGE_STAT));
    to.Payload.Set<NoCascadePointsComponent>(attack.NoCascadePointsIfKill());
}

void AddHeal(const NewEffect& to) {
    to.AddAction().MutableHeal();
    to.SetValue(HEALING, to.EffectContext.Calculate(to.Effect.Heal().HealAmount()));
}

void AddApplyTag(const NewEffect& to) {
    *to.Payload.GetOrAdd<AbilityTagsComponent>().MutableTags()->Add() = to.Effect.ApplyTag().TagName();
}

// Changes what the effects before it have set.
void ModifyPayloadValuePercent(const NewEffect& to) {
    const auto& change = to.Effect.ModifyValuePercent();
    to.SetValue(change.Type(),
                MathUtil::MultiplyByIntPercent(to.Value(change.Type()),
                                               100 + to.EffectContext.Calculate(change.Modifier())));
}

void AddArmor(const NewEffect& to) {
    const auto& armor = to.Effect.AddArmor();
    to.AddAction().MutableAddArmor()->SetStopsDamage(armor.StopsDamage());
    to.SetValue(ARMOR_VALUE, to.EffectContext.Calculate(armor.ArmorAmount()));
    to.SetValue(ARMOR_STACKS, to.EffectContext.Calculate(armor.NumStacks()));
}

void AddHealArmor(const NewEffect& to) {
    const auto& healing = to.Effect.HealArmor();
    to.AddAction().MutableHealArmor();
    to.SetValue(healing.ValueType() == PERCENT_VALUE_TYPE ? ARMOR_PERCENT_HEALING : ARMOR_FLAT_HEALING,
                to.EffectContext.Calculate(healing.HealAmount()));
}

void AddHealOrAddArmor(const NewEffect& to) {
    const auto& armor = to.Effect.HealOrAddArmor();
    const int32_t amount = to.EffectContext.Calculate(armor.ArmorAmount());
    to.AddAction().MutableHealOrAddArmor()->SetStopsDamage(armor.StopsDamage());
    to.SetValue(ARMOR_FLAT_HEALING, amount);
    to.SetValue(ARMOR_VALUE, amount);
    to.SetValue(ARMOR_STACKS, 1);
}

void AddChangeMaterial(const NewEffect& to) {
    to.AddAction().MutableChangeMaterial()->SetMaterial(to.Effect.ChangeMaterial().Material());
}

void AddArmorPiercing(const NewEffect& to) { to.Payload.Set<ArmorPiercingPayloadComponent>(); }

void AddRemoveArmorStack(const NewEffect& to) { to.AddAction().MutableRemoveArmorStack(); }

void AddRemoveStat(const NewEffect& to) {
    to.AddAction().MutableRemoveStat()->SetStat(to.Effect.RemoveStat().Stat());
}

void AddChangeBaseStatValue(const NewEffect& to) {
    const auto& change = to.Effect.ChangeStatBaseValue();
    auto& action = *to.AddAction().MutableChangeStatBaseValue();
    action.SetStatType(change.Stat());
    action.SetValue(to.EffectContext.Calculate(change.BaseValue()));
}

void AddTransform(const NewEffect& to) {
    const auto& transform = to.Effect.Transform();
    auto& action = *to.AddAction().MutableTransform();
    action.SetTransformationId(transform.TransformationId());
    action.SetOnlyChangeAnimationState(transform.OnlyChangeAnimationState());
}

void AddDestroy(const NewEffect& to) {
    to.AddAction().MutableDestroy()->SetShouldGenerateScore(to.Effect.Destroy().ShouldGenerateScore());
}

void AddDestroySelf(const NewEffect& to) { to.AddAction().MutableDestroySelf(); }

void AddRemoveUnit(const NewEffect& to) { to.AddAction().MutableRemoveUnit(); }

struct EffectRule {
    AbilityEffect::EffectCase Effect;
    void (*Add)(const NewEffect& to) = nullptr;  // null: not written yet
};

// clang-format off

// What becomes of an ability's effects, in the order of the schema.
constexpr EffectRule kEffectRules[] = {
    {AbilityEffect::kAttack,                     AddAttack},
    {AbilityEffect::kHeal,                       AddHeal},
    {AbilityEffect::kKnockback},
    {AbilityEffect::kApplyTag,                   AddApplyTag},
    {AbilityEffect::kModifyValuePercent,         ModifyPayloadValuePercent},
    {AbilityEffect::kAddArmor,                   AddArmor},
    {AbilityEffect::kMoveToRandomLane},
    {AbilityEffect::kExplode},
    {AbilityEffect::kDestroySelf,                AddDestroySelf},
    {AbilityEffect::kModifyUnitStats},
    {AbilityEffect::kApplyAbility},
    {AbilityEffect::kChangeState},
    {AbilityEffect::kSpawnUnit},
    {AbilityEffect::kAutoArm},
    {AbilityEffect::kHealArmor,                  AddHealArmor},
    {AbilityEffect::kUnarm},
    {AbilityEffect::kPushAwayFromLane},
    {AbilityEffect::kPullTowardLane},
    {AbilityEffect::kModifySun},
    {AbilityEffect::kRemoveStat,                 AddRemoveStat},
    {AbilityEffect::kHealOrAddArmor,             AddHealOrAddArmor},
    {AbilityEffect::kAddTag},
    {AbilityEffect::kRemoveTag},
    {AbilityEffect::kSpawnUnits},
    {AbilityEffect::kAddTargetingImmunity},
    {AbilityEffect::kRemoveTargetingImmunity},
    {AbilityEffect::kAddTargetingRequirement},
    {AbilityEffect::kRemoveTargetingRequirement},
    {AbilityEffect::kPullTowardSelf},
    {AbilityEffect::kTransform,                  AddTransform},
    {AbilityEffect::kChangeMovementDirection},
    {AbilityEffect::kChangeStatBaseValue,        AddChangeBaseStatValue},
    {AbilityEffect::kBounce},
    {AbilityEffect::kChangeBehaviorState},
    {AbilityEffect::kDeathSpotTrigger},
    {AbilityEffect::kSpawnPushedObstacle},
    {AbilityEffect::kRestoreCharges},
    {AbilityEffect::kStoreUnit},
    {AbilityEffect::kPromoteUnit},
    {AbilityEffect::kImpactActions},
    {AbilityEffect::kTeleportToUnit},
    {AbilityEffect::kImpact},
    {AbilityEffect::kChangeMaterial,             AddChangeMaterial},
    {AbilityEffect::kArmorPiercing,              AddArmorPiercing},
    {AbilityEffect::kChangeHitbox},
    {AbilityEffect::kRemoveArmorStack,           AddRemoveArmorStack},
    {AbilityEffect::kRemoveUnit,                 AddRemoveUnit},
    {AbilityEffect::kChangeMovementSpeed},
    {AbilityEffect::kApplyPlantFood},
    {AbilityEffect::kDetachAttachedUnit},
    {AbilityEffect::kRepopulateUnitFormation},
    {AbilityEffect::kSetSunGenerationRate},
    {AbilityEffect::kDestroy,                    AddDestroy},
    {AbilityEffect::kDeflectConsumedProjectile},
    {AbilityEffect::kManualActivateAbility},
    {AbilityEffect::kShiftPosition},
    {AbilityEffect::kDelayFutureWaves},
    {AbilityEffect::kPreventReachingGoal},
    {AbilityEffect::kMoveSelfToTargetLane},
};

// clang-format on

}  // namespace

void PayloadActionBuilder::AddAction(const AbilityActionDefintion& definition, bool constraintsAreMet) {
    for (const AbilityEffectWrapper& wrapper : definition.Effects()) {
        const bool isMeantToBeMet = wrapper.ConstraintBehavior() != CONSTRAINTS_MUST_BE_FALSE;
        if (isMeantToBeMet != constraintsAreMet) continue;

        const AbilityEffect& effect = wrapper.Effect();
        for (const EffectRule& rule : kEffectRules)
            if (rule.Effect == effect.Effect_case() && rule.Add != nullptr)
                rule.Add({_context, _source, _payload, _effectContext, wrapper, effect});
    }
}

}  // namespace TallowSimCoreLib::Game
