#pragma once

#include "sim/core/runtime/SimSystem.h"

namespace TallowSimCoreLib::Systems {

// Hands the data of the battle's definition and start state to the services that look things up in it.
class DatabaseInitializationSystem final : public SimSystem {
  public:
    using SimSystem::SimSystem;
    void Start(const GameInitMessage& init) override;
};

}  // namespace TallowSimCoreLib::Systems
