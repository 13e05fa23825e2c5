/*
 * Plays short battles to check what ability actions do to units, from their text definitions to
 * the events they cause. A unit gets an ability through Give, or effects are applied directly
 * through Apply, whose first argument is the source and whose second is the target. Event lists
 * are requested from Record before the action, and the tests then compare health, components and
 * events. The expected health assumes that a unit starts with 100 and that a hit takes 10, unless
 * the unit's data says otherwise.
 */
#include <gmock/gmock.h>

#include "combat/schemas/shared/AbilityDefinition.proto.h"
#include "combat/schemas/shared/AbilityEffectDefinition.proto.h"
#include "sim/core/battle/Battle_testing.h"
#include "sim/core/board/GridCellModel.h"
#include "sim/core/messaging/AbilityEvents.h"
#include "sim/core/messaging/CombatEvents.h"
#include "sim/core/messaging/UnitEvents.h"
#include "sim/core/runtime/MtRandom.h"
#include "simcore/components/ArmingComponent.proto.h"
#include "simcore/components/StateComponent.proto.h"

namespace TallowSimCoreLib::Game {

namespace {

using testing::ElementsAre;
using AbilityActionTest = BattleTest;

// The zombie stops for as long as it has a visible target within 40 centrids, and walks again once
// the plant is dead.
TEST_F(AbilityActionTest, AZombieWalksUntilItHasAPlantToBiteAndThenWalksOn) {
    GameEntity& plant = AddPlant({2, 1}, R"(CustomData { key: "Health" value { Values: 20 } })");
    GameEntity& zombie = AddZombie({2, 2}, kWalks);
    Give(zombie, {.Trigger = "Trigger: ON_ACTION  TriggerConstraints { MustHaveVisibleTarget {} }",
                  .Targeting = "Targeting: TARGET_TYPE_ENEMIES  MaxTargets: 1  TargetingStrategy { Lane { "
                               "Lanes { ForwardDistanceInCentrids: 40 } } }"});
    // The first bite must land in tick 21, not earlier. It takes half of the plant's 20 health.
    Run(20);
    EXPECT_EQ(HealthOf(plant), 20);
    Run(1);
    EXPECT_EQ(HealthOf(plant), 10);
    // Long enough for the second bite, which takes the last 10.
    Run(31);
    EXPECT_FALSE(plant.IsAlive());
    EXPECT_EQ(PositionOf(zombie).X, 23000);
    // X falls as a zombie walks, so a smaller value shows that it moves again.
    Run(40);
    EXPECT_LT(PositionOf(zombie).X, 23000);
}

TEST_F(AbilityActionTest, AnAppliedAbilityIsRemovedAfterItsDuration) {
    GameEntity& plant = AddPlant({2, 1});
    GameEntity& zombie = AddZombie({2, 5});
    const auto& added = Record<AddedAbilityEventArgs>();
    const int32_t id = DefineAbility(AbilityText{.IntervalInMs = 0}.ToString());
    // The duration counts attacks, not time.
    Apply(plant, plant,
          {"ApplyAbility { AbilityId: " + std::to_string(id) +
           " Duration { Attacks { NumAttacks { Base: 3 } } } }"});
    // Without an interval, ten ticks leave time for more than three attacks, so 70 health shows
    // that the ability stopped after the third.
    Run(10);
    EXPECT_EQ(added.size(), 1u);
    EXPECT_EQ(HealthOf(zombie), 70);
    EXPECT_TRUE(plant.AbilityEntities.empty());
}

TEST_F(AbilityActionTest, ChangesBehaviorAndState) {
    const int32_t id = DefineAbility(AbilityText{}.ToString());
    // The first behavior has no ability, so the plant can hit the zombie only after the switch to
    // behavior 1.
    GameEntity& plant =
        AddPlant({2, 1}, "Behaviors {} Behaviors { Id: 1  Abilities { Type: DEFAULT_ABILITY_TYPE  Id: " +
                             std::to_string(id) + " } }");
    GameEntity& zombie = AddZombie({2, 5});
    const auto& states = Record<ChangedStateEventArgs>();
    Apply(plant, plant, {"ChangeBehaviorState { BehaviorId: 1 }", "ChangeState { StateId: 4 }"});
    Run();
    EXPECT_EQ(HealthOf(zombie), 90);
    ASSERT_EQ(states.size(), 1u);
    EXPECT_EQ(states[0].StateId, 4);
    EXPECT_EQ(plant.Get<StateComponent>().StateId(), 4);
}

TEST_F(AbilityActionTest, UnarmWorksOnTheSourceAndAutoArmOnlyOnUnitsThatAreArming) {
    GameEntity& mine = AddPlant({2, 1}, "Attributes { ArmTime { ArmTimeInMs { Base: 9000 } } }");
    GameEntity& other = AddPlant({2, 2});
    const auto& armed = Record<UnitArmedEventArgs>();
    const auto& unarmed = Record<UnitUnarmedEventArgs>();
    // Unarm acts on the source `mine`, and AutoArm on the target `other`. The target is not
    // arming, so no armed event may follow.
    Apply(mine, other, {"Unarm { ArmTimeInMs: 1000 }", "AutoArm {}"});
    // 1000 ms are 30 ticks. The plant's own arming time of 9000 ms no longer counts.
    EXPECT_EQ(mine.Get<ArmingComponent>().TicksRemaining(), 30);
    EXPECT_EQ(unarmed.size(), 1u);
    EXPECT_TRUE(armed.empty());

    Apply(other, mine, {"AutoArm {}"});
    EXPECT_FALSE(mine.Has<ArmingComponent>());
    EXPECT_EQ(armed.size(), 1u);

    Apply(mine, other, {"Unarm { ArmTimeInMs: 1000 }"});
    // One tick short of the 30, so the mine must still be arming. The two ticks after that go past
    // the end.
    Run(29);
    EXPECT_EQ(armed.size(), 1u);
    Run(2);
    EXPECT_EQ(armed.size(), 2u) << "after the arming time it is armed by itself";
}

TEST_F(AbilityActionTest, AnAbilityCanBeActivatedManuallyWhileItHasCharges) {
    GameEntity& plant = AddPlant({2, 1});
    GameEntity& zombie = AddZombie({2, 5});
    const int32_t id =
        Give(plant, {.Trigger = "Trigger: ON_MANUAL_ACTIVATE  HasCharges: true  NumCharges { Base: 1 }",
                     .IntervalInMs = 0});
    const auto& restored = Record<RestoredChargesEventArgs>();
    // The first activation uses the only charge. The ID 99 matches no ability, so the second
    // activation has no charge to spend and the zombie is hit once.
    Apply(plant, plant,
          {"ManualActivateAbility {}", "RestoreCharges { AbilityId: 99 }", "ManualActivateAbility {}"});
    Run();
    EXPECT_EQ(HealthOf(zombie), 90);
    Apply(plant, plant,
          {"RestoreCharges { AbilityId: " + std::to_string(id) + " }", "ManualActivateAbility {}"});
    Run();
    EXPECT_EQ(HealthOf(zombie), 80);
    // Restoring the unknown ID 99 must not cause an event, so just the second Apply counts.
    ASSERT_EQ(restored.size(), 1u);
    EXPECT_EQ(restored[0].TotalCharges, 1);
}

TEST_F(AbilityActionTest, AChainJumpsToNeighboursAndDrawsARandomNumberAfterEachHit) {
    struct Case {
        int MaxHits, Percent;
        size_t Hits;
    };
    GameEntity& plant = AddPlant({2, 0});
    // Each zombie is a diagonal neighbour of the one before. The extra one in {0, 8} is too far
    // away for the chain.
    const std::vector<InstanceId> zombies = {AddZombie({2, 3}).Id(), AddZombie({3, 4}).Id(),
                                             AddZombie({4, 5}).Id()};
    AddZombie({0, 8});
    const std::string pattern = std::to_string(DefinePattern(50));
    // A limit of 2 stops the chain early, while a limit of 9 ends at three hits because no new
    // neighbour is left. A chance of 0 still allows the first hit, but -1 prevents even that.
    for (const Case& each : {Case{2, 100, 2}, {9, 100, 3}, {9, 0, 1}, {9, -1, 0}}) {
        const auto& hops = Record<ChainActionGeneratedEventArgs>();
        const auto& hits = Record<UnitDamagedEventArgs>();
        const uint64_t before = context.Rng.CallCount();
        // kOnce keeps the abilities of earlier cases from firing again, which would add to the
        // counts of this case.
        Give(plant, {.Trigger = kOnce,
                     .ActionType = "Chain { TargetPatternId: " + pattern +
                                   " MaxHits { Base: " + std::to_string(each.MaxHits) +
                                   " } PercentChanceToChain { Base: " + std::to_string(each.Percent) + " } }",
                     .IntervalInMs = 0});
        Run();
        // A number is drawn even after the last hit. An extra or missing draw would shift the
        // random numbers that the rest of the battle gets.
        EXPECT_EQ(context.Rng.CallCount() - before, each.Hits);
        ASSERT_EQ(hops.size(), each.Hits);
        ASSERT_EQ(hits.size(), each.Hits);
        for (size_t i = 0; i < each.Hits; ++i) {
            EXPECT_EQ(hops[i].FromInstanceId, i == 0 ? plant.Id() : zombies[i - 1]);
            EXPECT_EQ(hops[i].ToInstanceId, zombies[i]);
        }
    }
}

TEST_F(AbilityActionTest, ADeathSpotTriggerActsOnTheCellOfADeathIfTheCellIsFree) {
    GameEntity& plant = AddPlant({2, 1}, R"(CustomData { key: "Damage" value { Values: 60 } })");
    GameEntity& inTheOpen = AddZombie({2, 5});
    GameEntity& onThePlant = AddZombie({2, 1});
    const auto& impacts = Record<UnitImpactedEventArgs>();
    const std::vector<std::string> effects = {"Attack {}", "DeathSpotTrigger { " + Do({"Impact {}"}) + " }"};
    // Damage of 60 leaves 40 of 100 health after the first round and kills in the second. The
    // check at the start of each round shows that a hit without a death causes no impact.
    for (int hit = 0; hit < 2; ++hit) {
        EXPECT_TRUE(impacts.empty());
        Apply(plant, inTheOpen, effects);
        Apply(plant, onThePlant, effects);
        Run();
    }
    // Both zombies die, but the plant still stands on {2, 1}, so that cell is not free and gets no
    // impact.
    ASSERT_EQ(impacts.size(), 1u);
    EXPECT_EQ(impacts[0].TargetId, context.GridCells.FindGridCellEntity({2, 5})->Id());
}

TEST_F(AbilityActionTest, ALockedAbilityWithAPatternKeepsItsOwnUnitAsTarget) {
    GameEntity& plant = AddPlant({2, 1});
    // The hit leaves the plant at 90, so a single heal of 4 on itself ends at 94.
    Apply(AddZombie({2, 5}), plant, {"Attack {}"});
    Give(plant,
         {.Targeting =
              "Targeting: TARGET_TYPE_SELF  IsLockedToTargets: true  TargetingStrategy { TargetPattern {} }",
          .Actions = Do({"Heal { HealAmount { Base: 4 } }"})});
    Run();
    EXPECT_EQ(HealthOf(plant), 94);
}

TEST_F(AbilityActionTest, CellsIgnoreActionsThatAreMeantForUnits) {
    GameEntity& plant = AddPlant({2, 1});
    const std::string cells =
        "Targeting: TARGET_TYPE_BOARD_LOCATION  MaxTargets: 9  TargetingStrategy { BoardLocation { "
        "TargetPatternId: " +
        std::to_string(DefinePattern(0)) + " } }";
    const std::string actions = Do({"Attack {}", "Destroy {}", "Knockback {}", "Impact {}"});
    const auto& impacts = Record<UnitImpactedEventArgs>();
    const std::string secondary = "BehaviorType: SECONDARY_ABILITY_TYPE";
    // The projectile flies for 100 ms, which is 3 ticks, so it lands well within the ten ticks
    // below.
    Give(plant,
         {.Trigger = kOnce,
          .Targeting = cells,
          .ActionType = "LobberProjectile { FlightTimeInMs: 100  OnlyHitsTarget: true }",
          .Actions = actions},
         secondary);
    // These criteria ask about units, so with a cell as the candidate they must find no target.
    for (const char* criterion : {"SpecificUnit {}", "Direction {}", "DirectionCompareToSelf {}"})
        Give(plant,
             {.Trigger = kOnce,
              .Targeting = cells + " TargetCriteria { " + criterion + " }",
              .Actions = actions},
             secondary);
    Run(10);

    const GameEntity& cell = *context.GridCells.FindGridCellEntity({2, 1});
    EXPECT_TRUE(cell.IsAlive());
    // Attack and Destroy must leave no trace on the cell. An impact is allowed, but the count of 1
    // leaves room for just one of the four abilities to reach the cell.
    EXPECT_FALSE(cell.Has<DeadComponent>() || cell.Has<PredictedDamageComponent>());
    EXPECT_EQ(impacts.size(), 1u);
}

TEST_F(AbilityActionTest, TagsDecideWhichUnitsAreTargetedAndAddingATagTwiceChangesNothing) {
    GameEntity& plant = AddPlant({2, 1});
    GameEntity& zombie = AddZombie({2, 5});
    Give(plant, {.IntervalInMs = 0});
    const auto& added = Record<AddedTagEventArgs>();
    const auto& removed = Record<RemovedTagEventArgs>();
    struct Step {
        GameEntity& Unit;
        const char* Effect;
        bool IsHit;
    };
    // The steps build on each other, so their order matters. With the requirement, the zombie can
    // be hit only by a unit that has tag 1, and with the immunity only by one that does not.
    // Additions come twice but a single removal must undo them, which shows that they are not
    // counted.
    for (const Step& step : {Step{zombie, "AddTargetingRequirement { Tag: 1 }", false},
                             {zombie, "AddTargetingRequirement { Tag: 1 }", false},
                             {plant, "AddTag { Tag: 1 }", true},
                             {plant, "AddTag { Tag: 1 }", true},
                             {zombie, "AddTargetingImmunity { Tag: 1 }", false},
                             {zombie, "AddTargetingImmunity { Tag: 1 }", false},
                             {zombie, "RemoveTargetingImmunity { Tag: 1 }", true},
                             {plant, "RemoveTag { Tag: 1 }", false},
                             {plant, "RemoveTag { Tag: 1 }", false},
                             {zombie, "RemoveTargetingRequirement { Tag: 1 }", true}}) {
        // Read anew in each step, because the damage of earlier steps remains.
        const int32_t health = HealthOf(zombie);
        Apply(step.Unit, step.Unit, {step.Effect});
        Run();
        EXPECT_EQ(HealthOf(zombie) < health, step.IsHit) << step.Effect;
    }
    // The repeated AddTag and RemoveTag must send no event of their own.
    EXPECT_EQ(added.size(), 1u);
    EXPECT_EQ(removed.size(), 1u);
}

}  // namespace

}  // namespace TallowSimCoreLib::Game
