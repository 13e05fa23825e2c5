/*
 * Plays short battles to check how sun is produced, collected, returned and stopped, and what
 * killed zombies drop. The tests set the definition, parameters and state as text, then run a
 * number of ticks while recorders gather events. A recorder sees only what is raised after it is
 * made, so its place among the calls decides which ticks a test expects. Times in milliseconds
 * become 30 ticks a second, so 333 ms are 10 ticks.
 */
#include "combat/schemas/shared/GameModeConfig.proto.h"
#include "combat/schemas/shared/GlobalCombatParameters.proto.h"
#include "sim/core/battle/Rules_testing.h"
#include "sim/core/messaging/LoadoutEvents.h"
#include "sim/core/messaging/ResourceEvents.h"
#include "sim/core/messaging/UnitEvents.h"
#include "sim/core/runtime/MtRandom.h"
#include "sim/core/runtime/UnitId.h"
#include "simcore/messages/CollectSunMessage.proto.h"
#include "simcore/messages/ReclaimPlantMessage.proto.h"

namespace TallowSimCoreLib::Game {

namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// A battle in which 3 suns fall from the sky every 10 ticks.
class Sun : public RulesTest {
  protected:
    Sun() { SetDefinition("Resources { SunGenerationRateInMs: 333  SunGenerationAmount: 3 }"); }

