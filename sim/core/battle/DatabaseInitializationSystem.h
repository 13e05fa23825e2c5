#pragma once

#include "sim/core/runtime/SimSystem.h"

namespace TallowSimCoreLib::Systems {

// When the battle starts, gives the databases of the GameContext their parts of the GameInitMessage. Only the
// WaveDatabase is filled elsewhere, by the WaveInitializationSystem.
class DatabaseInitializationSystem final : public SimSystem {
  public:
    using SimSystem::SimSystem;
    void Start(const GameInitMessage& init) override;
};

}  // namespace TallowSimCoreLib::Systems
