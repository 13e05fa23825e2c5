#include "sim/core/payloads/PayloadActionBuilder.h"

#include "combat/schemas/shared/AbilityDefinition.proto.h"
#include "combat/schemas/shared/AbilityEffectDefinition.proto.h"
#include "combat/schemas/shared/ActionTypeDefinition.proto.h"
#include "combat/schemas/shared/MaterialDefinition.proto.h"
#include "sim/core/abilities/AbilityEntryFactory.h"
#include "sim/core/combat/StatCalculator.h"
#include "sim/core/combat/StatModifierFactory.h"
#include "sim/core/economy/SunDeltaCalculator.h"
#include "sim/core/geometry/BoardUtil.h"
#include "sim/core/movement/SpeedUtil.h"
#include "sim/core/payloads/PayloadExtensions.h"
#include "sim/core/runtime/MathUtil.h"
#include "sim/core/runtime/MtRandom.h"
#include "sim/core/runtime/TallowSimTime.h"
#include "sim/core/targeting/RangeUtil.h"
#include "simcore/components/AbilityTagsComponent.proto.h"
#include "simcore/components/PositionComponent.proto.h"
#include "simcore/components/UnitComponent.proto.h"

namespace TallowSimCoreLib::Game {

namespace {

// An effect that is being added to a payload.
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

    int32_t Calculate(const ScalableValue& value) const { return EffectContext.Calculate(value); }
    int32_t WorldUnits(const ScalableValue& centigrids) const {
        return Calculate(centigrids) * BoardUtil::WorldUnitsPerCentiTile;
    }
    int32_t Ticks(const ScalableValue& timeInMs) const {
        return TallowSimTime::ConvertMsToTicks(Calculate(timeInMs));
    }

