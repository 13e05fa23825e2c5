#include "sim/core/abilities/AbilityApplier.h"

#include "combat/schemas/shared/AbilityEffectDefinition.proto.h"
#include "sim/core/abilities/Ability_testing.h"
#include "sim/core/ending/GameEnder.h"
#include "sim/core/units/UnitDestroyer.h"
#include "sim/core/values/GlobalGameParameters.h"
#include "simcore/components/AbilityUsesCooldownComponent.proto.h"
#include "simcore/components/ModifierDuration.proto.h"
#include "simcore/components/ScoringComponent.proto.h"
#include "simcore/components/StatsComponent.proto.h"
#include "simcore/components/TargetsComponent.proto.h"

namespace TallowSimCoreLib::Game {
namespace {

class UnitsAbilities : public AbilityTest {
  protected:
    UnitsAbilities() {
        for (int i = 1; i <= 9; ++i)
            DefineAbility();
        context.Parameters.CurrentTownLevel = 5;
    }

    GameEntity& SpawnWithBehaviors(const std::string& behaviors, bool isPromoted = false) {
        Define({"Faction: PLANTS  UnitProperties { Plant {} } " + behaviors});
        return Spawn({.Id = ++_lastUnit, .IsPromoted = isPromoted});
    }

    static std::vector<int32_t> Ids(const GameEntity& unit) {
        std::vector<int32_t> ids;
        for (const AbilityEntry& entry : unit.Get<AbilitiesComponent>().Abilities())
            ids.push_back(entry.AbilityId());
        return ids;
    }

