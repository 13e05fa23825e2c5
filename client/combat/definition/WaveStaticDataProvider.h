#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "sim/core/runtime/KeyedListCollection.h"
#include "sim/core/units/UnitDatabase.h"

class BattleGeneratedStage;

namespace Tallow {

// One spawn of a trick: a unit without a body, such as a gust.
struct TrickInfo {
    int32_t UnitId;
    std::string Alias;
    int32_t SpawnTimeInMs;         // counted from the start of the battle, if no wave waits
    int32_t WaveIndex, DelayInMs;  // the trick comes DelayInMs after its wave has started
};

// The facts about a stage's waves that the HUD needs in advance.
struct WaveStaticDataProvider {
    static constexpr int32_t kTrickTag = 24;
    static constexpr int32_t kWaterSurgeUnitId = 2009201540;

    void SetWaveData(const BattleGeneratedStage& stageData,
                     const TallowSimCoreLib::UnitDatabase& unitDatabase);

    int32_t LastSpawnTimeInBattleMs = 0;
    int32_t NumberOfStandardWaves = 0;
    std::vector<int32_t> HugeWaveSpawnTimesMs;
    std::vector<TrickInfo> SortedTrickSpawns;
    // Maps the alias of each trick to the trick's spawns. The aliases are in the order in which the waves
    // first name them.
    TallowSimCoreLib::KeyedListCollection<std::string, std::vector<TrickInfo>> SortedTrickSpawnsByAlias;
    bool HasWaterSurge = false;
};

}  // namespace Tallow
