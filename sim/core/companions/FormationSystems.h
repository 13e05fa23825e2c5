#pragma once

#include "sim/core/runtime/SimSystem.h"

namespace TallowSimCoreLib::Systems {

// Stops a whole formation while any of its units attacks.
class StopUnitFormationSystem final : public UpdatableSimSystem {
  public:
    explicit StopUnitFormationSystem(GameContext& context)
        : UpdatableSimSystem(context, AllOf<FormationParentComponent>()) {}

    void Update(GameEntity& parent) override;
};

// Moves the members of a formation with their parent. They don't walk by themselves.
class UnitFormationMovementSystem final : public UpdatableSimSystem {
  public:
    explicit UnitFormationMovementSystem(GameContext& context)
        : UpdatableSimSystem(
              context,
              AllOf<FormationParentComponent, PositionComponent, VelocityComponent, MovingComponent>()
                  .NoneOf<DisabledMovementComponent, FormationStoppedComponent>()) {}

    void Update(GameEntity& parent) override;
};

}  // namespace TallowSimCoreLib::Systems
