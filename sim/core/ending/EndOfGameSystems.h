#pragma once

#include "sim/core/runtime/SimSystem.h"

namespace TallowSimCoreLib::Systems {

// The battle is lost when a zombie walks past the goal line.
class CheckIfReachedGoalSystem final : public UpdatableSimSystem {
  public:
    explicit CheckIfReachedGoalSystem(GameContext& context);
    void Update(GameEntity& zombie) override;
};

// In some game modes, a battle is not lost when a zombie reaches the house. This system removes the zombie
// instead.
class RemoveZombieUponReachingHouseSystem final : public UpdatableSimSystem {
  public:
    explicit RemoveZombieUponReachingHouseSystem(GameContext& context);

    void Update(GameEntity& zombie) override;
};

// The battle is won when no zombie is left, no wave is still to come, and nothing is in flight any more.
class CheckIfAllZombiesKilledSystem final : public SimSystem {
  public:
    explicit CheckIfAllZombiesKilledSystem(GameContext& context);
    void Update() override;

  private:
    Group& _zombies;
    Group& _obstacles;
};

}  // namespace TallowSimCoreLib::Systems
