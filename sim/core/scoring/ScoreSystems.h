#pragma once

#include "sim/core/runtime/SimSystem.h"

namespace TallowSimCoreLib::Systems {

class InitializeScoreSystem final : public SimSystem {
  public:
    using SimSystem::SimSystem;
    void Start(const GameInitMessage& init) override;
};

// Pays for each zombie that has just died, by the column in which it did.
class ZombieKilledScoreGenerationSystem final : public UpdatableSimSystem {
  public:
    explicit ZombieKilledScoreGenerationSystem(GameContext& context);
    void Update(GameEntity& zombie) override;
};

}  // namespace TallowSimCoreLib::Systems
