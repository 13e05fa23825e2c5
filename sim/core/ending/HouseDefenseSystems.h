#pragma once

#include "sim/core/runtime/SimSystem.h"

class GameInitMessage;

namespace TallowSimCoreLib::Systems {

// The last defences of the house: the instant-defence plant and the rescue.

// Makes the instant-defence plant protect the house. The plant waits to the left of the board. When a zombie
// crosses the defence line, the plant jumps into the zombie's lane and uses its ability. Then the next plant
// takes its place, as long as there are charges.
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
// (LossAversionActivator). No zombie can win in this tick. But in the next tick, every zombie that the
// rescue has not stopped can win.
class LossAversionSystem final : public UpdatableSimSystem {
  public:
    explicit LossAversionSystem(GameContext& context);

    void Start(const GameInitMessage& init) override;
    void Update(GameEntity& zombie) override;
};

}  // namespace TallowSimCoreLib::Systems
