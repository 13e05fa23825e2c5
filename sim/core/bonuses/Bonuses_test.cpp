/*
 * Tests the bonuses through whole battles: each test enables one bonus, plays out a few events,
 * and checks the score of a win or the plant food in the bank. The fixture starts in the last
 * stage, because bonuses of the whole battle are paid only there. The definitions and states that
 * a test sets add to those of the fixture. Recorders have to be created before the events that
 * they should catch. The last test covers the cascade meter instead of a bonus.
 */
#include <vector>

#include "combat/schemas/shared/GameModeConfig.proto.h"
#include "combat/schemas/shared/GameSimDefinition.proto.h"
#include "combat/schemas/shared/ScoringDefinition.proto.h"
#include "sim/core/battle/Inputs_testing.h"
#include "sim/core/battle/Rules_testing.h"
#include "sim/core/battle/SimState.h"
#include "sim/core/geometry/GridCell.h"
#include "sim/core/messaging/BattleEvents.h"
#include "sim/core/messaging/ScoreEvents.h"
#include "sim/core/messaging/UnitEvents.h"
#include "sim/core/runtime/UnitId.h"
#include "sim/core/scoring/ScoreModel.h"
#include "simcore/messages/CheatLoseGameMessage.proto.h"
#include "simcore/messages/CheatSetUnitLevel.proto.h"
#include "simcore/messages/CheatWinGameMessage.proto.h"
#include "simcore/messages/GameInitMessage.proto.h"
#include "simcore/messages/PlaceLoadoutUnitMessage.proto.h"

namespace TallowSimCoreLib::Game {

namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// The last stage of a battle whose zombies have a total score of 2000.
class Bonuses : public RulesTest {
  protected:
    Bonuses() {
        SetDefinition(
            "Resources { PlantFoodUsesMax: 9 }  GameModeConfig { DisableLoseByZombieReachingHouse: true }");
        SetState("BattleData { CurrentStageIndex: 1  ScoringRecords { NominalTotalScore: 2000 } }");
    }

