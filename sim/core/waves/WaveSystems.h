#pragma once

#include "sim/core/runtime/SimSystem.h"

class WaveState;

namespace TallowSimCoreLib::Systems {

class WaveInitializationSystem final : public SimSystem {
  public:
    using SimSystem::SimSystem;
    void Start(const GameInitMessage& init) override;
};

// Starts each wave when it is due. The waves wait at a stall slot (see WaveDatabase.h), and also if the
// earlier waves still have too much health. This system has its own clock, which stops while the waves wait
// or are delayed.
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
