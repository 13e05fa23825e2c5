#pragma once

#include "sim/core/runtime/SimSystem.h"

namespace TallowSimCoreLib::Systems {

// Limits how long the end of a battle waits for abilities that are still running.
class EndOfGameTimeoutSystem final : public SimSystem {
  public:
    using SimSystem::SimSystem;
    void Start(const GameInitMessage& init) override;
    void Update() override;
};

}  // namespace TallowSimCoreLib::Systems
