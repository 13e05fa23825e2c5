#pragma once

#include "sim/core/runtime/SimSystem.h"

namespace TallowSimCoreLib::Systems {

// Ends the battle as lost when a zombie walks past the goal line.
class CheckIfReachedGoalSystem final : public UpdatableSimSystem {
  public:
    explicit CheckIfReachedGoalSystem(GameContext& context);
    void Update(GameEntity& zombie) override;
};

// Removes zombies that reach the house. This system runs only in game modes in which such a zombie does not
// end the battle.
class RemoveZombieUponReachingHouseSystem final : public UpdatableSimSystem {
  public:
    explicit RemoveZombieUponReachingHouseSystem(GameContext& context);

    void Update(GameEntity& zombie) override;
};

// Ends the battle as won when no zombie is left, no wave is still to come, and all actions are complete.
class CheckIfAllZombiesKilledSystem final : public SimSystem {
  public:
    explicit CheckIfAllZombiesKilledSystem(GameContext& context);
    void Update() override;

  private:
    Group& _zombies;
    Group& _obstacles;
};

}  // namespace TallowSimCoreLib::Systems
