#include "sim/core/combat/DamageResolvers.h"

#include "sim/core/abilities/AbilityApplier.h"
#include "sim/core/abilities/AbilityDatabase.h"
#include "sim/core/combat/ArmorExtensions.h"
#include "sim/core/combat/StatExtensions.h"
#include "sim/core/messaging/AbilityEvents.h"
#include "sim/core/messaging/CombatEvents.h"
#include "sim/core/messaging/EventRecorder_testing.h"
#include "sim/core/payloads/Payload_testing.h"
#include "simcore/components/ArmorComponent.proto.h"
#include "simcore/components/ArmorThresholdComponent.proto.h"
#include "simcore/components/AttackedComponent.proto.h"
#include "simcore/components/KilledComponent.proto.h"

namespace TallowSimCoreLib::Game {
namespace {

class Damage : public PayloadTest {
  protected:
    Damage() { AddStat(plant, DAMAGE_STAT, 30); }

    int32_t HealthOf(const GameEntity& unit) {
        return StatExtensions::GetCurrentStatValue(unit, HEALTH_STAT);
    }

    EventRecorder<UnitDamagedEventArgs> unitDamaged{context.Output};
    EventRecorder<ArmorDamagedEventArgs> armorDamaged{context.Output};
};

TEST_F(Damage, KillsAUnitThatHasNoHealthLeft) {
    GameEntity& hit = CreatePayload(plant, {&zombie},
                                    {"Attack { RemoveTargetIfKilled: true NoCascadePointsIfKill: true }"});
    Resolve(hit);
    EXPECT_EQ(HealthOf(zombie), 70);
    EXPECT_FALSE(zombie.Has<DeadComponent>());

    StatExtensions::SetCurrentStatValue(zombie, HEALTH_STAT, 10);
    Resolve(hit);
    EXPECT_TRUE(zombie.Has<DeadComponent>());
    EXPECT_TRUE(zombie.Has<RemovedComponent>());
    EXPECT_TRUE(zombie.Has<NoCascadePointsComponent>());
    EXPECT_EQ(zombie.Get<KilledComponent>().KillerIds()[0], IdOf(plant));
    ASSERT_EQ(unitDamaged.Events.size(), 2u);
    EXPECT_EQ(unitDamaged.Events[1].DamageAmount, 10);
    EXPECT_EQ(unitDamaged.Events[1].RawDamageAmount, 30);
    EXPECT_EQ(unitDamaged.Events[1].AbsoluteHealth, 0);

    Resolve(CreatePayload(plant, {&zombie}, {"Attack {}"}));
    EXPECT_FALSE(zombie.Has<RemovedComponent>()) << "the last hit decides whether the unit is removed";
}

TEST_F(Damage, EmptiesArmorStackByStack) {
    ArmorExtensions::AddArmorStacks(zombie, {{20, 20}, {20, 20}}, false);
    Resolve(CreatePayload(plant, {&zombie}, {"Attack {}"}));
    ASSERT_EQ(armorDamaged.Events.size(), 1u);
    EXPECT_EQ(armorDamaged.Events[0].ArmorDamageAmount, 30);
    EXPECT_EQ(armorDamaged.Events[0].TopStack, (StatValue{0, 20}));
    EXPECT_EQ(armorDamaged.Events[0].CombinedArmor, (StatValue{10, 20}));
    EXPECT_TRUE(unitDamaged.Events.empty());

    GameEntity& hit = CreatePayload(plant, {&zombie}, {"Attack {}"});
    Resolve(hit);
    EXPECT_FALSE(zombie.Has<ArmorComponent>());
    EXPECT_EQ(HealthOf(zombie), 80);
    ASSERT_EQ(unitDamaged.Events.size(), 1u);
    EXPECT_EQ(unitDamaged.Events[0].SourceId, IdOf(plant));
    EXPECT_NE(unitDamaged.Events[0].PayloadId, IdOf(hit)) << "a new payload hits the health";
}

TEST_F(Damage, IsReducedTwiceByTheResistanceOfHealthBehindArmor) {
    ArmorExtensions::AddArmorStacks(zombie, {{10, 10}}, false);
    AddStat(zombie, PERCENT_DAMAGE_RESISTANCE, 10);
    Resolve(CreatePayload(plant, {&zombie}, {"Attack {}"}));
    // 20 damage gets through the armor. The resistance of 10 % is applied twice, and leaves 18 and then 16.
    EXPECT_EQ(HealthOf(zombie), 100 - 16);
}

TEST_F(Damage, HitsUnarmoredTargetsBeforeArmoredOnes) {
    ArmorExtensions::AddArmorStacks(zombie, {{50, 50}}, false);
    GameEntity& unarmored = AddUnit(ZOMBIES, 100);
    struct Order final : Subscriber {
        void OnEvent(const RaisedEvent& event) { Names.emplace_back(event.Info.Name); }
        std::vector<std::string> Names;
    } order;
    context.Output.Subscribe<&Order::OnEvent>(order);
    Resolve(CreatePayload(plant, {&zombie, &unarmored}, {"Attack {}"}));
    EXPECT_EQ(order.Names, (std::vector<std::string>{"UnitDamaged", "ArmorDamaged"}));
}

TEST_F(Damage, TriggersAbilitiesOfTheTarget) {
    google::protobuf::RepeatedPtrField<AbilityDefinition> abilities;
    for (TriggerType trigger : {ON_TAKE_ANY_DAMAGE, ON_TAKE_DAMAGE, ON_TAKE_ARMOR_DAMAGE}) {
        AbilityDefinition& ability = *abilities.Add();
        ability.SetId(trigger);
        ability.MutableTriggerData()->SetTrigger(trigger);
        ability.MutableTargetDefinition()->SetTargeting(TARGET_TYPE_SELF);
        ability.MutableTimelineGroups()->Add()->MutableTimelines()->Add();
    }
    context.AbilityDatabase.SetAbilities(abilities);
    for (const AbilityDefinition& ability : abilities) {
        AbilityEntry entry;
        entry.SetAbilityId(ability.Id());
        AbilityApplier::AddAbility(context, zombie, entry);
    }
    EventRecorder<ActionlessAbilityTriggeredEventArgs> triggered(context.Output);
    auto answers = [&] {
        triggered.Events.clear();
        Resolve(CreatePayload(plant, {&zombie}, {"Attack {}"}));
        std::vector<int32_t> triggers;
        for (const auto& event : triggered.Events)
            triggers.push_back(event.AbilityId);
        return triggers;
    };

    ArmorExtensions::AddArmorStacks(zombie, {{50, 50}}, false);
    EXPECT_EQ(answers(), (std::vector<int32_t>{ON_TAKE_ARMOR_DAMAGE, ON_TAKE_ANY_DAMAGE}));
    EXPECT_EQ(answers(), (std::vector<int32_t>{ON_TAKE_ARMOR_DAMAGE, ON_TAKE_DAMAGE, ON_TAKE_ANY_DAMAGE}));
    EXPECT_EQ(answers(), (std::vector<int32_t>{ON_TAKE_DAMAGE, ON_TAKE_ANY_DAMAGE}));
    EXPECT_EQ(zombie.Get<AttackedComponent>().AttackerId(), IdOf(plant));
}

TEST_F(Damage, IsNegatedByAnEnemysImmunityToItsType) {
    EventRecorder<DamageTypeAttackNegatedEventArgs> negated(context.Output);
    plant.Get<DamageTypeComponent>().SetId(3);
    zombie.Add<DamageTypeImmunityComponent>().MutableIds()->Add(3);
    GameEntity& friendly = AddUnit(PLANTS, 100);
    friendly.Add<DamageTypeImmunityComponent>().MutableIds()->Add(3);
    Resolve(CreatePayload(plant, {&zombie, &friendly}, {"Attack {}"}));
    EXPECT_EQ(HealthOf(zombie), 100);
    EXPECT_EQ(HealthOf(friendly), 70);
    ASSERT_EQ(negated.Events.size(), 1u);
    EXPECT_EQ(negated.Events[0].TargetId, IdOf(zombie));
}

TEST_F(Damage, ChangesTheMaterialWhenTheArmorFallsToItsThreshold) {
    auto& threshold = zombie.Add<ArmorThresholdComponent>();
    threshold.SetPercent(40);
    threshold.SetArmoredMaterial(MATERIAL_METAL);
    threshold.SetUnarmoredMaterial(MATERIAL_ORGANIC);
    ArmorExtensions::AddArmorStacks(zombie, {{100, 100}}, false);
    // The material changes when at most 40 percent of the armor is left. The first hit leaves 70 percent, and
    // the second hit 40 percent.
    for (UnitMaterialType material : {MATERIAL_METAL, MATERIAL_ORGANIC}) {
        Resolve(CreatePayload(plant, {&zombie}, {"Attack {}"}));
        EXPECT_EQ(zombie.Get<MaterialComponent>().Material(), material);
    }
}

}  // namespace
}  // namespace TallowSimCoreLib::Game
