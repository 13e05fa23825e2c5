#pragma once

#include "sim/core/runtime/SimSystem.h"

class GameInitMessage;

namespace TallowSimCoreLib::Systems {

// The last two things between a zombie and the house.

// One plant waits left of the board while there are charges. It jumps into the lane of a zombie that crosses
// its line and sets off, and the next one takes its place.
class SpawnInstantDefensePlantSystem final : public UpdatableSimSystem {
  public:
    explicit SpawnInstantDefensePlantSystem(GameContext& context);

    void Start(const GameInitMessage& init) override;
    void Update(GameEntity& zombie) override;

  private:
    void TrySpawnNextInstantDefensePlant();
    void ActivateInstantDefensePlantAbility(GameEntity& plant, int32_t targetZ);

    Group& _card;
    Group& _waitingPlant;
};

// When the first zombie of a battle reaches the house, the battle waits and the player is offered a rescue
// (LossAversionActivator). The zombies are held for this tick only: the rescue has to act in the next.
class LossAversionSystem final : public UpdatableSimSystem {
  public:
    explicit LossAversionSystem(GameContext& context);

    void Start(const GameInitMessage& init) override;
    void Update(GameEntity& zombie) override;
};

}  // namespace TallowSimCoreLib::Systems
