#include "client/combat/definition/WaveStaticDataProvider.h"

#include <gmock/gmock.h>
#include <google/protobuf/text_format.h>

#include "combat/schemas/shared/GameSimDefinition.proto.h"

namespace Tallow {

namespace {

TEST(WaveStaticDataProvider, SumsUpTheStandardWavesAndSortsTheirTricks) {
    GameSimDefinition game;
    ASSERT_TRUE(google::protobuf::TextFormat::ParseFromString(R"(
        Units { Id: 1 }  Units { Id: 2 Alias: "gust" Tags: 24 }  Units { Id: 3 Alias: "hail" Tags: 24 }
        Units { Id: 2009201540 Alias: "no trick" }
        GeneratedStageData {
          Waves { StandardWave { SpawnTimeInMs: 30000 IsHugeWave: true SpawnGroups {
            SpawnData { UnitId: 3 SpawnTimeInMs: 4000 }  SpawnData { UnitId: 2 SpawnTimeInMs: 2500 }
            SpawnData { UnitId: 3 }  SpawnData { UnitId: 2009201540 } } } }
          Waves { StallWave { MaximumStallTime: 90000 } }
          Waves { StandardWave { SpawnTimeInMs: 31000 SpawnGroups { SpawnData { UnitId: 1 } } } }
        })",
                                                              &game));
    TallowSimCoreLib::UnitDatabase units;
    units.SetDefinitions(game.Units());

    WaveStaticDataProvider waves;
    waves.SetWaveData(game.GeneratedStageData(), units);

    const auto at = [](int32_t time) { return testing::Field(&TrickInfo::SpawnTimeInMs, time); };
    EXPECT_EQ(waves.NumberOfStandardWaves, 2);
    EXPECT_EQ(waves.LastSpawnTimeInBattleMs, 34000);
    EXPECT_THAT(waves.HugeWaveSpawnTimesMs, testing::ElementsAre(30000));
    EXPECT_THAT(waves.SortedTrickSpawns, testing::ElementsAre(at(30000), at(32500), at(34000)));
    EXPECT_THAT(
        waves.SortedTrickSpawnsByAlias.ReadOnlyList(),
        testing::ElementsAre(testing::ElementsAre(at(30000), at(34000)), testing::ElementsAre(at(32500))));
    EXPECT_FALSE(waves.HasWaterSurge);
}

}  // namespace

}  // namespace Tallow
