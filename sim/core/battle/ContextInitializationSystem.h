#pragma once

#include "sim/core/runtime/SimSystem.h"

class GameInitMessage;

namespace TallowSimCoreLib::Systems {

// Gives promotions an action resolution of their own.
class ContextInitializationSystem final : public SimSystem {
  public:
    using SimSystem::SimSystem;

    void Start(const GameInitMessage& init) override;
};

}  // namespace TallowSimCoreLib::Systems