    // The name is the end of an enum value, so "Herding" enables ScoreBonusTypeHerding. The
    // scoring text holds the settings of that bonus.
    void Enable(const std::string& bonus, const std::string& scoring) {
        SetDefinition("GameModeConfig { EnabledBonuses: ScoreBonusType" + bonus + " }  ScoringDefinition { " +
                      scoring + " }");
    }
    void Kill(const GameEntity& killer, const GameEntity& victim) {
        Apply(killer, victim, {"Destroy { ShouldGenerateScore: true }"});
        // Lets the sim handle this death before the test goes on, so that kills are counted one
        // after the other.
        Run();
    }
    int32_t ScoreOfAWin() {
        // Recording starts before the win is sent, since the end event is dispatched while that
        // message is handled.
        const auto& ends = Record<SimEndedEventArgs>();
        Send<CheatWinGameMessage>();
        return ends.at(0).ScoreRecords.TotalScore();
    }
};

// Lanes 1 and 3 tie with two kills each, and the lower lane wins although lane 3 had its kills
// first. Lanes 5 and -1 are off the board, so the three kills in lane 5 do not count. Two kills at
// 5 percent are 10 percent of 2000, which is 200.
TEST_F(Bonuses, HerdingPaysForTheFirstLaneWithTheMostKills) {
    Enable("Herding", "ZombiesKilledInLane { PercentScoreModifierPerZombie: 5 }");
    const GameEntity& plant = AddPlant({0, 0});
    for (int32_t lane : {0, 3, 3, 1, 1, 5, 5, 5, -1})
        Kill(plant, AddZombie({lane, 5}));
    const auto& paid = Record<HerdingBonusGeneratedEventArgs>();
    EXPECT_EQ(ScoreOfAWin(), 200);
    EXPECT_EQ(paid.at(0).LaneWithMostZombiesKilled, 1);
}

// Only the first zombie counts, because damage type 1 is strong against type 2 but not against
// itself. 50000 thousandths of a percent are 50 percent of 100000. The product 100000 * 50000 is 5
// billion, more than 32 bits can hold, so the calculation needs a wider type.
TEST_F(Bonuses, ElementalPaysForEffectiveKillsWithoutOverflowing) {
    Enable("Elemental", "ElementalBonus { PercentMilleScoreModifierPerZombie: 50000 }");
    SetState("BattleData { ScoringRecords { NominalTotalScore: 100000 } }");
    SetDefinition(
        "DamageTypes { StrongAgainstPercentModifier: 150  WeakAgainstPercentModifier: 50  DamageTypes { Id: "
        "1  StrongAgainstDamageTypeId: 2 }  DamageTypes { Id: 2 } }");
    const GameEntity& plant = AddPlant({0, 0}, "DamageTypeId: 1");
    for (const char* type : {"DamageTypeId: 2", "DamageTypeId: 1"})
        Kill(plant, AddZombie({0, 5}, type));
    EXPECT_EQ(ScoreOfAWin(), 50000);
}

// Zombies reach the house in lanes 1 and 4, and lane 7 is not on the board. That leaves three of
// the five lanes at 10 percent each, so 30 percent of 2000. The fixture turns off the loss for a
// zombie in the house, which lets the battle go on to a win.
TEST_F(Bonuses, LaneDefensePaysForLanesInWhichNoZombieReachedTheHouse) {
    Enable("LaneDefense", "LaneDefense { PercentScoreModifier: 10 }");
    const auto& removed = Record<UnitRemovedEventArgs>();
    for (int32_t lane : {1, 1, 4, 7})
        AddZombie({lane, -1});
    Run();
    ASSERT_EQ(removed.size(), 4u);
    EXPECT_TRUE(removed[0].ReachedHouse);
    EXPECT_EQ(ScoreOfAWin(), 600);
}

TEST_F(Bonuses, FirstStrikeCountsTheBossDamageBeforeAPlantIsHurt) {
    Enable("FirstStrike", "FirstStrike { PercentScoreModifier: 10  PercentHealthTrackAmount: 25 }");
    const GameEntity& plant = AddPlant({0, 0});
    const GameEntity& boss = AddZombie({0, 5}, "UnitProperties { Zombie { IsBoss: true } }");
    // Six hits take 60 health. Only two full steps of 25 fit into that, so the bonus is 2 * 10
    // percent of 2000, or 400. The boss then hurts the plant, which ends the count, so the kill
    // afterwards adds nothing to the 60.
    for (int hit = 0; hit < 6; ++hit)
        Apply(plant, boss, {"Attack {}"});
    Apply(boss, plant, {"Attack {}"});
    Kill(plant, boss);
    const auto& paid = Record<FirstStrikeBonusGeneratedEventArgs>();
    EXPECT_EQ(ScoreOfAWin(), 400);
    EXPECT_EQ(paid.at(0).BossHealthRemoved, 60);
}

TEST_F(Bonuses, EndurancePaysForDamageTakenMinusAPenaltyForLostPlants) {
    Enable("Endurance", R"(EnduranceBonus { StartingCounter: 10  CounterScoreMultiplierPercentMille: 1000
        DamagePointsBaseForCounterBonus: 4  DamagePointsLevelMultiplierPercentForCounterBonus: 200
        HealthPointsForCounterPenalty: 50  PlantKilledAdditionalCounterPenalty: 3 })");
    const GameEntity& plant = AddPlant({0, 0});
    const GameEntity& zombie = AddZombie({0, 5});
    Apply(zombie, plant, {"Attack {}"});  // counts as 10 points of damage
    // Neither a plant that hurts itself nor damage to a zombie counts. The two hits by the zombie
    // give 10 + 5 = 15 points, and at 4 points for each step that makes 3 after rounding down.
    Apply(plant, plant, {"Attack {}"});
    Apply(plant, zombie, {"Attack {}"});
    Send<CheatSetUnitLevelMessage>(zombie.Id(), 2);
    Apply(zombie, plant, {"Attack {}"});  // 10 points again, but they count as 5: the zombie has level 2 now
    // Counts as 200 points of lost health: 50 for the plant's health, and 3 * 50 as an additional penalty.
    Kill(zombie, plant);

