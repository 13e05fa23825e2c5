#include "sim/core/abilities/BehaviorSystems.h"

#include "combat/schemas/shared/AbilityEffectDefinition.proto.h"
#include "sim/core/abilities/Ability_testing.h"
#include "sim/core/messaging/UnitEvents.h"
#include "sim/core/runtime/MtRandom.h"
#include "sim/core/values/EndOfGameDataTracker.h"
#include "simcore/components/ForcePrioritizeAbilityBehaviorComponent.proto.h"
#include "simcore/components/VelocityComponent.proto.h"

namespace TallowSimCoreLib::Game {
namespace {

class Behavior : public AbilityTest {
  protected:
    // Returns the ids of the abilities that were started, in the order of their start.
    std::vector<int32_t> Started() {
        std::vector<int32_t> ids;
        for (const AttackCycleStartedEventArgs& event : started.Events)
            ids.push_back(event.AbilityId);
        return ids;
    }

    void RunTicks(int count) {
        for (int i = 0; i < count; ++i)
            RunTick();
    }
};

TEST_F(Behavior, RunsThePrimaryAbilitiesInTheirOrderAndAllSecondaryOnesAtOnce) {
    const int32_t first = DefineAbility(
        "Cooldown { CooldownInMs { Min { Base: 500 } Max { Base: 500 } }  ScalableInitialCooldownInMs { "
        "Base: "
        "200 } }");
    const int32_t second = DefineAbility();
    const int32_t secondary = DefineAbility();
    Give(first);
    Give(second);
    Give(secondary, "BehaviorType: SECONDARY_ABILITY_TYPE");
    RunTicks(30);
    EXPECT_EQ(Started(), (std::vector{secondary, second})) << "the first cannot start meanwhile";
    RunTicks(2);
    EXPECT_EQ(Started(), (std::vector{secondary, second, secondary, first}));
    RunTicks(31);
    EXPECT_EQ(Started(), (std::vector{secondary, second, secondary, first, secondary, second}));
}

TEST_F(Behavior, MovesOrStandsWhileThereIsNothingToAttack) {
    EventRecorder<MoveBehaviorStartedEventArgs> moves(context.Output);
    EventRecorder<IdleBehaviorStartedEventArgs> idles(context.Output);
    RunTicks(3);
    EXPECT_EQ(idles.Events.size(), 0u) << "the plant was idle already";
    plant.Add<VelocityComponent>();
    RunTicks(3);
    EXPECT_EQ(moves.Events.size(), 1u);
    Give(DefineAbility("Cooldown { CooldownInMs { Min { Base: 500 } Max { Base: 500 } } }"));
    RunTicks(31);
    EXPECT_FALSE(plant.Has<MovingComponent>());
    RunTicks(3);
    EXPECT_EQ(moves.Events.size(), 2u);
    plant.Remove<VelocityComponent>();
    RunTicks(3);
    EXPECT_EQ(idles.Events.size(), 1u);
}

TEST_F(Behavior, PicksAbilitiesByTheirWeight) {
    const int32_t light = DefineAbility(), heavy = DefineAbility(), never = DefineAbility();
    plant.Set<RandomAbilityBehaviorComponent>();
    Give(never);
    RunTicks(3);
    EXPECT_EQ(context.Rng.CallCount(), 3u) << "whether there is a choice or not";
    EXPECT_EQ(Started(), std::vector<int32_t>{});

    Give(light, "Weight: 1");
    Give(heavy, "Weight: 3");
    context.Rng.ResetWithNewSeed(1);
    MtRandom expected(1);
    for (int run = 0; run < 20; ++run) {
        RunTicks(31);
        EXPECT_EQ(started.Events.at(run).AbilityId, expected.Next(4) == 0 ? light : heavy) << run;
    }
    EXPECT_EQ(context.Rng.CallCount(), 20u);
}

TEST_F(Behavior, RespectsCooldownsCountedInUses) {
    const int32_t rare = DefineAbility("Cooldown { CooldownInAbilityUses { Base: 2 } }");
    const int32_t common = DefineAbility();
    Give(rare);
    Give(common);
    RunTicks(31 * 7);
    EXPECT_EQ(Started(), (std::vector{rare, common, common, rare, common, common, rare}));
}

TEST_F(Behavior, StopsWhenTheChargesAreUsedUp) {
    Give(DefineAbility("TriggerData { Trigger: ON_ACTION  HasCharges: true  NumCharges { Base: 3 } }"));
    RunTicks(31 * 5);
    EXPECT_EQ(started.Events.size(), 3u);
}

TEST_F(Behavior, RunsOnlyAbilitiesWithCanActivateOnInactiveUnitWhileAUnitIsInactive) {
    const int32_t usual = DefineAbility(), always = DefineAbility();
    Give(usual);
    Give(always, "CanActivateOnInactiveUnit: true");
    plant.Set<KinematicMovementComponent>();
    RunTicks(32);
    EXPECT_EQ(Started(), (std::vector{always, always}));
    plant.Set<KinematicMovementComponent>(false);
    RunTicks(32);
    EXPECT_EQ(Started(), (std::vector{always, always, usual}));
}

TEST_F(Behavior, CanBeForcedToAnAbility) {
    const int32_t usual = DefineAbility();
    const int32_t forced = DefineAbility("Cooldown { ScalableInitialCooldownInMs { Base: 99000 } }");
    Give(usual);
    Give(forced);
    RunTick();
    const auto force = [&](int32_t ability) {
        plant.Add<ForcePrioritizeAbilityBehaviorComponent>().SetAbilityId(ability);
    };
    force(forced);
    RunTicks(31);
    EXPECT_EQ(Started(), (std::vector{usual, forced})) << "the forced ability waits for the running one";
    RunTicks(31);
    EXPECT_EQ(Started(), (std::vector{usual, forced, usual}));

    force(99);
    RunTicks(99);
    EXPECT_EQ(started.Events.size(), 3u);
    EXPECT_TRUE(plant.Has<ForcePrioritizeAbilityBehaviorComponent>())
        << "the plant waits for an ability that it does not have";
}

TEST_F(Behavior, EndsWithTheBattle) {
    Give(DefineAbility());
    RunTick();
    context.EndOfGameDataTracker.HasDisabledUnitBehaviors = true;
    RunTicks(99);
    EXPECT_EQ(started.Events.size(), 1u);
    EXPECT_EQ(stopped.Events.size(), 1u) << "an ability that has started is finished";
}

}  // namespace
}  // namespace TallowSimCoreLib::Game
