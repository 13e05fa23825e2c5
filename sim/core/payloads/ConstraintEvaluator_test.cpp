#include <gmock/gmock.h>
#include <set>

#include "combat/schemas/shared/AbilityEffectDefinition.proto.h"
#include "combat/schemas/shared/Range.proto.h"
#include "sim/core/abilities/AbilityApplier.h"
#include "sim/core/abilities/TriggerContext.h"
#include "sim/core/battle/Battle_testing.h"
#include "sim/core/board/GridCellModel.h"
#include "sim/core/combat/ArmorExtensions.h"
#include "sim/core/combat/KilledExtensions.h"
#include "sim/core/messaging/AbilityEvents.h"
#include "sim/core/payloads/ConstraintEvaluator.h"
#include "sim/core/payloads/EffectContext.h"
#include "sim/core/payloads/PayloadFactory.h"
#include "sim/core/runtime/MtRandom.h"
#include "simcore/components/AbilitiesComponent.proto.h"
#include "simcore/components/FormationComponent.proto.h"
#include "simcore/components/GridCellTagsComponent.proto.h"
#include "simcore/components/Movement.proto.h"
#include "simcore/components/StoredComponent.proto.h"
#include "simcore/components/UnitComponent.proto.h"
#include "simcore/components/UnitTagsComponent.proto.h"

namespace TallowSimCoreLib::Game {

namespace {

using testing::ElementsAre;

class ConstraintTest : public BattleTest {
  protected:
    // Returns the initials of the parts of an ability in which the constraint is met: A for actions, T for
    // triggers, G for timeline groups.
    std::string PlacesMet(const std::string& text) {
        ConstraintList constraints;
        Parse(text, *constraints.Add());
        const ConstraintScope scope = {.Context = context,
                                       .Self = EffectContext(plant),
                                       .AbilityId = abilityId,
                                       .Ability = plant.AbilityEntities[0],
                                       .Trigger = trigger,
                                       .TargetId = targetId};
        std::string places;
        for (auto [place, letter] : {std::pair{ConstraintPlace::Action, 'A'},
                                     {ConstraintPlace::Trigger, 'T'},
                                     {ConstraintPlace::TimelineGroup, 'G'}})
            if (ConstraintEvaluator::AllMet(constraints, place, scope)) places += letter;
        return places;
    }

    void ExpectPlaces(std::initializer_list<std::pair<const char*, const char*>> cases) {
        for (auto [constraint, places] : cases)
            EXPECT_EQ(PlacesMet(constraint), places) << constraint;
    }

    static std::string Shared(const std::string& kind, int min, int max) {
        return kind + " { Range { Min { Base: " + std::to_string(min) +
               " } Max { Base: " + std::to_string(max) + " } } }";
    }

