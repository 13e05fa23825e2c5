#include "combat/schemas/shared/GameSimDefinition.proto.h"
#include "sim/core/battle/Battle_testing.h"
#include "sim/core/combat/DamageTypeModifierCalculator.h"
#include "sim/core/combat/StatCalculator.h"
#include "sim/core/combat/StatExtensions.h"
#include "sim/core/messaging/CombatEvents.h"
#include "sim/core/values/DamageTypeMatchup.h"
#include "simcore/components/FormationComponent.proto.h"
#include "simcore/components/UnitComponent.proto.h"

namespace TallowSimCoreLib::Game {

namespace {

class StatModifierTest : public BattleTest {
  protected:
    StatModifierTest() {
        Parse(
            R"(DamageTypes { StrongAgainstPercentModifier: 150  DamageTypes { Id: 1  StrongAgainstDamageTypeId: 2 } }
               GlobalParameters { StatusEffectResistancePercentages { Percent: 20 } })",
            *init.MutableGameDefinition());
    }

    static std::string Modify(const std::string& stat, int32_t percent, int32_t timeInMs = 1000) {
        return "ModifyUnitStats { Duration { Timed { TimeInMs { Base: " + std::to_string(timeInMs) +
               " } } } Modifiers { ValueType: PERCENT_VALUE_TYPE  Stat: " + stat +
               " Value { Base: " + std::to_string(percent) + " } } }";
    }

    static std::string Having(const std::string& stat) {
        return "Attributes { InitialStatModifiers { Data { Stat: " + stat + " } } }";
    }

    static int32_t SpeedOf(const GameEntity& unit) {
        return StatCalculator::Calculate(unit, MOVEMENT_SPEED_RAW_STAT);
    }
};

TEST_F(StatModifierTest, AResistedChillStillSlows) {
    GameEntity& zombie = AddZombie({2, 5}, kWalks + Having("CHILL_RESISTANCE_STAT"));
    const auto& added = Record<AddedModifierEventArgs>();
    Apply(AddPlant({2, 1}), zombie, {Modify("CHILL_PERCENT_STAT", -40)});
    Run();
    EXPECT_FALSE(zombie.Has<ChillPercentStatComponent>());
    EXPECT_EQ(PositionOf(zombie).X, 55000 - 60);
    ASSERT_EQ(added.size(), 2u);
    EXPECT_EQ(added[1].StatDiffValue(), -40);
}

TEST_F(StatModifierTest, StunsStopAUnitUnlessItHasTheResistance) {
    GameEntity& plant = AddPlant({2, 1});
    for (auto [stat, resistance] : {std::pair{"FREEZE_STAT", "FREEZE_RESISTANCE_STAT"},
                                    {"STUN_STAT", "STUN_RESISTANCE_STAT"},
                                    {"BUTTER_STAT", "STUN_RESISTANCE_STAT"},
                                    {"SNOTTED_STAT", "STUN_RESISTANCE_STAT"}}) {
        GameEntity& weak = AddZombie({1, 5}, kWalks);
        GameEntity& tough = AddZombie({3, 5}, kWalks + Having(resistance));
        Apply(plant, weak, {Modify(stat, 0)});
        Apply(plant, tough, {Modify(stat, 0)});
        Run(30);
        EXPECT_EQ(PositionOf(weak).X, 55000 - 100) << stat;
        EXPECT_EQ(PositionOf(tough).X, 55000 - 3000) << stat;
    }
}

TEST_F(StatModifierTest, TheDurationDependsOnDamageTypesAndLevels) {
    GameEntity& plant = AddPlant({2, 1}, "DamageTypeId: 1");
    GameEntity& zombie = AddZombie({2, 5}, "DamageTypeId: 2");
    zombie.Get<LevelsComponent>().SetUnitLevel(2);
    Apply(plant, zombie, {Modify("FREEZE_STAT", 0, 3000)});
    EXPECT_EQ(StatExtensions::FindStat(zombie, FREEZE_STAT)->Modifiers()[0].RemainingDuration(), 135 - 27);
    EXPECT_EQ(DamageTypeModifierCalculator::GetMatchup(context, plant, zombie), DamageTypeMatchup::Effective);
}

TEST_F(StatModifierTest, ASpeedRecoversFrom0) {
    GameEntity& zombie = AddZombie({2, 5});
    Apply(zombie, zombie,
          {Modify("MOVEMENT_SPEED_RAW_STAT", -100, 167), Modify("MOVEMENT_SPEED_RAW_STAT", -30, 67)});
    Run(4);
    EXPECT_EQ(SpeedOf(zombie), 0);
    Run();
    EXPECT_EQ(SpeedOf(zombie), 100);
}

TEST_F(StatModifierTest, AnEffectOnAUnitThatIsImmuneToEnemiesIsNotReportedAsNegated) {
    GameEntity& plant = AddPlant({2, 1}, "DamageTypeId: 1");
    const std::string immune = "Attributes { DamageTypeImmunity { DamageTypeId: 1 } }";
    const auto& negated = Record<DamageTypeAttackNegatedEventArgs>();
    Apply(plant, AddZombie({2, 5}, immune + Having("ENEMY_IMMUNITY_STAT")), {Modify("STUN_STAT", 0)});
    EXPECT_TRUE(negated.empty());
    Apply(plant, AddZombie({2, 6}, immune), {Modify("STUN_STAT", 0)});
    EXPECT_EQ(negated.size(), 1u);
}

TEST_F(StatModifierTest, AHasteSpreadsOverAFormationAndASlowBreaksIt) {
    GameEntity& parent = AddZombie({2, 5});
    const std::vector<GameEntity*> children = {&AddZombie({1, 5}), &AddZombie({3, 5})};
    auto& formation = parent.Add<FormationParentComponent>();
    formation.SetCurrentChildCount(2);
    for (GameEntity* child : children) {
        child->Add<FormationChildComponent>().SetParentId(parent.Id());
        formation.MutableChildInstanceIds()->Add(child->Id());
    }

    const auto& added = Record<AddedModifierEventArgs>();
    Apply(parent, *children[0], {Modify("SPEED_PERCENT_STAT", 25)});
    EXPECT_EQ(added.size(), 3u * 3u);
    EXPECT_EQ(SpeedOf(parent), 125);
    EXPECT_EQ(SpeedOf(*children[1]), 125);

    Apply(parent, *children[0], {Modify("SPEED_PERCENT_STAT", 0)});
    EXPECT_FALSE(children[0]->Has<FormationChildComponent>());
    EXPECT_EQ(formation.CurrentChildCount(), 1);
    Apply(parent, parent, {Modify("STUN_STAT", 0)});
    EXPECT_FALSE(children[1]->Has<FormationChildComponent>());
}

}  // namespace

}  // namespace TallowSimCoreLib::Game
