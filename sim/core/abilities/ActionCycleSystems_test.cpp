#include "combat/schemas/shared/AbilityEffectDefinition.proto.h"
#include "sim/core/abilities/Ability_testing.h"
#include "sim/core/combat/StatExtensions.h"
#include "sim/core/runtime/MtRandom.h"
#include "sim/core/values/GlobalGameParameters.h"
#include "simcore/components/AbilityIdlePeriodComponent.proto.h"

namespace TallowSimCoreLib::Game {
namespace {

class ActionCycles : public AbilityTest {
  protected:
    // Returns the ticks in which the plant acts, and then the tick in which it stops. The first tick is 1.
    std::vector<int> RunUntilStopped() {
        std::vector<int> ticks;
        for (int tick = 1; stopped.Events.empty() && tick < 200; ++tick) {
            RunTick();
            ticks.insert(ticks.end(), Actions().size(), tick);
            if (!stopped.Events.empty()) ticks.push_back(tick);
        }
        return ticks;
    }

    void SetSpeed(StatType type, int32_t percent) {
        StatExtensions::SetCurrentStatValue(plant, type, percent);
    }
};

struct Cycle {
    int32_t Interval, Delay, ExtraActions, Gap;
    int32_t Speed;
    std::vector<int> Expected;
};

class CycleTimes : public ActionCycles, public testing::WithParamInterface<Cycle> {};

TEST_P(CycleTimes, FollowFromTheDefinitionAndTheAttackSpeed) {
    const Cycle& cycle = GetParam();
    Give(DefineAbility("TimelineGroups { Timelines { ActionCycle { ScalableIntervalInMs { Base: " +
                       std::to_string(cycle.Interval) + " } ActionDelayInMs: " + std::to_string(cycle.Delay) +
                       " AdditionalActionsPerCycle { Base: " + std::to_string(cycle.ExtraActions) +
                       " } ScalableDelayBetweenActionsInMs { Base: " + std::to_string(cycle.Gap) +
                       " } } } }  Cooldown { CooldownInMs { Min { Base: 1000 } Max { Base: 1000 } } }"));
    SetSpeed(ATTACK_SPEED_RAW_STAT, cycle.Speed);
    EXPECT_EQ(RunUntilStopped(), cycle.Expected);
    EXPECT_EQ(started.Events.size(), 1u);
}

INSTANTIATE_TEST_SUITE_P(
    All, CycleTimes,
    testing::Values(Cycle{1500, 500, 0, 0, 100, {16, 46}}, Cycle{1500, 500, 2, 200, 100, {16, 22, 28, 46}},
                    Cycle{1000, 0, 0, 0, 100, {1, 31}}, Cycle{1000, 0, 2, 0, 100, {1, 2, 3, 31}},
                    Cycle{600, 900, 0, 0, 100, {28, 28}}, Cycle{0, 0, 0, 0, 100, {1, 1}},
                    Cycle{1500, 500, 0, 0, 200, {8, 23}}, Cycle{1500, 500, 0, 0, 50, {32, 90}}));

TEST_F(ActionCycles, IgnoreTheAttackSpeedIfTheyAreUnaffectedOrSecondary) {
    SetSpeed(ATTACK_SPEED_RAW_STAT, 300);
    Give(
        DefineAbility("TimelineGroups { Timelines { ActionCycle { ScalableIntervalInMs { Base: 1000 } "
                      "IsUnaffectedByAttackSpeed: true } } }"));
    Give(DefineAbility(), "BehaviorType: SECONDARY_ABILITY_TYPE");
    EXPECT_EQ(RunUntilStopped(), (std::vector{1, 1, 31}));
    EXPECT_EQ(stopped.Events.size(), 2u);
}

TEST_F(ActionCycles, StandStillWhileTheirUnitIsStunned) {
    Give(
        DefineAbility("TimelineGroups { Timelines { ActionCycle { ScalableIntervalInMs { Base: 1000 } "
                      "ActionDelayInMs: 500 } } }"));
    for (int tick = 1; tick <= 10; ++tick)
        RunTick();
    plant.Add<StunStatComponent>();
    for (int tick = 1; tick <= 100; ++tick)
        RunTick();
    EXPECT_TRUE(plant.Has<AttackingComponent>());
    plant.Remove<StunStatComponent>();
    EXPECT_EQ(RunUntilStopped(), (std::vector{16 - 10, 31 - 10}));
}

TEST_F(ActionCycles, PlayTheTimelinesOfAGroupOneAfterTheOther) {
    GameEntity& ability = Give(DefineAbility(R"(
        TriggerData { Trigger: ON_ACTION  HasCharges: true  NumCharges { Base: 2 } }
        TimelineGroups { Timelines { ActionCycle { ScalableIntervalInMs { Base: 100 } } }
                         Timelines { ActionCycle { ScalableIntervalInMs { Base: 1000 }  ActionDelayInMs: 700
                                                   AdditionalActionsPerCycle { Base: 2 }
                                                   ScalableDelayBetweenActionsInMs { Base: 200 } } } })"));
    // The first timeline lasts four ticks, because three ticks are a little less than 100 ms. The second one
    // acts after 700 ms (22 ticks), and then twice more after 200 ms (6 ticks) each.
    EXPECT_EQ(RunUntilStopped(), (std::vector{1, 4 + 22, 4 + 28, 4 + 34, 4 + 34}));
    ASSERT_EQ(started.Events.size(), 1u);
    EXPECT_EQ(started.Events[0].Duration.TotalTimeInMs, 100 + 700 + 2 * 200);
    EXPECT_EQ(started.Events[0].Duration.LoopTimeInMs, 2 * 200);
    EXPECT_EQ(started.Events[0].TargetId, IdOf(plant));
    EXPECT_EQ(ability.Get<AbilityChargesComponent>().ChargesRemaining(), 1) << "one for the whole group";
}

TEST_F(ActionCycles, WaitForARandomTimeIfTheDefinitionSaysSo) {
    context.Parameters.ActionDelay.SetMin(100);
    context.Parameters.ActionDelay.SetMax(100);
    Give(DefineAbility("HasRandomDelayBeforeStarting: true"));
    // The delay of 100 ms takes up the ticks 1 to 3. In tick 4, the ability is chosen again, and acts.
    EXPECT_EQ(RunUntilStopped(), (std::vector{4, 4 + 30}));
    EXPECT_EQ(context.Rng.CallCount(), 0u) << "the minimum and maximum delay are equal";
}

TEST_F(ActionCycles, AreFollowedByACooldown) {
    const int32_t oneSecond =
        DefineAbility("Cooldown { CooldownInMs { Min { Base: 1000 } Max { Base: 1000 } } }");
    for (auto [speed, ticks] : {std::pair{100, 30}, {200, 15}, {50, 60}}) {
        SetSpeed(COOLDOWN_SPEED_PERCENT_STAT, speed);
        const GameEntity& ability = Give(oneSecond, "ApplicationType: REPLACE_PRIMARY_ABILITY");
        stopped.Events.clear();
        RunUntilStopped();
        int count = 0;
        for (; ability.Has<ActionCooldownComponent>(); ++count) {
            EXPECT_FALSE(plant.Has<AttackingComponent>());
            RunTick();
        }
        EXPECT_EQ(count, ticks) << speed;
        RunTick();
        EXPECT_TRUE(plant.Has<AttackingComponent>());
    }
}

TEST_F(ActionCycles, AreHeldBackByTheIdlePeriodOfTheUnit) {
    plant.Add<AbilityIdlePeriodComponent>().SetCooldownTicks(40);
    Give(DefineAbility());
    EXPECT_EQ(RunUntilStopped(), (std::vector{1, 31}));
    int waited = 0;
    for (; started.Events.size() == 1; ++waited)
        RunTick();
    EXPECT_EQ(31 + waited, 1 + 40 + 1);
}

}  // namespace
}  // namespace TallowSimCoreLib::Game
