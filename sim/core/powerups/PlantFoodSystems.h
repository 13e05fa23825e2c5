#pragma once

#include "sim/core/runtime/SimSystem.h"

class GameInitMessage;

namespace TallowSimCoreLib::Systems {

// Gives fed plants their plant food abilities, one tick after the end of their delay. Waits longer if a plant
// is about to change its behavior, because that change removes all abilities.
class PlantFoodSystem final : public UpdatableSimSystem {
  public:
    explicit PlantFoodSystem(GameContext& context)
        : UpdatableSimSystem(context, AllOf<DoPlantFoodComponent>().NoneOf<WillChangeBehaviorComponent>()) {}

    void Update(GameEntity& plant) override;
};

// Adds plant food to the bank over time.
class PlantFoodGeneratorSystem final : public SimSystem {
  public:
    using SimSystem::SimSystem;

    void Start(const GameInitMessage& init) override;
    void Update() override;
};

// Adds some plant food to the bank for each plant that enemies have killed.
class PlantFoodGenerationSystem final : public UpdatableSimSystem {
  public:
    explicit PlantFoodGenerationSystem(GameContext& context)
        : UpdatableSimSystem(context, AllOf<UnitComponent, DeadComponent, PlantComponent, KilledComponent>()
                                          .NoneOf<BounceMovementComponent, ForcedToLaneMovementComponent>()) {
    }

    void Update(GameEntity& plant) override;
};

}  // namespace TallowSimCoreLib::Systems
