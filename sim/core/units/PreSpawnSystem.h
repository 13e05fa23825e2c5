#pragma once

#include "sim/core/runtime/SimSystem.h"

namespace TallowSimCoreLib::Systems {

// Puts the units of the start state on the board.
class PreSpawnSystem final : public SimSystem {
  public:
    using SimSystem::SimSystem;
    void Start(const GameInitMessage& init) override;
};

}  // namespace TallowSimCoreLib::Systems
