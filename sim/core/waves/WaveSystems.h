#pragma once

#include "sim/core/runtime/SimSystem.h"

class WaveState;

namespace TallowSimCoreLib::Systems {

class WaveInitializationSystem final : public SimSystem {
  public:
    using SimSystem::SimSystem;
    void Start(const GameInitMessage& init) override;
};

// Starts each wave when it is due. Has its own clock, which stops while waves are delayed or stalled. Waves
// stall at a stall slot, and also if a wave is due while the earlier waves still have too much health.
class WaveActionSystem final : public SimSystem {
  public:
    using SimSystem::SimSystem;
    void Start(const GameInitMessage& init) override;
    void Update() override;

  private:
    WaveState& State();
    void CheckWaves();
    void ResumeGenerationIfPossible();
    bool CanSpawnNextWave();
    void SpawnAllStandardWavesAtCurrentTick();
    void SpawnWave();
};

}  // namespace TallowSimCoreLib::Systems
