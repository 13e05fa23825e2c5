#include "sim/core/units/AttributeApplier.h"

#include "sim/core/runtime/AllComponents.h"
#include "sim/core/units/Unit_testing.h"
#include "simcore/components/ModifierDuration.proto.h"

namespace TallowSimCoreLib::Game {
namespace {

class Attributes : public UnitTest {
  protected:
    // Spawns a unit with these attributes. Returns the unit's component with the index `component` as text,
    // or "none" if the unit does not have that component.
    std::string Apply(const std::string& attributes, int component) {
        Define({"Faction: ZOMBIES UnitProperties { Zombie {} } " + attributes});
        const GameEntity& unit = Spawn({.Id = _count++});
        if (!unit.HasAt(component)) return "none";
        return GameComponentsLookup::Get(component).Role.IsMark ? ""
                                                                : unit.GetAt(component).ShortDebugString();
    }

    int32_t _count = 0;
};

using GameComponentsLookup::IndexOf;

TEST_F(Attributes, AddTheirComponents) {
    const struct {
        const char* Attributes;
        int Component;
        const char* Expected;
    } cases[] = {
        {"Attributes { ArmTime { ArmTimeInMs { Base: 1000 } } }", IndexOf<ArmingComponent>,
         "TicksRemaining: 30"},
        {"Attributes { Armor { ArmorValue { Base: 9 } NumStacks { Base: 2 } StopsDamage: true } }",
         IndexOf<ArmorComponent>,
         "Stacks { CurrentArmor: 9 TotalArmor: 9 } Stacks { CurrentArmor: 9 TotalArmor: 9 } StopsDamage: "
         "true"},
        {"Attributes { Armor { ArmorValue { Base: 9 } NumStacks { Base: -1 } } }", IndexOf<ArmorComponent>,
         "none"},
        {"Attributes { AfterSpawnActionDelay { TimeInMs { Base: 1000 } } }"
         "Attributes { AfterSpawnActionDelay { TimeInMs { Base: 1000 } } }",
         IndexOf<AfterSpawnActionDelayComponent>, "TicksRemaining: 60"},
        {"Attributes { AfterSpawnTargetableDelay { TimeInMs { Base: 500 } } }",
         IndexOf<AfterSpawnTargetableDelayComponent>, "TicksRemaining: 15"},
        {"Attributes { UniqueOnBoard {} }", IndexOf<UniqueOnBoardComponent>, ""},
        {"Attributes { AbilityIdlePeriod { InitialTimeInMs { Base: 1000 } TimeInMs { Base: 2000 } } }",
         IndexOf<AllAbilityCooldownComponent>, "TicksRemaining: 30"},
        {"Attributes { AbilityIdlePeriod { InitialTimeInMs {} TimeInMs { Base: 2000 } } }",
         IndexOf<AbilityIdlePeriodComponent>, "CooldownTicks: 60"},
        {"Attributes { RandomlySelectsAbilities {} }", IndexOf<RandomAbilityBehaviorComponent>, ""},
        {"Attributes { TargetingImmunity { Tags: [3, 4] } } Attributes { TargetingImmunity { Tags: [4] } }",
         IndexOf<TargetingImmunityComponent>, "Tags: 3 Tags: 4 TagCounters: 1 TagCounters: 2"},
        {"Attributes { TargetingRequirement { Tags: [3] } }", IndexOf<TargetingRequirementComponent>,
         "Tags: 3 TagCounters: 1"},
        {"Attributes { Lifespan { TimeInMs { Base: 100 } } }", IndexOf<LifespanComponent>,
         "TicksRemaining: 3"},
        {"Attributes { ReflectDamage {} }", IndexOf<ReflectDamageComponent>, ""},
        {"Attributes { ArmorThreshold { Percent: 50 ArmoredMaterial: MATERIAL_METAL } }",
         IndexOf<ArmorThresholdComponent>, "Percent: 50 ArmoredMaterial: MATERIAL_METAL"},
        {"Attributes { DamageTypeImmunity { DamageTypeId: 5 } }", IndexOf<DamageTypeImmunityComponent>,
         "Ids: 5"},
        {"Attributes { ResistanceStatTagRequirement { Stat: FLAT_DAMAGE_RESISTANCE Tags: [4, 4] } }"
         "Attributes { ResistanceStatTagRequirement { Stat: FLAT_DAMAGE_RESISTANCE Tags: [5, 4] } }",
         IndexOf<ResistanceStatTagRequirementComponent>,
         "Entries { Stat: FLAT_DAMAGE_RESISTANCE Tags: 4 Tags: 5 }"},
        {"Attributes { OccupancyTags { AllowListedTags: 1 DenyListedTags: 2 } }",
         IndexOf<OccupancyRestrictionComponent>,
         "AllowListedTags: 1 AllowListedTagCounters: 1 DenyListedTags: 2 DenyListedTagCounters: 1"},
        {"Attributes { ChangeCellTags { AddTags: 1 RemoveTags: 2 } }", IndexOf<GridCellTagApplierComponent>,
         "AddTags: 1 RemoveTags: 2"},
        {"Attributes { ChangeCellOccupancyTags { AddAllowListedTags: 1 AddDenyListedTags: 2"
         " RemoveAllowListedTags: 3 RemoveDenyListedTags: 4 } }",
         IndexOf<OccupancyRestrictionApplierComponent>,
         "AddAllowListedTags: 1 RemoveAllowListedTags: 3 AddDenyListedTags: 2 RemoveDenyListedTags: 4"},
        {"Attributes { InitialStatModifiers { Data { Stat: CHILL_PERCENT_STAT Value { Base: -30 } } } }",
         IndexOf<ChillPercentStatComponent>,
         "Data { Modifiers { Type: CHILL_PERCENT_STAT DurationType: PERMANENT_DURATION Value: -30 } Type: "
         "CHILL_PERCENT_STAT }"},
        {"Attributes { InitialStatModifiers { Data { Stat: CHILL_PERCENT_STAT Value { Base: -30 } }"
         " Duration { Timed { TimeInMs { Base: 1000 } } } } }",
         IndexOf<AttackSpeedRawStatComponent>,
         "Data { CurrentValue: 100 Modifiers { Type: ATTACK_SPEED_RAW_STAT DurationType: TIMED_DURATION"
         " RemainingDuration: 30 Value: -30 } Type: ATTACK_SPEED_RAW_STAT }"},
        {"Attributes { InitialStatModifiers { Data { Stat: DAMAGE_STAT Value { Base: 3 } } } }",
         IndexOf<BonusArmorDamageStatComponent>, "none"},
    };
    for (const auto& [attributes, component, expected] : cases)
        EXPECT_EQ(Apply(attributes, component), expected) << attributes;
}

TEST_F(Attributes, AreOverriddenByTheDelayInTheSpawnArgs) {
    Define({"UnitProperties { Zombie {} } Attributes { AfterSpawnActionDelay { TimeInMs { Base: 1000 } } }"});
    auto delay = [&](int32_t ticks) {
        return Spawn({.Id = 0, .AfterSpawnActionDelayOverrideTicks = ticks})
            .Find<AfterSpawnActionDelayComponent>();
    };
    EXPECT_EQ(delay(7)->TicksRemaining(), 7);
    EXPECT_EQ(delay(0), nullptr);
}

}  // namespace
}  // namespace TallowSimCoreLib::Game
