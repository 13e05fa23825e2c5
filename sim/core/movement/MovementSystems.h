#pragma once

#include "sim/core/runtime/SimSystem.h"

// Systems that move walking units and flying projectiles.
namespace TallowSimCoreLib::Systems {

// Stores the old positions before anything moves, so that other systems know them during the rest of the
// tick.
class PreviousPositionSystem final : public UpdatableSimSystem {
  public:
    explicit PreviousPositionSystem(GameContext& context)
        : UpdatableSimSystem(
              context, AllOf<PreviousPositionComponent, PositionComponent>().NoneOf<GridCellComponent>()) {}

    void Update(GameEntity& entity) override;
};

class MovementSystem final : public UpdatableSimSystem {
  public:
    explicit MovementSystem(GameContext& context)
        : UpdatableSimSystem(
              context,
              AllOf<SimObjectComponent, PositionComponent, VelocityComponent, MovingComponent>()
                  .NoneOf<DisabledMovementComponent, FormationChildComponent, FormationStoppedComponent>()) {}

    void Update(GameEntity& entity) override;
};

// Changes the velocity of everything that accelerates. Runs after MovementSystem, so the new velocity takes
// effect in the next tick.
class AccelerationSystem final : public UpdatableSimSystem {
  public:
    explicit AccelerationSystem(GameContext& context)
        : UpdatableSimSystem(context, AllOf<AccelerationComponent, VelocityComponent, MovingComponent>()) {}

    void Update(GameEntity& entity) override;
};

}  // namespace TallowSimCoreLib::Systems
