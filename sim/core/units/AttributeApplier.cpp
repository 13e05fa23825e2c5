#include "sim/core/units/AttributeApplier.h"

#include "combat/schemas/shared/UnitAttributeDefinition.proto.h"
#include "combat/schemas/shared/UnitDefinition.proto.h"
#include "sim/core/combat/ArmorExtensions.h"
#include "sim/core/combat/ResistanceStatTagRequirementExtensions.h"
#include "sim/core/combat/StatLifecycleUtility.h"
#include "sim/core/combat/StatModifierFactory.h"
#include "sim/core/companions/Companions.h"
#include "sim/core/geometry/BoardUtil.h"
#include "sim/core/payloads/EffectContext.h"
#include "sim/core/runtime/TallowSimTime.h"
#include "sim/core/targeting/TagsUtility.h"
#include "sim/core/values/Multitudes.h"
#include "simcore/components/AbilityIdlePeriodComponent.proto.h"
#include "simcore/components/AfterSpawnActionDelayComponent.proto.h"
#include "simcore/components/AfterSpawnTargetableDelayComponent.proto.h"
#include "simcore/components/AllAbilityCooldownComponent.proto.h"
#include "simcore/components/ArmingComponent.proto.h"
#include "simcore/components/ArmorThresholdComponent.proto.h"
#include "simcore/components/DamageTypeComponent.proto.h"
#include "simcore/components/GridCellTagsComponent.proto.h"
#include "simcore/components/LifespanComponent.proto.h"
#include "simcore/components/UnitTagsComponent.proto.h"

