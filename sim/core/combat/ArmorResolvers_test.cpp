#include "sim/core/combat/ArmorResolvers.h"

#include "sim/core/combat/ArmorExtensions.h"
#include "sim/core/combat/StatExtensions.h"
#include "sim/core/combat/UnitHealer.h"
#include "sim/core/messaging/CombatEvents.h"
#include "sim/core/messaging/EventRecorder_testing.h"
#include "sim/core/payloads/Payload_testing.h"
#include "simcore/components/ArmorComponent.proto.h"

namespace TallowSimCoreLib::Game {
namespace {

using Stacks = std::vector<StatValue>;

class Armor : public PayloadTest {
  protected:
    Stacks ArmorOf(const GameEntity& unit) {
        Stacks stacks;
        if (const auto* armor = unit.Find<ArmorComponent>())
            for (const ArmorStack& stack : armor->Stacks())
                stacks.push_back({stack.CurrentArmor(), stack.TotalArmor()});
        return stacks;
    }
};

TEST_F(Armor, CanBeAddedHealedAndRemoved) {
    struct {
        Stacks Before;
        const char* Effect;
        Stacks After;
    } cases[] = {
        {{}, "AddArmor { ArmorAmount { Base: 50 } NumStacks { Base: 2 } }", {{50, 50}, {50, 50}}},
        {{{10, 40}}, "AddArmor { ArmorAmount { Base: 50 } NumStacks { Base: 1 } }", {{10, 40}, {50, 50}}},
        {{}, "AddArmor { ArmorAmount { Base: 50 } }", {}},
        {{}, "HealArmor { HealAmount { Base: 50 } }", {}},
        {{{10, 40}, {1, 9}}, "HealArmor { HealAmount { Base: 15 } }", {{25, 40}, {1, 9}}},
        {{{10, 40}}, "HealArmor { HealAmount { Base: 50 } }", {{40, 40}}},
        {{{10, 40}}, "HealArmor { HealAmount { Base: 50 } ValueType: PERCENT_VALUE_TYPE }", {{30, 40}}},
        {{}, "HealOrAddArmor { ArmorAmount { Base: 15 } }", {{15, 15}}},
        {{{10, 40}}, "HealOrAddArmor { ArmorAmount { Base: 15 } }", {{25, 40}}},
        {{{10, 40}, {1, 9}}, "RemoveArmorStack {}", {{1, 9}}},
        {{{10, 40}}, "RemoveArmorStack {}", {}},
        {{}, "RemoveArmorStack {}", {}},
    };
    for (const auto& test : cases) {
        GameEntity& unit = AddUnit(PLANTS, 100);
        ArmorExtensions::AddArmorStacks(unit, test.Before, false);
        Resolve(CreatePayload(plant, {&unit}, {test.Effect}));
        EXPECT_EQ(ArmorOf(unit), test.After) << &test - cases << ": " << test.Effect;
        EXPECT_EQ(unit.Has<ArmorComponent>(), !test.After.empty()) << test.Effect;
    }
}

TEST_F(Armor, ReportsItsCombinedValueAfterEachChange) {
    EventRecorder<ArmorAddedEventArgs> added(context.Output);
    EventRecorder<UnitArmorHealedEventArgs> mended(context.Output);
    EventRecorder<ArmorStackRemovedEventArgs> removed(context.Output);
    ArmorExtensions::AddArmorStacks(zombie, {{10, 40}}, false);
    Resolve(CreatePayload(plant, {&zombie}, {"AddArmor { ArmorAmount { Base: 5 } NumStacks { Base: 2 } }"}));
    Resolve(CreatePayload(plant, {&zombie}, {"HealArmor { HealAmount { Base: 20 } }"}));
    Resolve(CreatePayload(plant, {&zombie}, {"RemoveArmorStack {}"}));
    ASSERT_EQ(added.Events.size() + mended.Events.size() + removed.Events.size(), 3u);
    EXPECT_EQ(added.Events[0].CombinedArmor, (StatValue{20, 50}));
    EXPECT_EQ(mended.Events[0].ArmorHealingAmount, 20);
    EXPECT_EQ(mended.Events[0].TopStack, (StatValue{30, 40}));
    EXPECT_EQ(mended.Events[0].CombinedArmor, (StatValue{40, 50}));
    EXPECT_EQ(removed.Events[0].CombinedArmor, (StatValue{10, 10}));
}

TEST_F(Armor, StopsDamageIfTheLatestAddedStackStopsDamage) {
    ArmorExtensions::AddArmorStacks(zombie, {{10, 10}}, false);
    Resolve(CreatePayload(plant, {&zombie},
                          {"AddArmor { ArmorAmount { Base: 5 } NumStacks { Base: 1 } StopsDamage: true }"}));
    EXPECT_TRUE(zombie.Get<ArmorComponent>().StopsDamage());
}

TEST_F(Armor, HealthIsHealedUpToItsMaximum) {
    EventRecorder<UnitHealedEventArgs> healed(context.Output);
    StatExtensions::SetCurrentStatValue(plant, HEALTH_STAT, 20);
    for (int32_t health : {70, 100}) {
        Resolve(CreatePayload(plant, {&plant}, {"Heal { HealAmount { Base: 50 } }"}));
        EXPECT_EQ(StatExtensions::GetCurrentStatValue(plant, HEALTH_STAT), health);
        EXPECT_EQ(healed.Events.back().AbsoluteHealth, health);
    }
    EXPECT_EQ(healed.Events.back().HealAmount, 30);

    UnitHealer::ApplyFullHeal(context, plant);
    EXPECT_EQ(healed.Events.size(), 2u);
    StatExtensions::SetCurrentStatValue(plant, HEALTH_STAT, 20);
    UnitHealer::ApplyFullHeal(context, plant);
    EXPECT_EQ(healed.Events.back().HealAmount, 80);
}

}  // namespace
}  // namespace TallowSimCoreLib::Game
