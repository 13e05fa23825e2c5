#pragma once

#include "sim/core/runtime/SimSystem.h"

class WaveState;

namespace TallowSimCoreLib::Systems {

// Spawns one more zombie some time after the last wave, for players who keep the last zombies alive.
class AntiStallingZombieSystem final : public SimSystem {
  public:
    using SimSystem::SimSystem;

    void Update() override;

  private:
    bool ShouldStartCountdown(const WaveState& state);
    void UpdateCountdown(WaveState& state);
};

}  // namespace TallowSimCoreLib::Systems