    const auto& paid = Record<EnduranceBonusGeneratedEventArgs>();
    // Each step of the counter is worth 1000 thousandths of a percent, so 1 percent of 2000, or 20
    // points. The counter ends at 10 + 3 - 4 = 9, which gives 180.
    EXPECT_EQ(ScoreOfAWin(), 20 * (10 + 3 - 4));
    EXPECT_EQ(paid.at(0).DamageCounterBonus, 3);
    EXPECT_EQ(paid.at(0).HealthCounterPenalty, 4);
}

class QuickWin : public Bonuses {
  protected:
    QuickWin() { Enable("QuickWin", "EndOfLevel { QuickWinTimeInMs: 20000  QuickWinPercentModifier: 5 }"); }
};

TEST_F(QuickWin, PaysOnceForTheWholeSecondsSavedInAllStages) {
    SetState("SimState { TotalRunningTicks: 290 }");
    EXPECT_EQ(ScoreOfAWin(), 100);
    // A second win request is still acknowledged, but the battle does not end again and no bonus
    // is paid again.
    EXPECT_EQ(Send<CheatWinGameMessage>(), "CheatWinGame CheatWon");
}

TEST_F(QuickWin, PaysNothingForTheFirstStage) {
    // Replaces the stage index 1 of the fixture, so the same win now happens in the first stage.
    init.MutableGameState()->MutableBattleData()->SetCurrentStageIndex(0);
    EXPECT_EQ(ScoreOfAWin(), 0);
}

TEST_F(QuickWin, PaysNothingForALoss) {
    // The reply lists the events in order, so a paid bonus would show up before SimEnded.
    EXPECT_EQ(Send<CheatLoseGameMessage>(), "CheatLoseGame CheatLost SimEnded");
}

TEST_F(Bonuses, AreAllActiveWithoutAGameModeAndAllInactiveIfItsListIsEmpty) {
    SetDefinition("ScoringDefinition { EndOfLevel { QuickWinTimeInMs: 5000 } }");
    // Copied before the first win. The battle with a game mode but no listed bonuses ends without
    // any bonus event, and the copy without a game mode pays in the order of the rule table:
    // endurance, quick win, lane defense.
    GameInitMessage withoutMode = init;
    withoutMode.MutableGameDefinition()->ClearGameModeConfig();
    EXPECT_EQ(Send<CheatWinGameMessage>(), "CheatWinGame CheatWon SimEnded");

    // Declared before the state that is built on it, so it is destroyed after it.
    GameContext other;
    SimState state(other);
    state.Initialize(std::make_shared<GameInitMessage>(withoutMode));
    EXPECT_EQ(InputSender(other).Send<CheatWinGameMessage>(),
              "CheatWinGame CheatWon ScoreValueChanged EnduranceBonusGenerated QuickWinBonusGenerated "
              "ScoreValueChanged "
              "ScoreValueChanged LaneDefenseBonusGenerated SimEnded");
}

TEST_F(Bonuses, SymmetryPaysOnceForEachMirroredColumn) {
    Enable("Symmetry", "Symmetry { PercentScoreModifier: 30 }");
    const UnitId a = DefinePlant(), b = DefinePlant();
    // Columns 0 and 2 are mirrored around the middle row. Column 1 is not, since its top plant is
    // a and its bottom plant is b.
    const std::vector<UnitId> columns[] = {{a, b, a, b, a}, {a, b, a, a, b}, {b, b, a, b, b}};
    for (int32_t column = 0; column < 3; ++column)
        for (int32_t row = 0; row < 5; ++row)
            Spawn(columns[column][row], {row, column});
    // Column 3 matches above and below but lacks its middle plant, so it pays only after the next
    // spawn. The expected order is 2, 0, 3 because each check goes from right to left. Three
    // payments of 30 make 90, and the extra tick pays nothing more.
    for (int32_t row : {0, 1, 3, 4})
        Spawn(a, {row, 3});
    Run();
    Spawn(a, {2, 3});
    Run(2);
    EXPECT_THAT(ScoreModel::GetRecords(context).ColumnsWithSymmetryBonus(), ElementsAre(2, 0, 3));
    EXPECT_EQ(Bank(PLANT_FOOD), 90);
}

