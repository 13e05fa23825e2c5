#include "sim/core/waves/WaveSystems.h"

#include "combat/schemas/shared/BattleGeneratedData.proto.h"
#include "combat/schemas/shared/GameInitState.proto.h"
#include "combat/schemas/shared/GameSimDefinition.proto.h"
#include "combat/schemas/shared/WaveDefinition.proto.h"
#include "sim/core/combat/StatExtensions.h"
#include "sim/core/messaging/EventRecorder_testing.h"
#include "sim/core/messaging/UnitEvents.h"
#include "sim/core/messaging/WaveEvents.h"
#include "sim/core/runtime/MtRandom.h"
#include "sim/core/units/Unit_testing.h"
#include "sim/core/units/UnitFinder.h"
#include "sim/core/values/GlobalGameParameters.h"
#include "sim/core/waves/WaveTables.h"
#include "simcore/components/BossTrackerComponent.proto.h"
#include "simcore/components/PositionComponent.proto.h"
#include "simcore/components/TickComponent.proto.h"
#include "simcore/components/WaveGeneratorComponent.proto.h"
#include "simcore/messages/GameInitMessage.proto.h"

namespace TallowSimCoreLib::Systems {
namespace {

constexpr int32_t kSecond = 30;

class Waves : public Game::UnitTest {
  protected:
    Waves() {
        Define(
            {R"(Faction: ZOMBIES  UnitProperties { Zombie {} }  CustomData { key: "Health" value { Values: [100] } })",
             R"(Faction: ZOMBIES  UnitProperties { Zombie { IsBoss: true } }
                   CustomData { key: "Health" value { Values: [900] } })"});
        context.Parameters.MaxStandardWaveStallTicks = 10 * kSecond;
        context.Parameters.StandardWaveStallHealthThresholdPercent = 50;
        context.SetUnique<TickComponent>();
    }

    // Plays a battle with these waves. Each wave is text, such as StandardWave { SpawnTimeInMs: 1000 } and
    // StallWave {}.
    void Play(std::initializer_list<std::string> waves) {
        for (const std::string& wave : waves)
            EXPECT_TRUE(google::protobuf::TextFormat::ParseFromString(
                wave, _init.MutableGameDefinition()->MutableGeneratedStageData()->MutableWaves()->Add()));
        WaveInitializationSystem(context).Start(_init);
        _system.Start(_init);
    }

    void RunTo(int32_t tick) {
        TickComponent& clock = context.Unique<TickComponent>();
        while (clock.CurrentTick() < tick) {
            clock.SetCurrentTick(clock.CurrentTick() + 1);
            _system.Update();
        }
    }

    void KillAll() {
        for (GameEntity& zombie : UnitFinder::GetZombies(context))
            StatExtensions::SetCurrentStatValue(zombie, HEALTH_STAT, 0);
    }

    int32_t Started() const { return static_cast<int32_t>(_started.Events.size()); }
    WaveState& State() { return *context.Unique<WaveStateComponent>().MutableState(); }

    GameInitMessage _init;
    WaveActionSystem _system{context};
    EventRecorder<WaveStartedEventArgs> _started{context.Output};
};

const std::string kZombie =
    "SpawnGroups { SpawnData { UnitId: 0 UnitLevel: 1 SpawnLaneData { Specific { LaneIndex: 2 } } } }";

TEST_F(Waves, StartAtTheirTimesAndTheLastIsMarkedAsFinal) {
    Play({"StandardWave { " + kZombie + "}", "StandardWave { SpawnTimeInMs: 1000 " + kZombie + "}",
          "StandardWave { SpawnTimeInMs: 1000 IsHugeWave: true }"});
    EXPECT_EQ(Started(), 0) << "never before the first tick";
    RunTo(1);
    EXPECT_EQ(Started(), 1);
    KillAll();
    RunTo(kSecond - 1);
    EXPECT_EQ(Started(), 1);
    RunTo(kSecond);
    ASSERT_EQ(Started(), 3);
    EXPECT_FALSE(_started.Events[1].IsFinalWave);
    EXPECT_TRUE(_started.Events[2].IsFinalWave && _started.Events[2].IsHugeWave);
    EXPECT_EQ(_started.Events[2].WaveIndex, 2);
    EXPECT_EQ(UnitFinder::GetZombies(context).Count(), 2);
}

TEST_F(Waves, WaitWhileEarlierWavesHaveTooMuchHealth) {
    Play({"StandardWave { " + kZombie + "}", "StandardWave { SpawnTimeInMs: 1000 " + kZombie + "}"});
    RunTo(2 * kSecond);
    EXPECT_TRUE(State().IsStalled());
    EXPECT_EQ(State().CurrentTick(), kSecond) << "the clock of the waves stands still";

    State().SetDelayTicks(5);
    KillAll();
    RunTo(2 * kSecond + 5);
    EXPECT_EQ(Started(), 1) << "a delay holds everything back";
    RunTo(2 * kSecond + 6);
    EXPECT_EQ(Started(), 2);
    EXPECT_EQ(State().StallWaveHealthTotal(), 100);
}

TEST_F(Waves, StallAtAStallSlotForAtMostItsMaximumTime) {
    Play({"StandardWave { " + kZombie + "}", "StallWave { MaximumStallTime: 2000 }",
          "StandardWave { " + kZombie + "}"});
    RunTo(2 * kSecond);
    EXPECT_EQ(Started(), 1);
    RunTo(2 * kSecond + 1);
    EXPECT_EQ(Started(), 2);
}

TEST_F(Waves, ContinueWhereTheyWereSaved) {
    WaveState& saved = *_init.MutableGameState()->MutableSimState()->MutableCurrentWaveState();
    saved.SetNextWaveIndex(1);
    saved.SetIsStalled(true);
    Play({"StandardWave {}", "StallWave {}", "StandardWave {}"});
    EXPECT_EQ(State().NextWaveIndex(), 1);
}

TEST_F(Waves, EndAStallWhenEarlierWavesHaveLostEnoughHealth) {
    Play({"StandardWave { " + kZombie + "}",
          "StallWave { WaveHealthThresholdPercent: 30  MaximumStallTime: 60000 }",
          "StandardWave { " + kZombie + "}"});
    RunTo(5);
    StatExtensions::SetCurrentStatValue(*UnitFinder::GetZombies(context).SingleEntity(), HEALTH_STAT, 31);
    RunTo(10);
    EXPECT_EQ(Started(), 1);
    StatExtensions::SetCurrentStatValue(*UnitFinder::GetZombies(context).SingleEntity(), HEALTH_STAT, 30);
    RunTo(11);
    EXPECT_EQ(Started(), 2);
    EXPECT_FALSE(State().IsStalled());
    EXPECT_EQ(State().WaveHealthThresholdPercent(), 50) << "the limits of the slot end with its stall";
}

TEST_F(Waves, ChooseLanesByTheUnitsThatAreThere) {
    constexpr int32_t kWalker = 0, kPlant = 2, kTagged = 3, kTag = 7;
    Define({"Faction: PLANTS  UnitProperties { Plant {} }", "Faction: PLANTS  UnitProperties { Plant {} }"});
    for (auto [unit, lane] : {std::pair{kPlant, 0},
                              {kPlant, 1},
                              {kPlant, 1},
                              {kPlant, 3},
                              {kTagged, 4},
                              {kWalker, 0},
                              {kWalker, 1},
                              {kWalker, 2},
                              {kWalker, 4},
                              {kWalker, 4}})
        Spawn({.Id = unit, .Position = BoardUtil::GetPosition({lane, 2})});
    // The plant that guards the house counts in no lane.
    Spawn({.Id = kPlant, .Position = BoardUtil::GetPosition({2, -1})}).Set<InstantDefenseUnitComponent>();
    google::protobuf::RepeatedPtrField<LaneSelectionTagDefinition> tags;
    tags.Add()->SetId(kTag);
    tags[0].MutableUnitIds()->Add(kTagged);
    context.LaneSelectionTagDatabase.SetData(tags);

    const std::string least = "SortType: LANE_SELECTION_SORT_TYPE_LEAST ",
                      most = "SortType: LANE_SELECTION_SORT_TYPE_MOST ",
                      plants = "UnitCount { UnitType: LANE_SELECTION_UNIT_TYPE_PLANTS ",
                      zombies = "UnitCount { UnitType: LANE_SELECTION_UNIT_TYPE_ZOMBIES ";
    const std::pair<std::string, int32_t> rules[] = {
        // The zombies are spawned one after the other. Each of them counts when the next one chooses its
        // lane.
        {zombies + least + "}", 3},
        {zombies + most + "LaneOffset: 7 }", 1},
        {plants + least + "LaneOffset: -3 }", 4},
        {plants + most + "}", 1},
        {"UnitTagCount { TagId: 7 " + most + "}", 4},
    };
    std::string spawns;
    for (const auto& [rule, lane] : rules)
        spawns += "SpawnData { UnitId: 0 SpawnLaneData { " + rule + " } } ";
    const EventRecorder<UnitSpawnedEventArgs> spawned(context.Output);
    const uint64_t draws = context.Rng.CallCount();
    Play({"StandardWave { SpawnGroups {" + spawns + "} }"});
    RunTo(1);
    EXPECT_EQ(context.Rng.CallCount(), draws + std::size(rules));
    ASSERT_EQ(spawned.Events.size(), std::size(rules));
    for (size_t i = 0; i < std::size(rules); ++i)
        EXPECT_EQ(BoardUtil::GetLaneFromPosition(spawned.Events[i].UnitState.Position.Z), rules[i].second)
            << rules[i].first;
}

TEST_F(Waves, DoNotCountABossAmongTheirLivingUnits) {
    Play({"StandardWave { SpawnGroups { SpawnData { UnitId: 1 SpawnLaneData { Specific {} } } } }"});
    context.SetUnique<BossTrackerComponent>();
    RunTo(1);
    EXPECT_EQ(State().StallWaveHealthTotal(), 900);
    EXPECT_TRUE(context.GetGroup(AllOf<WaveUnitComponent>()).IsEmpty());

    context.Unique<BossTrackerComponent>().SetHasBossDeathTriggered(true);
    RunTo(5);
    EXPECT_EQ(State().CurrentTick(), 1) << "the death of the boss ends the waves";
}

}  // namespace
}  // namespace TallowSimCoreLib::Systems