    int32_t Value(PayloadValueType type) const {
        return PayloadExtensions::GetValue(Payload.Get<PayloadComponent>(), type);
    }
    void SetValue(PayloadValueType type, int32_t value) const {
        PayloadExtensions::SetValue(Payload.Get<PayloadComponent>(), type, value);
    }
};

// Returns the source's value of this type. If the source is a unit, the value comes from its stats. If the
// source is a payload that creates another payload, it passes on its own value.
int32_t CalculateFromSource(const GameEntity& source, PayloadValueType type, StatType stat) {
    const auto* payload = source.Find<PayloadComponent>();
    return payload != nullptr ? PayloadExtensions::GetValue(*payload, type)
                              : StatCalculator::Calculate(source, stat);
}

// Adds an effect that has no fields.
template <auto action>
void AddPlain(const NewEffect& to) {
    (to.AddAction().*action)();
}

template <auto effect, auto action>
void AddWithTag(const NewEffect& to) {
    (to.AddAction().*action)()->SetTag((to.Effect.*effect)().Tag());
}

constexpr auto& AddUnitTag = AddWithTag<&AbilityEffect::AddTag, &PayloadAction::MutableAddTag>;
constexpr auto& RemoveUnitTag = AddWithTag<&AbilityEffect::RemoveTag, &PayloadAction::MutableRemoveTag>;
constexpr auto& AddTargetingTagImmunity =
    AddWithTag<&AbilityEffect::AddTargetingImmunity, &PayloadAction::MutableAddTargetingImmunity>;
constexpr auto& RemoveTargetingTagImmunity =
    AddWithTag<&AbilityEffect::RemoveTargetingImmunity, &PayloadAction::MutableRemoveTargetingImmunity>;
constexpr auto& AddTargetingRequirement =
    AddWithTag<&AbilityEffect::AddTargetingRequirement, &PayloadAction::MutableAddTargetingRequirement>;
constexpr auto& RemoveTargetingRequirement =
    AddWithTag<&AbilityEffect::RemoveTargetingRequirement, &PayloadAction::MutableRemoveTargetingRequirement>;

void AddAttack(const NewEffect& to) {
    const auto& attack = to.Effect.Attack();
    to.AddAction().MutableDamage()->SetRemoveTargetIfKilled(attack.RemoveTargetIfKilled());
    to.SetValue(DAMAGE, CalculateFromSource(to.Source, DAMAGE, DAMAGE_STAT));
    to.SetValue(BONUS_ARMOR_DAMAGE,
                CalculateFromSource(to.Source, BONUS_ARMOR_DAMAGE, BONUS_ARMOR_DAMAGE_STAT));
    to.Payload.Set<NoCascadePointsComponent>(attack.NoCascadePointsIfKill());
}

// Adds only the explosion, but not the actions that the explosion carries out: ExplosionResolver reads these
// actions from the ability. AddDeathSpotTrigger works in the same way.
void AddExplode(const NewEffect& to) {
    const auto& explode = to.Effect.Explode();
    auto& action = *to.AddAction().MutableExplode();
    action.SetLocation(explode.LocationType());
    action.SetVisualTag(explode.VisualTag());
    action.SetTargetPatternId(explode.TargetPatternId());
    action.SetNoCascadePointsIfKill(explode.NoCascadePointsIfKill());
    to.SetValue(EXPLOSION_DAMAGE, CalculateFromSource(to.Source, DAMAGE, DAMAGE_STAT));
    to.SetValue(BONUS_ARMOR_DAMAGE,
                CalculateFromSource(to.Source, BONUS_ARMOR_DAMAGE, BONUS_ARMOR_DAMAGE_STAT));
}

void AddDeathSpotTrigger(const NewEffect& to) {
    to.AddAction().MutableDeathSpotTrigger()->SetTriggersOnOccupiedCells(
        to.Effect.DeathSpotTrigger().TriggersOnOccupiedCells());
}

void AddImpact(const NewEffect& to) {
    to.AddAction().MutableImpact()->SetImpactType(to.Effect.Impact().ImpactType());
}

void AddImpactActions(const NewEffect& to) {
    const auto& impact = to.Effect.ImpactActions();
    auto& action = *to.AddAction().MutableGenerateImpactActions();
    *action.MutableActions() = impact.Actions();
    *action.MutableActionTypes() = impact.ActionTypes();
    action.SetSpawnAtImpactLocation(impact.SpawnAtImpactLocation());
}

void AddHeal(const NewEffect& to) {
    to.AddAction().MutableHeal();
    to.SetValue(HEALING, to.Calculate(to.Effect.Heal().HealAmount()));
}

void AddApplyTag(const NewEffect& to) {
    *to.Payload.GetOrAdd<AbilityTagsComponent>().MutableTags()->Add() = to.Effect.ApplyTag().TagName();
}

// Changes a value that an earlier effect has set, so the order of the effects matters.
void ModifyPayloadValuePercent(const NewEffect& to) {
    const auto& change = to.Effect.ModifyValuePercent();
    to.SetValue(change.Type(), MathUtil::MultiplyByIntPercent(to.Value(change.Type()),
                                                              100 + to.Calculate(change.Modifier())));
}

void AddArmor(const NewEffect& to) {
    const auto& armor = to.Effect.AddArmor();
    to.AddAction().MutableAddArmor()->SetStopsDamage(armor.StopsDamage());
    to.SetValue(ARMOR_VALUE, to.Calculate(armor.ArmorAmount()));
    to.SetValue(ARMOR_STACKS, to.Calculate(armor.NumStacks()));
}

void AddHealArmor(const NewEffect& to) {
    const auto& healing = to.Effect.HealArmor();
    to.AddAction().MutableHealArmor();
    to.SetValue(healing.ValueType() == FLAT_VALUE_TYPE ? ARMOR_FLAT_HEALING : ARMOR_PERCENT_HEALING,
                to.Calculate(healing.HealAmount()));
}

void AddHealOrAddArmor(const NewEffect& to) {
    const auto& armor = to.Effect.HealOrAddArmor();
    const int32_t amount = to.Calculate(armor.ArmorAmount());
    to.AddAction().MutableHealOrAddArmor()->SetStopsDamage(armor.StopsDamage());
    to.SetValue(ARMOR_FLAT_HEALING, amount);
    to.SetValue(ARMOR_VALUE, amount);
    to.SetValue(ARMOR_STACKS, 1);
}

void AddChangeMaterial(const NewEffect& to) {
    to.AddAction().MutableChangeMaterial()->SetMaterial(to.Effect.ChangeMaterial().Material());
}

void AddArmorPiercing(const NewEffect& to) { to.Payload.Set<ArmorPiercingPayloadComponent>(); }

void AddStatModifiers(const NewEffect& to) {
    const auto& stats = to.Effect.ModifyUnitStats();
    for (const ModifierData& data : stats.Modifiers())
        *to.AddAction().MutableStatModifier()->MutableModifier() =
            StatModifierFactory::Create(to.EffectContext, data, stats.Duration());
}

void AddRemoveStat(const NewEffect& to) {
    to.AddAction().MutableRemoveStat()->SetStat(to.Effect.RemoveStat().Stat());
}

void AddChangeBaseStatValue(const NewEffect& to) {
    const auto& change = to.Effect.ChangeStatBaseValue();
    auto& action = *to.AddAction().MutableChangeStatBaseValue();
    action.SetStatType(change.Stat());
    action.SetValue(to.Calculate(change.BaseValue()));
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

void AddAbilityApplication(const NewEffect& to) {
    *to.AddAction().MutableApplyAbility()->MutableEntry() =
        AbilityEntryFactory::CreateFrom(to.EffectContext, to.Effect.ApplyAbility());
}

void AddChangeState(const NewEffect& to) {
    to.AddAction().MutableChangeState();
    to.SetValue(STATE_ID, to.Effect.ChangeState().StateId());
}

void AddChangeBehaviorState(const NewEffect& to) {
    to.AddAction().MutableChangeBehaviorState()->SetBehaviorId(to.Effect.ChangeBehaviorState().BehaviorId());
}

void AddUnarm(const NewEffect& to) {
    to.AddAction().MutableUnarmSelf()->SetArmTimeInTicks(
        TallowSimTime::ConvertMsToTicks(to.Effect.Unarm().ArmTimeInMs()));
}

void AddRestoreCharges(const NewEffect& to) {
    to.AddAction().MutableRestoreCharges()->SetAbilityId(to.Effect.RestoreCharges().AbilityId());
}

void AddKnockback(const NewEffect& to) {
    const auto& knockback = to.Effect.Knockback();
    auto& action = *to.AddAction().MutableKnockback();
    action.SetCanPushOffBoard(knockback.CanPushOffBoard());
    action.SetIgnoreResistance(knockback.IgnoreResistance());
    to.SetValue(KNOCKBACK_DISTANCE, to.WorldUnits(knockback.DistanceInCentigrids()));
    to.SetValue(KNOCKBACK_SPEED,
                SpeedUtil::GetGridsPerTick(to.Calculate(knockback.SpeedInCentigridsPerSec())));
}

void AddBounce(const NewEffect& to) {
    const auto& bounce = to.Effect.Bounce();
    auto& action = *to.AddAction().MutableBounce();
    action.SetTimeInTicks(to.Ticks(bounce.TimeInMs()));
    action.SetMaxHeight(bounce.MaxHeightInCentigrids() * BoardUtil::WorldUnitsPerCentiTile);
    action.SetKeepPlayingUnitAnimation(bounce.KeepPlayingUnitAnimation());
    action.SetDisplacementIsRelativeToOrientation(bounce.DisplacementIsRelativeToOrientation());
    to.SetValue(PAYLOAD_VALUE_TYPE_BOUNCE_DISPLACEMENT, to.WorldUnits(bounce.DisplacementInCentigrids()));
}

void AddShiftPosition(const NewEffect& to) {
    const auto& shift = to.Effect.ShiftPosition();
    auto& action = *to.AddAction().MutableShiftPosition();
    action.SetMovementType(shift.MovementType());
    action.SetTimeInTicks(to.Ticks(shift.TimeInMs()));
    to.SetValue(PAYLOAD_VALUE_TYPE_BOUNCE_DISPLACEMENT, to.WorldUnits(shift.DisplacementInCentigrids()));
}

void AddMoveToRandomLane(const NewEffect& to) {
    to.AddAction().MutableMoveToRandomLane()->SetSpeedInCentigridsPerSec(
        to.Calculate(to.Effect.MoveToRandomLane().SpeedInCentigridsPerSec()));
}

void AddPushAwayFromLane(const NewEffect& to) {
    const auto& push = to.Effect.PushAwayFromLane();
    auto& action = *to.AddAction().MutablePushAwayFromLane();
    action.SetMovementType(push.MovementType());
    action.SetFailIfCantMoveToLane(push.FailIfCantMoveToLane());
}

void AddPullTowardLane(const NewEffect& to) {
    const auto& pull = to.Effect.PullTowardLane();
    auto& action = *to.AddAction().MutablePullTowardLane();
    action.SetPullTowardPositionZ(to.Payload.Get<PositionComponent>().Z());
    action.SetPullToLaneInOneGo(pull.PullToLaneInOneGo());
    action.SetOverridePullLaneSpeedZ(pull.OverridePullLaneSpeedZ());
}

void AddMoveSelfToTargetLane(const NewEffect& to) {
    to.AddAction().MutableMoveSelfToTargetLane()->SetOverridePullLaneSpeedZ(
        to.Effect.MoveSelfToTargetLane().OverridePullLaneSpeedZ());
}

void AddPullTowardSelf(const NewEffect& to) {
    const auto& pull = to.Effect.PullTowardSelf();
    to.AddAction().MutablePullTowardSelf()->SetTargetX(to.Source.Get<PositionComponent>().X());
    to.SetValue(PULL_TIME, to.Calculate(pull.MoveTimeInMs()));
    to.SetValue(PULL_SPEED, to.Calculate(pull.SpeedInCentigridsPerSec()));
}

void AddTeleport(const NewEffect& to) {
    const auto& teleport = to.Effect.TeleportToUnit();
    auto& action = *to.AddAction().MutableTeleportToUnit();
    action.SetUnitId(teleport.UnitId());
    action.SetOffsetX(to.WorldUnits(teleport.OffsetXInCg()));
}

void AddChangeMovementDirection(const NewEffect& to) {
    const auto& change = to.Effect.ChangeMovementDirection();
    auto& action = *to.AddAction().MutableChangeMovementDirection();
    action.SetDirection(change.Direction());
    action.SetFlipDirection(change.FlipDirection());
    action.SetQueueFlipUntilNextAnimation(change.QueueFlipUntilNextAnimation());
}

void AddChangeMovementSpeed(const NewEffect& to) {
    to.AddAction().MutableChangeMovementSpeed()->SetSpeedXInCentigridsPerSec(
        to.Calculate(to.Effect.ChangeMovementSpeed().SpeedXInCentigridsPerSec()));
}

void AddPreventReachingGoal(const NewEffect& to) {
    to.AddAction().MutablePreventReachingGoal()->SetDurationInTicks(
        to.Ticks(to.Effect.PreventReachingGoal().DurationInMs()));
}

// Adds an action that throws units at cells. This is the only effect that draws random numbers already when
// its action is added, not when the action is resolved.
void AddSpawnUnit(const NewEffect& to) {
    const auto& spawn = to.Effect.SpawnUnit();
    auto& action = *to.AddAction().MutableMakeSpawnUnit();
    action.SetNumSpawnLocations(
        RangeUtil::ChooseInRange(to.Context.Rng, to.EffectContext, spawn.NumSpawnLocations()));
    action.SetNumUnitsPerSpawnLocation(
        RangeUtil::ChooseInRange(to.Context.Rng, to.EffectContext, spawn.NumUnitsPerSpawnLocation()));
    action.SetUnitId(spawn.UnitId());
    action.SetDelayBetweenSpawnsPerLocation(spawn.DelayBetweenSpawnsPerLocation());
    action.SetTargetPatternId(spawn.TargetPatternId());
    *action.MutableActionType() = spawn.ActionType();
    action.SetRowLocality(spawn.RowLocality());
    action.SetColumnLocality(spawn.ColumnLocality());
    action.SetTargetType(spawn.TargetType());
    action.SetFallbackBehaviour(spawn.FallbackBehaviour());
    action.SetHasRandomSpawnOffset(spawn.HasRandomSpawnOffset());
}

// Adds an action that usually spawns units where the targets are.
void AddSpawnUnits(const NewEffect& to) {
    const auto& spawn = to.Effect.SpawnUnits();
    auto& action = *to.AddAction().MutableSpawnUnit();
    action.SetUnitId(spawn.UnitId());
    action.SetCloneSelf(spawn.CloneSelf());
    action.SetMinNumUnits(to.Calculate(spawn.NumUnits().Min()));
    action.SetMaxNumUnits(to.Calculate(spawn.NumUnits().Max()));
    action.SetMinInitialSpawnDelay(to.Calculate(spawn.InitialRandomSpawnDelay().Min()));
    action.SetMaxInitialSpawnDelay(to.Calculate(spawn.InitialRandomSpawnDelay().Max()));
    action.SetSpawnDelayBetweenUnits(spawn.DelayBetweenSpawns());

    const GameEntity& spawner = to.EffectContext.UnitEntity();
    const auto& levels = spawner.Get<LevelsComponent>();
    action.SetUnitLevel(levels.UnitLevel());
    action.SetPlantFoodLevel(levels.PlantFoodLevel());
    action.SetPromotionLevel(levels.PromotionLevel());
    action.SetIsPromoted(spawner.Has<PromotedComponent>());

    action.SetXPosition(to.Source.Get<PositionComponent>().X());
    action.SetPlacementOffsetX(to.WorldUnits(spawn.PlacementOffsetX()));
    action.SetHasRandomSpawnOffset(spawn.HasRandomSpawnOffset());
    action.SetSpawnAtExactXPosition(spawn.SpawnAtExactXPosition());
    action.SetAttachFirstUnit(spawn.AttachFirstUnit());
    action.SetStayAttachedWhenBounced(spawn.StayAttachedWhenBounced());
    action.SetSpawnedUnitsGenerateNoScore(spawn.SpawnedUnitsGenerateNoScore());
    action.SetCopyPrefabOrAltChoiceOfTarget(spawn.CopyPrefabOrAltChoiceOfTarget());
    action.SetCopyBounceOfTarget(spawn.CopyBounceOfTarget());
    action.SetCopyOrientationOfTarget(spawn.CopyOrientationOfTarget());
}

void AddSpawnPushedObstacle(const NewEffect& to) {
    const auto& spawn = to.Effect.SpawnPushedObstacle();
    auto& action = *to.AddAction().MutableSpawnPushedObstacle();
    action.SetObstacleId(spawn.ObstacleId());
    action.SetDistanceFromUnit(spawn.DistanceFromUnitInCentigrids() * BoardUtil::WorldUnitsPerCentiTile);
    action.SetStaysAttachedWhenBouncing(spawn.StaysAttachedwhileBounced());
}

void AddStoreUnit(const NewEffect& to) {
    to.AddAction().MutableStoreUnit()->SetIsVisible(to.Effect.StoreUnit().IsVisible());
}

void AddChangeHitbox(const NewEffect& to) {
    *to.AddAction().MutableChangeHitbox()->MutableHitbox() = to.Effect.ChangeHitbox().Hitbox();
}

void AddModifySun(const NewEffect& to) {
    const auto& sun = to.Effect.ModifySun();
    to.AddAction().MutableModifySun();
    to.SetValue(SUN_VALUE, SunDeltaCalculator::CalculateSunDelta(sun, to.EffectContext));
    to.SetValue(IS_INSTANT, sun.IsInstant() ? 1 : 0);
}

void AddSetSunGenerationRate(const NewEffect& to) {
    to.AddAction().MutableSetSunGenerationRate();
    to.SetValue(SUN_GENERATION_RATE, to.Calculate(to.Effect.SetSunGenerationRate().SunGenerationRateInMs()));
}

void AddDelayFutureWaves(const NewEffect& to) {
    to.AddAction().MutableDelayFutureWaves()->SetDelayInTicks(
        to.Ticks(to.Effect.DelayFutureWaves().DelayInMs()));
}

struct EffectRule {
    AbilityEffect::EffectCase Effect;
    void (&Add)(const NewEffect& to);
};

// clang-format off
// How each kind of effect is added to a payload, in the order of the schema.
constexpr EffectRule kEffectRules[] = {
    {AbilityEffect::kAttack,                     AddAttack},
    {AbilityEffect::kHeal,                       AddHeal},
    {AbilityEffect::kKnockback,                  AddKnockback},
    {AbilityEffect::kApplyTag,                   AddApplyTag},
    {AbilityEffect::kModifyValuePercent,         ModifyPayloadValuePercent},
    {AbilityEffect::kAddArmor,                   AddArmor},
    {AbilityEffect::kMoveToRandomLane,           AddMoveToRandomLane},
    {AbilityEffect::kExplode,                    AddExplode},
    {AbilityEffect::kDestroySelf,                AddPlain<&PayloadAction::MutableDestroySelf>},
    {AbilityEffect::kModifyUnitStats,            AddStatModifiers},
    {AbilityEffect::kApplyAbility,               AddAbilityApplication},
    {AbilityEffect::kChangeState,                AddChangeState},
    {AbilityEffect::kSpawnUnit,                  AddSpawnUnit},
    {AbilityEffect::kAutoArm,                    AddPlain<&PayloadAction::MutableAutoArm>},
    {AbilityEffect::kUnarm,                      AddUnarm},
    {AbilityEffect::kHealArmor,                  AddHealArmor},
    {AbilityEffect::kPushAwayFromLane,           AddPushAwayFromLane},
    {AbilityEffect::kPullTowardLane,             AddPullTowardLane},
    {AbilityEffect::kModifySun,                  AddModifySun},
    {AbilityEffect::kRemoveStat,                 AddRemoveStat},
    {AbilityEffect::kHealOrAddArmor,             AddHealOrAddArmor},
    {AbilityEffect::kAddTag,                     AddUnitTag},
    {AbilityEffect::kRemoveTag,                  RemoveUnitTag},
    {AbilityEffect::kSpawnUnits,                 AddSpawnUnits},
    {AbilityEffect::kAddTargetingImmunity,       AddTargetingTagImmunity},
    {AbilityEffect::kRemoveTargetingImmunity,    RemoveTargetingTagImmunity},
    {AbilityEffect::kAddTargetingRequirement,    AddTargetingRequirement},
    {AbilityEffect::kRemoveTargetingRequirement, RemoveTargetingRequirement},
    {AbilityEffect::kPullTowardSelf,             AddPullTowardSelf},
    {AbilityEffect::kTransform,                  AddTransform},
    {AbilityEffect::kChangeMovementDirection,    AddChangeMovementDirection},
    {AbilityEffect::kChangeStatBaseValue,        AddChangeBaseStatValue},
    {AbilityEffect::kBounce,                     AddBounce},
    {AbilityEffect::kChangeBehaviorState,        AddChangeBehaviorState},
    {AbilityEffect::kDeathSpotTrigger,           AddDeathSpotTrigger},
    {AbilityEffect::kSpawnPushedObstacle,        AddSpawnPushedObstacle},
    {AbilityEffect::kRestoreCharges,             AddRestoreCharges},
    {AbilityEffect::kStoreUnit,                  AddStoreUnit},
    {AbilityEffect::kPromoteUnit,                AddPlain<&PayloadAction::MutablePromoteUnit>},
    {AbilityEffect::kImpactActions,              AddImpactActions},
    {AbilityEffect::kTeleportToUnit,             AddTeleport},
    {AbilityEffect::kImpact,                     AddImpact},
    {AbilityEffect::kChangeMaterial,             AddChangeMaterial},
    {AbilityEffect::kArmorPiercing,              AddArmorPiercing},
    {AbilityEffect::kChangeHitbox,               AddChangeHitbox},
    {AbilityEffect::kRemoveArmorStack,           AddPlain<&PayloadAction::MutableRemoveArmorStack>},
    {AbilityEffect::kRemoveUnit,                 AddPlain<&PayloadAction::MutableRemoveUnit>},
    {AbilityEffect::kChangeMovementSpeed,        AddChangeMovementSpeed},
    {AbilityEffect::kApplyPlantFood,             AddPlain<&PayloadAction::MutableApplyPlantFood>},
    {AbilityEffect::kDetachAttachedUnit,         AddPlain<&PayloadAction::MutableDetachAttachedUnit>},
    {AbilityEffect::kRepopulateUnitFormation,    AddPlain<&PayloadAction::MutableRepopulateUnitFormation>},
    {AbilityEffect::kSetSunGenerationRate,       AddSetSunGenerationRate},
    {AbilityEffect::kDestroy,                    AddDestroy},
    {AbilityEffect::kDeflectConsumedProjectile,  AddPlain<&PayloadAction::MutableDeflectConsumedProjectile>},
    {AbilityEffect::kManualActivateAbility,      AddPlain<&PayloadAction::MutableManualActivateAbility>},
    {AbilityEffect::kShiftPosition,              AddShiftPosition},
    {AbilityEffect::kDelayFutureWaves,           AddDelayFutureWaves},
    {AbilityEffect::kPreventReachingGoal,        AddPreventReachingGoal},
    {AbilityEffect::kMoveSelfToTargetLane,       AddMoveSelfToTargetLane},
};
// clang-format on

}  // namespace

void PayloadActionBuilder::AddAction(const AbilityActionDefintion& definition, bool constraintsAreMet) {
    for (const AbilityEffectWrapper& wrapper : definition.Effects()) {
        const bool isMeantToBeMet = wrapper.ConstraintBehavior() != CONSTRAINTS_MUST_BE_FALSE;
        if (isMeantToBeMet != constraintsAreMet) continue;

        const AbilityEffect& effect = wrapper.Effect();
        for (const EffectRule& rule : kEffectRules)
            if (rule.Effect == effect.Effect_case())
                rule.Add({_context, _source, _payload, _effectContext, wrapper, effect});
    }
}

}  // namespace TallowSimCoreLib::Game
