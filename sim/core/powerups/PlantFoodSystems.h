#pragma once

#include "sim/core/runtime/SimSystem.h"

class GameInitMessage;

namespace TallowSimCoreLib::Systems {

// Gives plants that were fed their plant food abilities, in the tick after their delay has run out. One that
// changes its behavior does so first: that takes all abilities away.
class PlantFoodSystem final : public UpdatableSimSystem {
  public:
    explicit PlantFoodSystem(GameContext& context)
        : UpdatableSimSystem(context, AllOf<DoPlantFoodComponent>().NoneOf<WillChangeBehaviorComponent>()) {}

    void Update(GameEntity& plant) override;
};

// Fills the bank over time.
class PlantFoodGeneratorSystem final : public SimSystem {
  public:
    using SimSystem::SimSystem;

    void Start(const GameInitMessage& init) override;
    void Update() override;
};

// Makes up a little for each plant that the enemy has killed.
class PlantFoodGenerationSystem final : public UpdatableSimSystem {
  public:
    explicit PlantFoodGenerationSystem(GameContext& context)
        : UpdatableSimSystem(context, AllOf<UnitComponent, DeadComponent, PlantComponent, KilledComponent>()
                                          .NoneOf<BounceMovementComponent, ForcedToLaneMovementComponent>()) {
    }

    void Update(GameEntity& plant) override;
};

}  // namespace TallowSimCoreLib::Systems
