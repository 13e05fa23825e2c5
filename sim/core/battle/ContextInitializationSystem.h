#pragma once

#include "sim/core/runtime/SimSystem.h"

class GameInitMessage;

namespace TallowSimCoreLib::Systems {

// Fills GameContext::PromotionSystems when the battle starts. UnitPromoter updates these systems when an
// input promotes a unit, so that the effects of the promotion are resolved at once.
class ContextInitializationSystem final : public SimSystem {
  public:
    using SimSystem::SimSystem;

    void Start(const GameInitMessage& init) override;
};

}  // namespace TallowSimCoreLib::Systems
