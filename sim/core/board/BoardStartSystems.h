#pragma once

#include "sim/core/runtime/SimSystem.h"

namespace TallowSimCoreLib::Systems {

// Raises the floor, and puts a unit on every column that slopes or is raised: projectiles must hit something.
class ElevationInitializationSystem final : public SimSystem {
  public:
    using SimSystem::SimSystem;
    void Start(const GameInitMessage& init) override;
};

// Makes the cells and the edges of the board.
class BoardInitializationSystem final : public SimSystem {
  public:
    using SimSystem::SimSystem;
    void Start(const GameInitMessage& init) override;
};

}  // namespace TallowSimCoreLib::Systems
