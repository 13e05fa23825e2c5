#pragma once

#include "sim/core/runtime/SimSystem.h"

namespace TallowSimCoreLib::Systems {

// A whole formation stands still while one of it attacks.
class StopUnitFormationSystem final : public UpdatableSimSystem {
  public:
    explicit StopUnitFormationSystem(GameContext& context)
        : UpdatableSimSystem(context, AllOf<FormationParentComponent>()) {}

    void Update(GameEntity& parent) override;
};

// The members don't walk by themselves: they are put beside their parent after it has.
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
