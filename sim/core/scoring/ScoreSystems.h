#pragma once

#include "sim/core/runtime/SimSystem.h"

namespace TallowSimCoreLib::Systems {

class InitializeScoreSystem final : public SimSystem {
  public:
    using SimSystem::SimSystem;
    void Start(const GameInitMessage& init) override;
};

// Adds the score of each zombie that has just died. The score depends on the column in which the zombie died.
class ZombieKilledScoreGenerationSystem final : public UpdatableSimSystem {
  public:
    explicit ZombieKilledScoreGenerationSystem(GameContext& context);
    void Update(GameEntity& zombie) override;
};

}  // namespace TallowSimCoreLib::Systems
