/*
 * Runs small battles to check damage that does not come straight from an attack: damage over time,
 * reflected damage, explosions and damage stopped by armor. Each test places units, applies or
 * gives them actions, and then compares health, tags or recorded events with exact numbers. Units
 * start with 100 health here, and a hit does 10 damage unless the test sets "Damage" itself.
 */
#include <gmock/gmock.h>

#include "combat/schemas/shared/AbilityDefinition.proto.h"
#include "combat/schemas/shared/AbilityEffectDefinition.proto.h"
#include "sim/core/battle/Battle_testing.h"
#include "sim/core/messaging/AbilityEvents.h"
#include "sim/core/messaging/CombatEvents.h"
#include "simcore/components/UnitTagsComponent.proto.h"

namespace TallowSimCoreLib::Game {

namespace {

using IndirectDamageTest = BattleTest;

TEST_F(IndirectDamageTest, DamageOverTimeBeginsAtOnceAndThenFollowsItsRate) {
    GameEntity& plant = AddPlant(
        {2, 1}, "Attributes { InitialStatModifiers { Data { Stat: LIFE_SPAN_DOT  Value { Base: 50 } } } }");
    // Half of the 100 health is gone after this first run, and the second run goes on until the
    // plant is dead.
    Run(30);
    EXPECT_EQ(HealthOf(plant), 50);
    Run();
    EXPECT_FALSE(plant.IsAlive());
}

TEST_F(IndirectDamageTest, ReflectionsBetweenTwoUnitsComeToAnEnd) {
    const std::string thorny = R"(CustomData { key: "Damage" value { Values: 8 } }
        Attributes { ReflectDamage { PercentOfDamageToReflect { Base: 50 }
                                     Targeting { Targeting: TARGET_TYPE_ATTACKER  MaxTargets: 1 } } })";
    GameEntity& plant = AddPlant({2, 1}, thorny);
    GameEntity& zombie = AddZombie({0, 8}, thorny);
    // Recording has to start before the attack. The list is held by reference, so it shows the
    // events that arrive later.
    const auto& hits = Record<UnitDamagedEventArgs>();
    Apply(plant, zombie, {"Attack {}"});
    Run(3);

    std::vector<int32_t> amounts;
    for (const auto& hit : hits)
        amounts.push_back(hit.DamageAmount);
    // Each reflection is half of the hit before it, rounded down: 8, 4, 2, 1, 0. The hit of 0 is
    // still reported, but it is not reflected again, and this ends the chain.
    EXPECT_THAT(amounts, testing::ElementsAre(8, 4, 2, 1, 0));
    // The plant takes the second and the fourth hit, 4 + 1 = 5, which leaves 95.
    EXPECT_EQ(HealthOf(plant), 95);
}

TEST_F(IndirectDamageTest, AnExplosionHitsAllEnemiesAroundItWhateverTheirTags) {
    GameEntity& plant = AddPlant({2, 1}, "Tags: 5");
    GameEntity& centre = AddZombie({2, 6});
    // The immunity names tag 5, which the plant carries. The explosion must hit this zombie all
    // the same.
    GameEntity& hidden = AddZombie({3, 7}, "Attributes { TargetingImmunity { Tags: 5 } }");
    GameEntity& far = AddZombie({2, 4});
    GameEntity& friendly = AddPlant({1, 6});
    const auto& explosions = Record<ExplosionCreatedEventArgs>();
    const std::string further =
        Do({"AddTag { Tag: 1 }"}, "Constraints { SharedActionProcChance {} }") +
        Do({"AddTag { Tag: 2 }"},
           "Constraints { SharedActionProcChance {} } Constraints { HealthThreshold {} }");
    Apply(plant, centre,
          {"Explode { LocationType: EXPLODE_RELATIVE_TO_TARGET  VisualTag: 'big'  TargetPatternId: " +
           std::to_string(DefinePattern(100)) + further + " }"});
    Run();

    EXPECT_EQ(HealthOf(centre), 90);
    EXPECT_EQ(HealthOf(hidden), 90);
    EXPECT_EQ(HealthOf(far), 100);
    EXPECT_EQ(HealthOf(friendly), 100);
    // Both further actions ran on the centre, and each added its tag once.
    EXPECT_THAT(centre.Get<UnitTagsComponent>().Tags(), testing::ElementsAre(1, 2));
    ASSERT_EQ(explosions.size(), 1u);
    EXPECT_EQ(explosions[0].Position, PositionOf(centre));
    EXPECT_EQ(explosions[0].SourceId, plant.Id());
    EXPECT_EQ(explosions[0].VisualTag, "big");
}

TEST_F(IndirectDamageTest, AUnitThatAnExplosionKillsCanExplodeInTheSameTick) {
    GameEntity& plant = AddPlant({2, 1}, R"(CustomData { key: "Damage" value { Values: 100 } })");
    GameEntity& zombie = AddZombie({2, 2});
    const std::string explode =
        Do({"Explode { TargetPatternId: " + std::to_string(DefinePattern(100)) + " }"});
    Give(zombie, {.Trigger = "Trigger: ON_DEATH  TriggerConstraints { SelfDied {} }",
                  .Targeting = kSelf,
                  .Actions = explode,
                  .IntervalInMs = 0});
    Give(plant, {.Targeting = kSelf, .Actions = explode});
    Run();
    EXPECT_FALSE(zombie.IsAlive());
    // The plant's own explosion spares it, so the 10 damage comes from the dying zombie, which
    // exploded once.
    EXPECT_EQ(HealthOf(plant), 90);
}

TEST_F(IndirectDamageTest, AnEmptyStackOfArmorStopsOneHitOnly) {
    GameEntity& plant = AddPlant({2, 1});
    GameEntity& zombie =
        AddZombie({2, 2}, "Attributes { Armor { NumStacks { Base: 1 } StopsDamage: true } }");
    Apply(plant, zombie, {"Attack {}", "Attack {}"});
    // The single stack absorbs the first attack completely, and the second one does its full 10
    // damage.
    EXPECT_EQ(HealthOf(zombie), 90);
}

}  // namespace

}  // namespace TallowSimCoreLib::Game
