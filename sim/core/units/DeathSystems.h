#pragma once

#include "sim/core/runtime/SimSystem.h"

// How units leave the board. Whoever kills or removes one only marks it; it stays, with all that it has,
// until the actions that were resolved together with the fatal one have been answered.
namespace TallowSimCoreLib::Systems {

// The dead stay while they are thrown about.
class ResolveDeathSystem final : public UpdatableSimSystem {
  public:
    explicit ResolveDeathSystem(GameContext& context)
        : UpdatableSimSystem(context, AllOf<UnitComponent, DeadComponent>()
                                          .NoneOf<BounceMovementComponent, ForcedToLaneMovementComponent>()) {
    }

    void Update(GameEntity& unit) override;
};

// For those that leave without dying.
class ResolveRemovalSystem final : public UpdatableSimSystem {
  public:
    explicit ResolveRemovalSystem(GameContext& context)
        : UpdatableSimSystem(
              context,
              AllOf<SimObjectComponent, RemovedComponent>().NoneOf<ProjectileComponent, DeadComponent>()) {}

    void Update(GameEntity& unit) override;
};

// For those that move off the board to the left or right.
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
