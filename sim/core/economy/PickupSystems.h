#pragma once

#include "sim/core/economy/Pickups.h"
#include "sim/core/runtime/SimSystem.h"

namespace TallowSimCoreLib::Systems {

// Pickups are things on the board that the player can collect: sun and boosts. If nobody collects them, they
// expire after a warning.

// Drops one item from the drop table of each killed unit.
class ItemDropSystem final : public UpdatableSimSystem {
  public:
    explicit ItemDropSystem(GameContext& context)
        : UpdatableSimSystem(
              context, AllOf<UnitComponent, DeadComponent, DropsItemsOnDeathComponent, KilledComponent>()
                           .NoneOf<BounceMovementComponent, ForcedToLaneMovementComponent>()) {}

    void Update(GameEntity& unit) override;
};

class SunExpiryWarningSystem final : public UpdatableSimSystem {
  public:
    explicit SunExpiryWarningSystem(GameContext& context)
        : UpdatableSimSystem(context,
                             AllOf<SunComponent, LifespanComponent>().NoneOf<NearEndOfLifespanComponent>()) {}

    void Update(GameEntity& sun) override;
};

class OnBoardBoostExpiryWarningSystem final : public UpdatableSimSystem {
  public:
    explicit OnBoardBoostExpiryWarningSystem(GameContext& context)
        : UpdatableSimSystem(
              context,
              AllOf<OnBoardBoostComponent, LifespanComponent>().NoneOf<NearEndOfLifespanComponent>()) {}

    void Update(GameEntity& boost) override;
};

// Removes the pickups of one kind that have expired.
template <class Kind>
class ExpiredPickupCleanupSystem final : public UpdatableSimSystem {
  public:
    explicit ExpiredPickupCleanupSystem(GameContext& context)
        : UpdatableSimSystem(context, AllOf<Kind, DeadComponent>()) {}

    void Update(GameEntity& pickup) override { Pickups::Destroy(context, pickup); }
};

}  // namespace TallowSimCoreLib::Systems
