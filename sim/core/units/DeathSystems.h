#pragma once

#include "sim/core/runtime/SimSystem.h"

// Systems that take units off the board. To kill or remove a unit, only mark it with DeadComponent or
// RemovedComponent. The unit keeps its components until all actions that are due have been resolved and
// abilities have reacted to them.
namespace TallowSimCoreLib::Systems {

// Destroys dead units, but not while they are thrown or moved to another lane.
class ResolveDeathSystem final : public UpdatableSimSystem {
  public:
    explicit ResolveDeathSystem(GameContext& context)
        : UpdatableSimSystem(context, AllOf<UnitComponent, DeadComponent>()
                                          .NoneOf<BounceMovementComponent, ForcedToLaneMovementComponent>()) {
    }

    void Update(GameEntity& unit) override;
};

// Destroys units that are taken off the board without dying: they have RemovedComponent but not
// DeadComponent.
class ResolveRemovalSystem final : public UpdatableSimSystem {
  public:
    explicit ResolveRemovalSystem(GameContext& context)
        : UpdatableSimSystem(
              context,
              AllOf<SimObjectComponent, RemovedComponent>().NoneOf<ProjectileComponent, DeadComponent>()) {}

    void Update(GameEntity& unit) override;
};

// Destroys units that move off the board to the left or right.
class RemoveOutOfBoundsUnitSystem final : public UpdatableSimSystem {
  public:
    explicit RemoveOutOfBoundsUnitSystem(GameContext& context)
        : UpdatableSimSystem(
              context,
              AllOf<PositionComponent, UnitComponent>().AnyOf<VelocityComponent, BounceMovementComponent>()) {
    }

    void Update(GameEntity& unit) override;
};

}  // namespace TallowSimCoreLib::Systems
