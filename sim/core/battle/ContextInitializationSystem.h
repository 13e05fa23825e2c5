#pragma once

#include "sim/core/runtime/SimSystem.h"

class GameInitMessage;

namespace TallowSimCoreLib::Systems {

// Creates the systems that resolve the actions of a promotion at once (GameContext::PromotionSystems).
class ContextInitializationSystem final : public SimSystem {
  public:
    using SimSystem::SimSystem;

    void Start(const GameInitMessage& init) override;
};

}  // namespace TallowSimCoreLib::Systems
