#pragma once

#include "sim/core/runtime/SimSystem.h"

namespace TallowSimCoreLib::Systems {

// Goes first in every tick, so that all others see the new one.
class TickSystem final : public SimSystem {
  public:
    using SimSystem::SimSystem;
    void Start(const GameInitMessage& init) override;
    void Update() override;
};

// Puts the random generator where the start state left it, before anybody draws.
class RngSeedSystem final : public SimSystem {
  public:
    using SimSystem::SimSystem;
    void Start(const GameInitMessage& init) override;
};

}  // namespace TallowSimCoreLib::Systems
