#pragma once

#include "sim/core/runtime/SimSystem.h"

namespace TallowSimCoreLib::Systems {

// Sets the height of the floor. Puts a unit on every column that is a slope or is raised, so that projectiles
// can hit the ground there.
class ElevationInitializationSystem final : public SimSystem {
  public:
    using SimSystem::SimSystem;
    void Start(const GameInitMessage& init) override;
};

// Creates the cells and the edges of the board.
class BoardInitializationSystem final : public SimSystem {
  public:
    using SimSystem::SimSystem;
    void Start(const GameInitMessage& init) override;
};

}  // namespace TallowSimCoreLib::Systems
