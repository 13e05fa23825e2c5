#pragma once

#include "sim/core/runtime/SimSystem.h"

// How units walk and projectiles fly.
namespace TallowSimCoreLib::Systems {

// Goes before all movement, so that during the rest of the tick everybody knows where things came from.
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

// Goes after MovementSystem: a changed velocity counts from the next tick on.
class AccelerationSystem final : public UpdatableSimSystem {
  public:
    explicit AccelerationSystem(GameContext& context)
        : UpdatableSimSystem(context, AllOf<AccelerationComponent, VelocityComponent, MovingComponent>()) {}

    void Update(GameEntity& entity) override;
};

}  // namespace TallowSimCoreLib::Systems
