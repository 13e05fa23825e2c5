#pragma once

#include "sim/core/runtime/SimSystem.h"

class GameInitMessage;

namespace TallowSimCoreLib::Systems {

// Gives plants their plant food abilities after they have been fed: one tick after the delay in their
// DoPlantFoodComponent is over. If a plant is about to change its behavior, it gets the plant food abilities
// only after the change, because the change removes all abilities.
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