TEST_F(Bonuses, APlantInEveryColumnPaysOnceAndPlantsOffTheBoardDoNotCount) {
    Enable("PlantInEveryColumn", "PlantInEveryColumn { PercentScoreModifier: 40 }");
    const UnitId plant = DefinePlant();
    const auto& paid = TicksOf<PlantInEveryColumnBonusGeneratedEventArgs>();
    // The plant in column -1 fills no column, and the columns after 6 are still empty, so the
    // first tick pays nothing. The wide plant in column 7 fills the rest in the second tick. The
    // plant at row 3 changes the layout once more, without a second payment.
    for (int32_t column : {-1, 0, 1, 2, 3, 4, 5, 6})
        Spawn(plant, {0, column});
    Run();
    AddPlant({1, 7}, "Hitbox { WidthInCentigrids: 200 }");
    Run();
    Spawn(plant, {3, 3});
    Run();
    EXPECT_THAT(paid, ElementsAre(2));
    EXPECT_EQ(Bank(PLANT_FOOD), 40);
}

TEST_F(Bonuses, APlantOfEveryPacketPaysOnce) {
    Enable("EveryLoadoutUnitUsed", "EveryLoadoutUnitUsed { PercentScoreModifier: 50 }");
    for (UnitId id : {DefinePlant(), DefinePlant()})
        SetState("LoadoutData { PlantLoadout { UnitId: " + std::to_string(id) + " } }");
    const auto& paid = Record<EveryLoadoutUnitUsedBonusGeneratedEventArgs>();
    int32_t column = 0;
    // The second plant of packet 0 does not replace one of packet 1. The third placement, in
    // column 2, completes the set and is the cell in the event. The fourth pays nothing.
    for (int32_t packet : {0, 0, 1, 1})
        Send<PlaceLoadoutUnitMessage>(packet, GridCell{3, column++});
    ASSERT_EQ(paid.size(), 1u);
    EXPECT_EQ(paid[0].SourceGridCell, (GridCell{3, 2}));
    EXPECT_EQ(Bank(PLANT_FOOD), 50);
}

TEST_F(Bonuses, KillsAndTimeFillTheCascadeMeter) {
    SetParameters("Cascade { PointsPerZombie: 3  ColumnMultipliers { Column: 4  Multiplier: 1.5 } }");
    SetDefinition(
        "CascadeUnits { Id: 1  FillAmount: 100  HasUnitToSpawn: true  UnitToSpawn { UnitDefinitionId: " +
        std::to_string(DefinePlant()) +
        " } FillMethods { HasFromKills: true  HasOverTime: true  OverTime { PointsToGrant: 20  IntervalMs: "
        "200 } } }");
    SetState("CascadeMeterData { CascadeUnitId: 1 }");
    const auto& meter = Record<CascadeMeterUpdatedEventArgs>();
    const GameEntity& plant = AddPlant({4, 0});
    Kill(plant, AddZombie({0, 4}));
    Kill(
        plant,
        AddZombie({0, 9},
                  "UnitProperties { Zombie { HasCascadePointsOverride: true  CascadePointsOverride: 10 } }"));
    Apply(plant, AddZombie({0, 2}, R"(CustomData { key: "Health" value { Values: 1 } })"),
          {"Attack { NoCascadePointsIfKill: true }"});
    Run(10);

    std::vector<int32_t> points;
    for (const auto& update : meter)
        points.push_back(update.TicksFilled);
    // The first kill, in column 4, gives 3 * 1.5 = 4.5, rounded down to 4. The override adds 10,
    // which makes 14. The third kill gives nothing because its attack rules out cascade points.
    // Two time intervals then add 20 each.
    EXPECT_THAT(points, ElementsAre(4, 14, 34, 54));
}

}  // namespace

}  // namespace TallowSimCoreLib::Game