    // Keeps sun falling in battles without a wave left, where it could otherwise stop early.
    // 100000 ms are 3000 ticks, far more than these tests run.
    void FallForLong() {
        SetParameters("SunGenerationParameters { GenerationTimeAfterLastWaveInMs: 100000 }");
    }
    void MakeTappable() {
        FallForLong();
        SetDefinition("GameModeConfig { EnableTappableSun: true }");
        // A piece lives 6 ticks, with a warning when 2 are left.
        SetParameters(
            "SunGenerationParameters { SunObjectLifespanInMs: 200  SunObjectExpirationWarningTimeInMs: 67 }");
    }
};

TEST_F(Sun, FallsFirstAfterItsDelayAndThenAtItsInterval) {
    FallForLong();
    // The delay of 15 ticks is longer than the interval of 10, so the first interval begins in the
    // future.
    SetState("Resources { HasFirstFallingSunDelayOverride: true  FirstFallingSunDelayInMs: 500 }");
    Start();
    const auto& falls = TicksOf<SunValueChangedEventArgs>();
    const auto& meter = Record<SunGeneratorUpdatedEventArgs>();
    Run(36);
    EXPECT_THAT(falls, ElementsAre(15, 25, 35));
    EXPECT_EQ(Bank(SUN), 9);
    EXPECT_EQ(meter.back().LastTick, 35);
    EXPECT_EQ(meter.back().NextTick, 45);
}

TEST_F(Sun, LiesOnTheBoardPieceByPieceUntilItIsTakenOrExpires) {
    MakeTappable();
    const auto& pieces = Record<SunSpawnedEventArgs>();
    Run(10);
    ASSERT_EQ(pieces.size(), 3u);
    // The bank is credited before the message is passed on, and the piece dies last.
    EXPECT_EQ(Send<CollectSunMessage>(pieces[0].InstanceId), "SunValueChanged CollectSun SimObjectDied");

    const auto& warnings = TicksOf<SunExpiryWarnedEventArgs>();
    const auto& ends = TicksOf<SimObjectDiedEventArgs>();
    Run(5);
    // Two pieces are left. They fell in tick 10, which counts as the first of their 6 ticks, so
    // they end in tick 15 and warn in 13.
    EXPECT_THAT(warnings, ElementsAre(13, 13));
    EXPECT_THAT(ends, ElementsAre(15, 15));
    ExpectRefusal<CollectSunMessage>("InvalidInstanceIdForSunCollect", pieces[1].InstanceId);
    EXPECT_EQ(Bank(SUN), 1);
}

TEST_F(Sun, StopsSomeTimeAfterTheLastWaveIsWornDown) {
    SetParameters(
        "SunGenerationParameters { LastWaveHealthThresholdPercent: 90  GenerationTimeAfterLastWaveInMs: 1000 "
        " GenerationEndingWarningTimeInMs: 333 }");
    AddWave(DefineZombie(), 0);
    const auto& zombies = Record<UnitSpawnedEventArgs>();
    const auto& warnings = TicksOf<SunGenerationEndingEventArgs>();
    const auto& stops = TicksOf<SunGenerationStoppedEventArgs>();
    Run(49);
    // After this attack the wave counts as worn down in tick 50. Sun then has 30 more ticks, and
    // the warning comes 10 before the end.
    Apply(AddPlant({0, 0}), Find(zombies.at(0).UnitState.InstanceId), {"Attack {}"});
    Run(100);
    EXPECT_THAT(warnings, ElementsAre(70));
    EXPECT_THAT(stops, ElementsAre(80));
    // Sun falls in ticks 10 to 70. The fall due in tick 80 is lost, because the stop comes first.
    EXPECT_EQ(Bank(SUN), 7 * 3);
}

TEST_F(Sun, StopsAtAFixedTickInABossBattle) {
    SetDefinition("GameModeConfig { EnableWinByBossDeath: true }");
    SetParameters(
        "SunGenerationParameters { BossGenerationTimeInMs: 30000  BossGenerationEndingWarningTimeInMs: 5000 "
        "}");
    const auto& warnings = TicksOf<SunGenerationEndingEventArgs>();
    const auto& stops = TicksOf<SunGenerationStoppedEventArgs>();
    Run(950);
    EXPECT_THAT(warnings, ElementsAre(750));
    EXPECT_THAT(stops, ElementsAre(900));
    // 30000 ms are 900 ticks, and the last fall is in tick 890.
    EXPECT_EQ(Bank(SUN), 89 * 3);
}

TEST_F(Sun, CanBeProducedAndTakenAwayByAbilities) {
    MakeTappable();
    const GameEntity& plant = AddPlant({0, 0});
    const auto& pieces = Record<SunSpawnedEventArgs>();
    const auto& changes = Record<SunValueModifiedEventArgs>();
    Apply(plant, plant, {"ModifySun { Delta { Base: 2 } }"});
    ASSERT_EQ(pieces.size(), 2u);
    EXPECT_FALSE(pieces[0].FromSky);
    EXPECT_EQ(pieces[0].SourceId, plant.Id());

    // Instant sun skips the board even though sun is tappable here.
    Apply(plant, plant, {"ModifySun { Delta { Base: 5 }  IsInstant: true }"});
    EXPECT_EQ(Bank(SUN), 5);
    // The bank holds 5, so only 5 of the 8 can be taken.
    Apply(plant, plant, {"ModifySun { Delta { Base: -8 } }"});
    EXPECT_EQ(changes.back().Delta, -5);
}

TEST_F(Sun, KeepsItsProgressWhenTheRateChanges) {
    FallForLong();
    const GameEntity& plant = AddPlant({0, 0});
    Run(5);
    Apply(plant, plant, {"SetSunGenerationRate { SunGenerationRateInMs { Base: 1000 } }"});
    const auto& falls = TicksOf<SunValueChangedEventArgs>();
    Run(50);
    // 5 of 10 ticks had passed, which become 15 of 30, so 15 more are needed after tick 5. The
    // next fall takes the full 30.
    EXPECT_THAT(falls, ElementsAre(20, 50));
}

TEST_F(Sun, IsReturnedByTheShovelAndTheRemainderShortensTheWaitForTheNextSun) {
    FallForLong();
    SetDefinition("Resources { SunGenerationAmount: 1 }");
    SetState("Shovel { Config { Enabled: true  SunPercentReturned: 50  CooldownInMs: 200 } }");
    // Half of 5 is 2.5: 2 suns go to the bank, and the other half becomes 50 percent of an
    // interval.
    const UnitId plant = DefinePlant("UnitProperties { Plant { SunCost: 5 } }");
    const InstanceId first = Spawn(plant, {0, 0}).Id(), second = Spawn(plant, {0, 1}).Id();
    const auto& reclaimed = Record<PlantReclaimedEventArgs>();

    ExpectRefusal<ReclaimPlantMessage>("InvalidInstanceIdForReclaiming", AddZombie({0, 5}).Id());
    EXPECT_EQ(Send<ReclaimPlantMessage>(first),
              "ReclaimPlant SunGeneratorUpdated SunValueChanged ShovelCooldownUpdated CellOccupancyChanged "
              "PlantReclaimed");
    EXPECT_EQ(reclaimed.at(0).SunReclaimed, 2);
    EXPECT_EQ(reclaimed.at(0).SunPercentRemainderReclaimed, 50);
    const auto& falls = TicksOf<SunValueChangedEventArgs>();
    Run(5);
    EXPECT_THAT(falls, ElementsAre(5));
    // The cooldown lasts 6 ticks, and only 5 have passed.
    ExpectRefusal<ReclaimPlantMessage>("ShovelOnCooldown", second);

    // Brings the progress to 6 ticks. The 5 from the second remainder make 11, which completes the
    // interval and pays 1 sun at once.
    Run(6);
    Send<ReclaimPlantMessage>(second);
    EXPECT_EQ(Bank(SUN), 2 + 1 + 2 + 1) << "the second remainder completes an interval";
}

TEST_F(Sun, IsNotReturnedWithoutAShovel) {
    ExpectRefusal<ReclaimPlantMessage>("ShovelNotEnabled", AddPlant({0, 0}).Id());
}

class Drops : public RulesTest {};

TEST_F(Drops, AreLeftByKilledZombiesAndExpire) {
    SetParameters("OnBoardBoostLifespanInMs: 1000  OnBoardBoostExpirationWarningTimeInMs: 333");
    SetDefinition("GeneratedStageData { DropTables { Id: 4  Drops { OnBoardPlantFoodBoost {} } } }");
    AddWave(DefineZombie(), 3, "DropTableId: 4");
    // This zombie's lifespan of 33 ms is 1 tick, so it ends by itself before the first check.
    AddWave(DefineZombie("Attributes { Lifespan { TimeInMs { Base: 33 } } }"), 1, "DropTableId: 4");
    SetParameters("StandardWaveStallHealthThresholdPercent: 100");
    const auto& zombies = Record<UnitSpawnedEventArgs>();
    const auto& boosts = Record<OnBoardPlantFoodBoostSpawnedEventArgs>();
    Run(3);
    EXPECT_THAT(boosts, IsEmpty()) << "a zombie whose lifespan ends is not killed";

    Apply(AddPlant({0, 0}), Find(zombies.at(0).UnitState.InstanceId), {"Destroy {}"});
    const auto& warnings = TicksOf<OnBoardBoostExpiryWarnedEventArgs>();
    const auto& ends = TicksOf<SimObjectDiedEventArgs>();
    Run(40);
    ASSERT_EQ(boosts.size(), 1u);
    EXPECT_EQ(boosts[0].Position, zombies[0].UnitState.Position);
    // An extra draw would shift the random numbers that come after it.
    EXPECT_EQ(context.Rng.CallCount(), 1u);
    EXPECT_THAT(warnings, ElementsAre(23));
    // The boost lasts 30 ticks, from tick 4 to 33, with the warning 10 before its end.
    EXPECT_THAT(ends, ElementsAre(4, 33));
}

TEST_F(Drops, CanBeAnInstantUsePlant) {
    const UnitId plant = DefinePlant();
    // The plant's id is known only at run time, so it is joined into the text.
    SetDefinition("GeneratedStageData { DropTables { Id: 4  Drops { OnBoardInstantUsePlantBoost { UnitId: " +
                  std::to_string(plant) + " } } } }");
    AddWave(DefineZombie(), 3, "DropTableId: 4");
    const auto& zombies = Record<UnitSpawnedEventArgs>();
    const auto& boosts = Record<OnBoardInstantUsePlantBoostSpawnedEventArgs>();
    Run(3);
    Apply(AddPlant({0, 0}), Find(zombies.at(0).UnitState.InstanceId), {"Destroy {}"});
    Run();
    ASSERT_EQ(boosts.size(), 1u);
    EXPECT_EQ(boosts[0].UnitId, plant);
    EXPECT_EQ(boosts[0].Position, zombies[0].UnitState.Position);
}

}  // namespace

}  // namespace TallowSimCoreLib::Game
