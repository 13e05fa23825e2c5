#include "sim/core/waves/WaveDatabase.h"

#include <algorithm>

#include "combat/schemas/shared/BattleGeneratedData.proto.h"
#include "combat/schemas/shared/CommonDataStructures.proto.h"
#include "combat/schemas/shared/WaveDefinition.proto.h"
#include "sim/core/runtime/TallowSimTime.h"

namespace TallowSimCoreLib::Game {

RuntimeWaveData::RuntimeWaveData(const BattleGeneratedWave& wave)
    : WaveData(&wave),
      SpawnTick(std::max(1, TallowSimTime::ConvertMsToTicks(wave.StandardWave().SpawnTimeInMs()))),
      MaxStallTicks(TallowSimTime::ConvertMsToTicks(wave.StallWave().MaximumStallTime())) {}

bool RuntimeWaveData::IsStallSlot() const { return WaveData->HasStallWave(); }
bool RuntimeWaveData::IsStandardWave() const { return WaveData->HasStandardWave(); }
bool RuntimeWaveData::IsHugeWave() const { return WaveData->StandardWave().IsHugeWave(); }

void WaveDatabase::SetWaves(std::string battleId,
                            const google::protobuf::RepeatedPtrField<BattleGeneratedWave>& waves) {
    BattleId = std::move(battleId);
    _waves.clear();
    for (const BattleGeneratedWave& wave : waves)
        _waves.emplace_back(wave);
}

bool WaveDatabase::HasWavesLeft(const WaveState& state) const {
    return state.NextWaveIndex() < static_cast<int32_t>(_waves.size());
}

}  // namespace TallowSimCoreLib::Game
