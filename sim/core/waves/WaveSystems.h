#pragma once

#include "sim/core/runtime/SimSystem.h"

class WaveState;

namespace TallowSimCoreLib::Systems {

class WaveInitializationSystem final : public SimSystem {
  public:
    using SimSystem::SimSystem;
    void Start(const GameInitMessage& init) override;
};

// Plays the list of waves. It keeps a clock of its own, which stands still while waves are delayed or
// stalled: at a stall slot, or when a wave is due while too much of those before it is alive.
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
