#pragma once

#include "sim/core/runtime/SimSystem.h"

namespace TallowSimCoreLib::Systems {

class PlantKilledBonusSystem final : public UpdatableSimSystem {
  public:
    explicit PlantKilledBonusSystem(GameContext& context)
        : UpdatableSimSystem(
              context,
              AllOf<UnitComponent, DeadComponent, PlantComponent, KilledComponent>()
                  .NoneOf<BounceMovementComponent, ForcedToLaneMovementComponent, ObstacleComponent>()) {}

    void Update(GameEntity& plant) override;
};

// Checks the bonuses for the layout of the plants, in ticks in which a cell has gained or lost an occupant.
class ScoreBonusSystem final : public SimSystem {
  public:
    using SimSystem::SimSystem;

    void Update() override;
};

}  // namespace TallowSimCoreLib::Systems