  private:
    int32_t _lastUnit = 0;
};

constexpr char kBehaviors[] = R"(
    Behaviors { Id: 3
        Abilities { Id: 1 Type: DEFAULT_ABILITY_TYPE }
        Abilities { Id: 2 Type: PROMOTION_ABILITY_TYPE }
        Abilities { Id: 3 Type: PLANT_FOOD_ABILITY_TYPE }
        Abilities { Id: 4 Type: PROMOTED_PLANT_FOOD_ABILITY_TYPE }
        Abilities { Id: 5 Type: DEFAULT_ABILITY_TYPE MinimumTownLevel: 5 }
        Abilities { Id: 6 Type: DEFAULT_ABILITY_TYPE MinimumTownLevel: 6 } }
    Behaviors { Id: 8
        Abilities { Id: 7 Type: DEFAULT_ABILITY_TYPE } })";

TEST_F(UnitsAbilities, ComeFromTheirBehavior) {
    EXPECT_EQ(Ids(SpawnWithBehaviors("")), std::vector<int32_t>{});
    GameEntity& unit = SpawnWithBehaviors(kBehaviors);
    EXPECT_EQ(Ids(unit), (std::vector{1, 5})) << "from the first behavior, because none has id 0";
    AbilityApplier::ApplyPlantFoodAbilities(context, unit);
    AbilityApplier::ApplyDefaultAbilities(context, unit, 8);
    EXPECT_EQ(Ids(unit), (std::vector{1, 5, 3, 7}));

    GameEntity& promoted = SpawnWithBehaviors(kBehaviors, true);
    AbilityApplier::ApplyPlantFoodAbilities(context, promoted);
    EXPECT_EQ(Ids(promoted), (std::vector{1, 5, 2, 4}));
}

TEST_F(UnitsAbilities, TakeTheirSettingsFromTheBehavior) {
    const GameEntity& unit = SpawnWithBehaviors(R"(
        Behaviors { Abilities { Id: 1  Type: DEFAULT_ABILITY_TYPE  BehaviorType: SECONDARY_ABILITY_TYPE
                                ActionType: ABILITY_ACTION_TYPE_PLANT_FOOD  RandomSelectionWeight: 3
                                CanActivateOnInactiveUnit: true } })");
    const AbilityEntry& entry = unit.Get<AbilitiesComponent>().Abilities()[0];
    EXPECT_EQ(entry.BehaviorType(), SECONDARY_ABILITY_TYPE);
    EXPECT_EQ(entry.ActionType(), ABILITY_ACTION_TYPE_PLANT_FOOD);
    EXPECT_EQ(entry.Weight(), 3);
    EXPECT_TRUE(entry.CanActivateOnInactiveUnit());
}

TEST_F(UnitsAbilities, AreDestroyedWithTheUnit) {
    GameEntity& unit = SpawnWithBehaviors(kBehaviors);
    const InstanceId ability = unit.Get<AbilitiesComponent>().Abilities()[1].EntityId();
    EXPECT_EQ(context.SimObjects.FindSimObject(ability), unit.AbilityEntities[1]);
    UnitDestroyer::DestroyUnit(context, unit);
    EXPECT_EQ(context.SimObjects.FindSimObject(ability), nullptr);
}

TEST_F(UnitsAbilities, ChangeWithTheBehaviorOnceTheUnitHasFinishedItsAttack) {
    GameEntity& unit = SpawnWithBehaviors(kBehaviors);
    RunTick();
    unit.Add<WillChangeBehaviorComponent>().SetNewBehaviorId(8);
    for (int tick = 2; tick <= 31; ++tick) {
        RunTick();
        EXPECT_EQ(Ids(unit), (std::vector{1, 5})) << tick;
    }
    RunTick();
    EXPECT_EQ(Ids(unit), std::vector{7});
    EXPECT_EQ(unit.Get<UnitComponent>().BehaviorId(), 8);
    EXPECT_FALSE(unit.Has<WillChangeBehaviorComponent>());
}

TEST_F(UnitsAbilities, CanActAtOnceWhenTheyAreGiven) {
    AbilityEntry entry;
    entry.SetAbilityId(DefineAbility(R"(TriggerData { Trigger: ON_ACTIVATE }
                                        TimelineGroups { Timelines {} Timelines {} }
                                        TimelineGroups { Constraints { SelfDied {} } Timelines {} })"));
    AbilityApplier::AddAbility(context, plant, entry);
    EXPECT_EQ(Actions(), (std::vector(3, entry.AbilityId())));
    EXPECT_EQ(Ids(plant), std::vector<int32_t>{});
    for (const GameEntity& payload : context.GetGroup(AllOf<PayloadComponent>()))
        EXPECT_EQ(payload.Get<TargetsComponent>().Targets()[0], IdOf(plant));
}

TEST_F(UnitsAbilities, CanStartWithACooldownAndCharges) {
    EventRecorder<ActionCooldownUpdatedEventArgs> cooldowns(context.Output);
    GameEntity& ability = Give(DefineAbility(R"(
        TriggerData { Trigger: ON_DEATH  HasCharges: true  NumCharges { Base: 3 } }
        Cooldown { ScalableInitialCooldownInMs { Base: 1000 }  BroadcastInitialCooldownTimer: true
                   InitialCooldownInAbilityUses: 2 })"));
    EXPECT_TRUE(plant.Has<TriggersOnDeathComponent>());
    EXPECT_EQ(ability.Get<AbilityChargesComponent>().ChargesRemaining(), 3);
    EXPECT_EQ(ability.Get<AbilityUsesCooldownComponent>().UsesRemaining(), 2);
    RunTick();
    ASSERT_EQ(cooldowns.Events.size(), 2u);
    EXPECT_EQ(cooldowns.Events[0].TicksRemaining, 30);
    EXPECT_EQ(cooldowns.Events[1].TicksRemaining, 29);
    EXPECT_EQ(cooldowns.Events[1].TicksTotal, 30);
}

TEST_F(UnitsAbilities, MustHaveADefinition) { EXPECT_THROW(Give(99), std::runtime_error); }

TEST_F(UnitsAbilities, CanOverrideOrReplaceThePrimaryAbility) {
    EventRecorder<RemovedAbilityEventArgs> removed(context.Output);
    const GameEntity& first = Give(1);
    Give(2, "BehaviorType: SECONDARY_ABILITY_TYPE");
    RunTick();
    EXPECT_TRUE(first.Has<AttackingComponent>());

    Give(3, "ApplicationType: OVERRIDE_PRIMARY_ABILITY DurationType: TIMED_DURATION RemainingDuration: 3");
    for (int tick = 1; tick < 3; ++tick) {
        RunTick();
        EXPECT_FALSE(first.Has<AttackingComponent>()) << tick;
    }
    RunTick();
    EXPECT_TRUE(first.Has<AttackingComponent>());
    EXPECT_EQ(Ids(plant), (std::vector{1, 2}));
    ASSERT_EQ(removed.Events.size(), 1u);
    EXPECT_EQ(removed.Events[0].AbilityId, 3);

    Give(4, "ApplicationType: REPLACE_PRIMARY_ABILITY BehaviorType: SECONDARY_ABILITY_TYPE");
    EXPECT_EQ(Ids(plant), (std::vector{2, 4}));
    EXPECT_FALSE(first.IsAlive());
}

TEST_F(UnitsAbilities, CanBeLimitedToANumberOfAttacks) {
    Give(1, "DurationType: ATTACK_CYCLE_DURATION RemainingDuration: 2");
    for (int tick = 1; tick <= 62; ++tick) {
        EXPECT_EQ(Ids(plant).size(), 1u) << tick;
        RunTick();
    }
    RunTick();
    EXPECT_EQ(Ids(plant).size(), 0u);
    EXPECT_EQ(stopped.Events.size(), 2u);
}

TEST_F(UnitsAbilities, ProtectTheirUnitOnlyWhileTheyRun) {
    const int32_t immune = DefineAbility("IsImmuneToEnemiesWhileActive: true");
    const auto isImmune = [&] { return plant.Has<EnemyImmunityStatComponent>(); };
    Give(immune);
    for (int tick = 1; tick <= 30; ++tick) {
        RunTick();
        EXPECT_TRUE(isImmune()) << tick;
    }
    RunTick();
    EXPECT_FALSE(isImmune());

    RunTick();
    EXPECT_TRUE(isImmune());
    Give(1, "ApplicationType: OVERRIDE_PRIMARY_ABILITY");
    RunTick();
    EXPECT_FALSE(isImmune()) << "the ability was interrupted";
}

TEST_F(UnitsAbilities, StopProtectingTheirUnitWhenTheStageIsWon) {
    Give(DefineAbility("IsImmuneToEnemiesWhileActive: true"));
    RunTick();
    ASSERT_TRUE(plant.Has<EnemyImmunityStatComponent>());
    context.ReplaceUnique<ScoringComponent>();
    GameEnder::EndGame(context, GameEndType::Win);
    EXPECT_FALSE(plant.Has<EnemyImmunityStatComponent>());
}

}  // namespace
}  // namespace TallowSimCoreLib::Game