namespace TallowSimCoreLib::Game {

namespace {

using Attribute = UnitAttributeDefinition;

template <class Delay>
void Prolong(GameEntity& unit, int32_t ticks) {
    Delay& delay = unit.GetOrAdd<Delay>();
    delay.SetTicksRemaining(delay.TicksRemaining() + ticks);
}

void AddStatModifier(GameContext& context, GameEntity& unit, const EffectContext& effectContext,
                     const Attribute::InitialStatModifiersAttribute& attribute) {
    StatModifier modifier =
        StatModifierFactory::Create(effectContext, attribute.Data(), attribute.Duration());
    StatLifecycleUtility::AddStatModifier(context, unit, modifier);

    const auto metaStats = MetaStatMap::GetMappedStats(modifier.Type());
    for (StatType stat : metaStats.MappedStats) {
        if (!StatLifecycleUtility::ShouldAddMetaStat(unit, metaStats, stat)) continue;
        modifier.SetType(stat);
        StatLifecycleUtility::AddStatModifier(context, unit, modifier);
    }
}

void AddArmorThreshold(GameEntity& unit, const Attribute::ArmorThresholdAttribute& attribute) {
    ArmorThresholdComponent& threshold = unit.Add<ArmorThresholdComponent>();
    threshold.SetPercent(attribute.Percent());
    threshold.SetArmoredMaterial(attribute.ArmoredMaterial());
    threshold.SetUnarmoredMaterial(attribute.UnarmoredMaterial());
}

void AddOccupancyTags(GameEntity& unit, const Attribute::OccupancyTagsAttribute& attribute) {
    auto& restriction = unit.GetOrAdd<OccupancyRestrictionComponent>();
    TagsUtility::IncrementTagCounters(*restriction.MutableAllowListedTags(),
                                      *restriction.MutableAllowListedTagCounters(),
                                      attribute.AllowListedTags());
    TagsUtility::IncrementTagCounters(*restriction.MutableDenyListedTags(),
                                      *restriction.MutableDenyListedTagCounters(),
                                      attribute.DenyListedTags());
}

void AddCellTagChanges(GameEntity& unit, const Attribute::ChangeCellTagsAttribute& attribute) {
    auto& applier = unit.GetOrAdd<GridCellTagApplierComponent>();
    applier.MutableAddTags()->MergeFrom(attribute.AddTags());
    applier.MutableRemoveTags()->MergeFrom(attribute.RemoveTags());
}

void AddCellOccupancyTagChanges(GameEntity& unit,
                                const Attribute::ChangeCellOccupancyTagsAttribute& attribute) {
    auto& applier = unit.GetOrAdd<OccupancyRestrictionApplierComponent>();
    applier.MutableAddAllowListedTags()->MergeFrom(attribute.AddAllowListedTags());
    applier.MutableRemoveAllowListedTags()->MergeFrom(attribute.RemoveAllowListedTags());
    applier.MutableAddDenyListedTags()->MergeFrom(attribute.AddDenyListedTags());
    applier.MutableRemoveDenyListedTags()->MergeFrom(attribute.RemoveDenyListedTags());
}

void AddPushee(GameContext& context, GameEntity& unit, const Attribute::ObstaclePusherAttribute& attribute) {
    PusheeSpawner::SpawnPushee(
        context, {.Pusher = unit,
                  .PusheeId = attribute.ObstacleId(),
                  .DistanceX = attribute.DistanceXFromUnitInCg() * BoardUtil::WorldUnitsPerCentiTile,
                  .StaysAttachedWhenBounced = attribute.StayAttachedWhenBounced()});
}

void AddFormation(GameContext& context, GameEntity& unit, const EffectContext& effectContext,
                  const Attribute::UnitFormationAttribute& attribute) {
    FormationSpawner::SpawnFormation(
        context, {.Parent = unit,
                  .UnitId = attribute.UnitId(),
                  .Offset = {attribute.DistanceXFromUnitInCg() * BoardUtil::WorldUnitsPerCentiTile, 0,
                             attribute.DistanceZFromUnitInCg() * BoardUtil::WorldUnitsPerCentiTile},
                  .NumUnits = effectContext.Calculate(attribute.NumUnits()),
                  .SpawnChildren = !attribute.OnlySpawnFormationFromAbility(),
                  .ChildrenGenerateScore = attribute.FormationUnitsShouldGenerateScore()});
}

void AddAttribute(GameContext& context, GameEntity& unit, const EffectContext& effectContext,
                  const Attribute& attribute) {
    auto ticks = [&](const ScalableValue& timeInMs) {
        return TallowSimTime::ConvertMsToTicks(effectContext.Calculate(timeInMs));
    };
    switch (attribute.Attribute_case()) {
        case Attribute::kArmTime:
            unit.Add<ArmingComponent>().SetTicksRemaining(ticks(attribute.ArmTime().ArmTimeInMs()));
            break;
        case Attribute::kArmor: {
            const int32_t value = effectContext.Calculate(attribute.Armor().ArmorValue());
            const int32_t count = LimitMultitude(effectContext.Calculate(attribute.Armor().NumStacks()));
            ArmorExtensions::AddArmorStacks(unit, std::vector(count, StatValue{value, value}),
                                            attribute.Armor().StopsDamage());
            break;
        }
        case Attribute::kAfterSpawnActionDelay:
            Prolong<AfterSpawnActionDelayComponent>(unit,
                                                    ticks(attribute.AfterSpawnActionDelay().TimeInMs()));
            break;
        case Attribute::kAfterSpawnTargetableDelay:
            Prolong<AfterSpawnTargetableDelayComponent>(
                unit, ticks(attribute.AfterSpawnTargetableDelay().TimeInMs()));
            break;
        case Attribute::kInitialStatModifiers:
            AddStatModifier(context, unit, effectContext, attribute.InitialStatModifiers());
            break;
        case Attribute::kUniqueOnBoard:
            unit.Set<UniqueOnBoardComponent>();
            break;
        case Attribute::kAbilityIdlePeriod:
            unit.Add<AllAbilityCooldownComponent>().SetTicksRemaining(
                ticks(attribute.AbilityIdlePeriod().InitialTimeInMs()));
            unit.Add<AbilityIdlePeriodComponent>().SetCooldownTicks(
                ticks(attribute.AbilityIdlePeriod().TimeInMs()));
            break;
        case Attribute::kRandomlySelectsAbilities:
            unit.Set<RandomAbilityBehaviorComponent>();
            break;
        case Attribute::kTargetingImmunity:
            TagsUtility::AddTags<TargetingImmunityComponent>(unit, attribute.TargetingImmunity().Tags());
            break;
        case Attribute::kTargetingRequirement:
            TagsUtility::AddTags<TargetingRequirementComponent>(unit,
                                                                attribute.TargetingRequirement().Tags());
            break;
        case Attribute::kLifespan:
            unit.Add<LifespanComponent>().SetTicksRemaining(ticks(attribute.Lifespan().TimeInMs()));
            break;
        case Attribute::kReflectDamage:
            unit.Set<ReflectDamageComponent>();
            break;
        case Attribute::kArmorThreshold:
            AddArmorThreshold(unit, attribute.ArmorThreshold());
            break;
        case Attribute::kDamageTypeImmunity:
            unit.GetOrAdd<DamageTypeImmunityComponent>().MutableIds()->Add(
                attribute.DamageTypeImmunity().DamageTypeId());
            break;
        case Attribute::kResistanceStatTagRequirement:
            ResistanceStatTagRequirementExtensions::AppendTags(
                unit, attribute.ResistanceStatTagRequirement().Stat(),
                attribute.ResistanceStatTagRequirement().Tags());
            break;
        case Attribute::kOccupancyTags:
            AddOccupancyTags(unit, attribute.OccupancyTags());
            break;
        case Attribute::kChangeCellTags:
            AddCellTagChanges(unit, attribute.ChangeCellTags());
            break;
        case Attribute::kChangeCellOccupancyTags:
            AddCellOccupancyTagChanges(unit, attribute.ChangeCellOccupancyTags());
            break;
        case Attribute::kObstaclePusher:
            AddPushee(context, unit, attribute.ObstaclePusher());
            break;
        case Attribute::kUnitFormation:
            AddFormation(context, unit, effectContext, attribute.UnitFormation());
            break;
        case Attribute::ATTRIBUTE_NOT_SET:
            break;
    }
}

}  // namespace

void AttributeApplier::AddAttributes(GameContext& context, GameEntity& unit) {
    if (unit.Definition->Attributes().empty()) return;
    const EffectContext effectContext(unit);
    for (const Attribute& attribute : unit.Definition->Attributes())
        AddAttribute(context, unit, effectContext, attribute);
}

}  // namespace TallowSimCoreLib::Game
