#pragma once

#include <google/protobuf/repeated_ptr_field.h>

#include <cstdint>
#include <string>
#include <vector>

#include "sim/core/runtime/Namespaces.h"

class BattleGeneratedWave;
class WaveState;

namespace TallowSimCoreLib::Game {

// One entry of the list of waves: a standard wave, or a stall slot. At a stall slot, the next waves wait
// until the player has weakened the earlier ones, or until MaxStallTicks have passed since the previous wave.
struct RuntimeWaveData {
    explicit RuntimeWaveData(const BattleGeneratedWave& wave);

    const BattleGeneratedWave* WaveData;
    int32_t SpawnTick;      // in ticks of WaveActionSystem's own clock, which begins with 1
    int32_t MaxStallTicks;  // counted from the previous wave

    bool IsStallSlot() const;
    bool IsStandardWave() const;
    bool IsHugeWave() const;
    bool ShouldSpawn(int32_t waveTick) const { return waveTick >= SpawnTick; }
};

class WaveDatabase {
  public:
    // Sets the waves of the battle. Points to the waves, so they must outlive this object.
    void SetWaves(std::string battleId, const google::protobuf::RepeatedPtrField<BattleGeneratedWave>& waves);

    const RuntimeWaveData& GetWaveAt(int32_t index) const { return _waves.at(index); }
    bool HasWavesLeft(const WaveState& state) const;
    bool IsWaveAtFinal(int32_t index) const { return index + 1 == static_cast<int32_t>(_waves.size()); }

    std::string BattleId;
    int32_t ZombieLevel = 0;  // the level of the zombie that AntiStallingZombieSystem spawns

  private:
    std::vector<RuntimeWaveData> _waves;
};

}  // namespace TallowSimCoreLib::Game