    GameEntity& plant = AddPlant({2, 2});
    GameEntity& zombie =
        AddZombie({2, 6}, "Attributes { Armor { ArmorValue { Base: 20 } NumStacks { Base: 2 } } }");
    int32_t abilityId =
        Give(plant, {.Trigger = "Trigger: ON_MANUAL_ACTIVATE  HasCharges: true  NumCharges { Base: 3 }"});
    InstanceId targetId = zombie.Id();
    TriggerContext trigger;
};

TEST_F(ConstraintTest, EachKindWorksOnlyInCertainPartsOfAnAbility) {
    ExpectPlaces({
        {"", ""},
        {"ProcChance { PercentChance { Base: 100 } }", "AT"},
        {"ProcChance {}", ""},
        {"HealthThreshold { HealthPercent { Base: 100 } }", "AT"},
        {"HealthThreshold { HealthPercent { Base: 99 } }", ""},
        {"ArmorThreshold {}", "AT"},
        {"OnlyTriggerOnce {}", ""},
        {"OnlyTriggerNTimes { Count { Base: 5 } }", ""},
        {"BossMastery {}", ""},
        {"MustHaveVisibleTarget {}", "T"},
        {"MustNotHaveVisibleTarget {}", ""},
        {"MustHavePlantsOnBoard {}", "AT"},
        {"DistanceFromHouse { DistanceFromHouseInCentigrids: 250  Comparison: COMPARISON_LESS_THAN_OR_EQUAL "
         "}",
         "AT"},
        {"DistanceFromHouse { DistanceFromHouseInCentigrids: 249  Comparison: COMPARISON_LESS_THAN_OR_EQUAL "
         "}",
         ""},
        {"SelfDied {}", ""},
        {"OtherUnitDied {}", "T"},
        {"ZombieDied {}", ""},
        {"SelfIsKiller {}", ""},
        {"ChargesLeft { ChargeCount { Base: 3 } }", "A"},
        {"ChargesLeft { ChargeCount { Base: 2 } }", ""},
        {"TargetHealthThreshold { Health { Base: 100 } }", "G"},
        {"TargetHealthThreshold { Health { Base: 140 } ShouldIncludeArmor: true }", "G"},
        {"TargetHealthThreshold { Health { Base: 140 } }", ""},
        {"TargetIsUnarmored {}", ""},
        {"SunAmount {}", "AT"},
        {"SunAmount { Amount { Base: 1 } Comparison: COMPARISON_GREATER_OR_EQUAL }", ""},
        {"TimeSinceObstacleDetached { TimeInMs { Base: 1000 } }", "T"},
        {"OrbitingProjectiles {}", "T"},
        {"NumberOfUnits { UnitId: 2  NumUnits { Base: 1 } }", "AT"},
        {"NumberOfUnits { UnitId: 3  NumUnits { Base: 1 } }", ""},
        {"UnitLevel { LevelType: UNIT_LEVEL  LevelValue { Base: 1 } }", "AT"},
        {"UnitLevel { LevelType: UNIT_LEVEL  LevelValue { Base: 2 } }", ""},
        {"SharedTriggerProcChance {}", "T"},
        {"SharedActionProcChance {}", "A"},
        {"SharedTimelineProcChance {}", "G"},
        {"TownLevel {}", "A"},
        {"TownLevel { Level { Base: 1 } }", ""},
        {"Stat { StatType: DAMAGE_STAT  StatValue { Base: 10 } }", "T"},
        {"Stat { StatType: DAMAGE_STAT }", ""},
        {"SelfIsUnarmored {}", "ATG"},
        {"SelfNotInLane { Lane: 1 }", "ATG"},
        {"SelfNotInLane { Lane: 99 }", "ATG"},
        {"SelfNotInLane { Lane: 2 }", ""},
        {"SelfIsPushing {}", ""},
        {"SelfHasStoredUnit {}", "ATG"},
        {"KilledByAbilityWithTags { Tags: 1 }", "T"},
        {"KilledByAbilityWithTags { Tags: 1  MustHaveTags: true }", ""},
        {"DoesNotHaveBehaviorChangeQueued {}", "T"},
        {"CanRepopulateUnitFormation {}", ""},
        {"PreviousBehavior { PreviousBehaviorMustMatch: true }", "A"},
        {"PreviousBehavior {}", ""},
        {"AttackerTags {}", ""},
        {"SelfHasLaneChangeCooldown {}", "ATG"},
        {"OnCellWithTags { Tags: 1  EvaluationType: MUST_NOT_HAVE_ANY_OF }", "T"},
        {"OnCellWithTags { Tags: 1 }", ""},
    });
}

TEST_F(ConstraintTest, ConstraintsDependOnTheStateOfTheUnit) {
    Give(plant, {.Trigger = kOnce, .ActionType = "OrbitingProjectile { RevolutionTimeInMs { Base: 1000 } }"});
    plant.Add<UnitAttachmentTracker>();
    Run(30);
    ArmorExtensions::AddArmorStacks(plant, {{5, 10}, {10, 10}}, false);
    plant.Add<PusherComponent>();
    plant.Add<UnitStorageComponent>();
    plant.Add<WillChangeBehaviorComponent>();
    plant.Add<MoveToAdjacentLaneCooldownComponent>();
    plant.Add<FormationParentComponent>().MutableChildInstanceIds()->Add(-1);
    context.GridCells.FindGridCellEntity({2, 2})->Add<GridCellTagsComponent>().MutableTags()->Add(1);
    zombie.Set<DeadComponent>();

    ExpectPlaces({
        {"ArmorThreshold { ArmorPercent { Base: 50 } }", "AT"},
        {"ArmorThreshold { ArmorPercent { Base: 49 } }", ""},
        {"MustHaveVisibleTarget {}", ""},
        {"MustNotHaveVisibleTarget {}", "T"},
        {"TimeSinceObstacleDetached { TimeInMs { Base: 1000 } }", "T"},
        {"TimeSinceObstacleDetached { TimeInMs { Base: 1033 } }", ""},
        {"OrbitingProjectiles { NumOrbitingProjectiles { Base: 1 } }", "T"},
        {"SelfIsUnarmored {}", ""},
        {"SelfIsPushing {}", "ATG"},
        {"SelfHasStoredUnit { MustHaveUnitInStorage: true }", "ATG"},
        {"DoesNotHaveBehaviorChangeQueued {}", ""},
        {"CanRepopulateUnitFormation {}", "T"},
        {"SelfHasLaneChangeCooldown {}", ""},
        {"OnCellWithTags { Tags: [1, 2] }", "T"},
        {"OnCellWithTags { Tags: [1, 2]  EvaluationType: MUST_HAVE_ALL_OF }", ""},
    });
}

TEST_F(ConstraintTest, ConstraintsCheckTheDeadUnitAndTheTagsOfItsKiller) {
    plant.Get<UnitTagsComponent>().MutableTags()->Add(7);
    const GameEntity& payload = PayloadFactory::CreatePayload(context, plant, {}, {});
    KilledExtensions::AddKiller(zombie, payload);
    trigger = {.DeadUnit = &zombie, .SourcePayload = &payload};
    ExpectPlaces({
        {"ZombieDied {}", "T"},
        {"SelfIsKiller {}", "T"},
        {"KilledByAbilityWithTags { Tags: [6, 7]  MustHaveTags: true }", "T"},
        {"KilledByAbilityWithTags { Tags: [6, 7] }", ""},
        {"AttackerTags { Tags: 7  DoesHaveTags: true }", "T"},
        {"AttackerTags { Tags: [6, 7]  DoesHaveTags: true }", ""},
        {"AttackerTags { Tags: [6, 7] }", ""},
        {"AttackerTags { Tags: 6 }", "T"},
    });

    trigger.DeadUnit = &plant;
    ExpectPlaces({{"SelfDied {}", "T"}, {"OtherUnitDied {}", ""}, {"ZombieDied {}", ""}});
}

TEST_F(ConstraintTest, ACellHasNeitherHealthNorArmor) {
    targetId = context.GridCells.FindGridCellEntity({0, 0})->Id();
    ExpectPlaces({{"TargetHealthThreshold {}", ""}, {"TargetIsUnarmored {}", "G"}});
}

TEST_F(ConstraintTest, AFailedConstraintSkipsLaterRollsAndSelectsTheAlternativeEffects) {
    const std::string chance = "Constraints { ProcChance { PercentChance { Base: 100 } } }";
    const std::string sun = "Constraints { SunAmount { Amount { Base: 100 } } }";
    const std::string otherwise =
        "Effects { ConstraintBehavior: CONSTRAINTS_MUST_BE_FALSE  Effect { AddTag { Tag: 2 } } }";
    for (auto [constraints, draws] : {std::pair{chance + sun, 1u}, {sun + chance, 0u}}) {
        GameEntity& unit = AddPlant({0, static_cast<int32_t>(draws)});
        Give(unit, {.Trigger = kOnce,
                    .Targeting = kSelf,
                    .Actions = Do({"AddTag { Tag: 1 }"}, constraints + otherwise)});
        const uint64_t before = context.Rng.CallCount();
        Run();
        EXPECT_EQ(context.Rng.CallCount() - before, draws);
        EXPECT_THAT(unit.Get<UnitTagsComponent>().Tags(), ElementsAre(2));
    }
}

TEST_F(ConstraintTest, OneActionIsChosenAmongThoseWithASharedChanceAndComesLast) {
    const auto action = [](int state, const std::string& constraints) {
        return Do({"AddTag { Tag: " + std::to_string(state) + " }"}, constraints);
    };
    const auto shared = [](int min, int max) {
        return "Constraints { " + Shared("SharedActionProcChance", min, max) + " }";
    };
    Give(plant, {.Targeting = kSelf,
                 .Actions = action(1, shared(75, 99)) + action(2, shared(0, 74)) +
                            action(3, shared(100, 999) + "Constraints { SelfIsPushing {} }") + action(4, ""),
                 .IntervalInMs = 0});

    int rare = 0;
    for (int i = 0; i < 200; ++i) {
        MtRandom expected = context.Rng;
        const int32_t chosen = expected.Next(0, 100) < 75 ? 2 : 1;
        plant.Get<UnitTagsComponent>().ClearTags();
        Run();
        ASSERT_THAT(plant.Get<UnitTagsComponent>().Tags(), ElementsAre(4, chosen));
        rare += chosen == 1;
    }
    EXPECT_GT(rare, 0);
}

TEST_F(ConstraintTest, AbilitiesAndTimelineGroupsCanAlsoHaveASharedChance) {
    const auto& started = Record<AttackCycleStartedEventArgs>();
    for (int min : {0, 50}) {
        const std::string group = "TimelineGroups { Constraints { " +
                                  Shared("SharedTimelineProcChance", 0, 0) +
                                  " } Timelines {} AnimationType: ";
        AbilityEntry entry;
        entry.SetAbilityId(DefineAbility("TriggerData { Trigger: ON_ACTION  TriggerConstraints { " +
                                         Shared("SharedTriggerProcChance", min, min + 49) + " } }" + group +
                                         "SPECIAL_ABILITY }" + group + "PASSIVE_ABILITY }"));
        AbilityApplier::AddAbility(context, plant, entry);
    }
    const uint64_t before = context.Rng.CallCount();
    Run(60);

    EXPECT_EQ(context.Rng.CallCount() - before, 120u);
    std::set<std::pair<int32_t, int>> played;
    for (const auto& event : started)
        played.insert({event.AbilityId, event.AnimLinkId});
    EXPECT_EQ(played.size(), 4u);
}

}  // namespace

}  // namespace TallowSimCoreLib::Game
