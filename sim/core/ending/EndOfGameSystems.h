#pragma once

#include "sim/core/runtime/SimSystem.h"

namespace TallowSimCoreLib::Systems {

// The battle is lost when a zombie walks past the goal line.
class CheckIfReachedGoalSystem final : public UpdatableSimSystem {
  public:
    explicit CheckIfReachedGoalSystem(GameContext& context);
    void Update(GameEntity& zombie) override;
};

// In game modes in which that does not lose the battle, the zombie just goes.
class RemoveZombieUponReachingHouseSystem final : public UpdatableSimSystem {
  public:
    explicit RemoveZombieUponReachingHouseSystem(GameContext& context);

    void Update(GameEntity& zombie) override;
};

// The battle is won when no zombie is left or to come, and whatever is still in flight has landed.
class CheckIfAllZombiesKilledSystem final : public SimSystem {
  public:
    explicit CheckIfAllZombiesKilledSystem(GameContext& context);
    void Update() override;

  private:
    Group& _zombies;
    Group& _obstacles;
};

}  // namespace TallowSimCoreLib::Systems
