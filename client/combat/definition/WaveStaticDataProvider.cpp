#include "client/combat/definition/WaveStaticDataProvider.h"

#include <algorithm>

#include "combat/schemas/shared/BattleGeneratedData.proto.h"
#include "combat/schemas/shared/UnitDefinition.proto.h"

namespace Tallow {

void WaveStaticDataProvider::SetWaveData(const BattleGeneratedStage& stageData,
                                         const TallowSimCoreLib::UnitDatabase& unitDatabase) {
    *this = {};
    for (const BattleGeneratedWave& anyWave : stageData.Waves()) {
        if (!anyWave.HasStandardWave()) continue;
        const auto& wave = anyWave.StandardWave();
        ++NumberOfStandardWaves;
        LastSpawnTimeInBattleMs = std::max(LastSpawnTimeInBattleMs, wave.SpawnTimeInMs());
        if (wave.IsHugeWave()) HugeWaveSpawnTimesMs.push_back(wave.SpawnTimeInMs());

        for (const BattleGeneratedSpawnGroup& group : wave.SpawnGroups()) {
            for (const BattleGeneratedSpawnData& spawn : group.SpawnData()) {
                const int32_t time = wave.SpawnTimeInMs() + spawn.SpawnTimeInMs();
                LastSpawnTimeInBattleMs = std::max(LastSpawnTimeInBattleMs, time);
                const UnitDefinition& unit = unitDatabase.GetUnitDefinition(spawn.UnitId());
                if (std::ranges::count(unit.Tags(), kTrickTag) == 0) continue;
                HasWaterSurge |= unit.Id() == kWaterSurgeUnitId;
                SortedTrickSpawns.push_back(
                    {unit.Id(), unit.Alias(), time, NumberOfStandardWaves - 1, spawn.SpawnTimeInMs()});
                SortedTrickSpawnsByAlias.Add(unit.Alias(), {});
            }
        }
    }

    std::ranges::stable_sort(SortedTrickSpawns, {}, &TrickInfo::SpawnTimeInMs);
    for (const TrickInfo& trick : SortedTrickSpawns) {
        std::vector<TrickInfo> ofAlias = SortedTrickSpawnsByAlias.Get(trick.Alias);
        ofAlias.push_back(trick);
        SortedTrickSpawnsByAlias.Set(trick.Alias, std::move(ofAlias));
    }
}

}  // namespace Tallow
