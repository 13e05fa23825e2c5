#pragma once

#include "sim/core/economy/Pickups.h"
#include "sim/core/runtime/SimSystem.h"

namespace TallowSimCoreLib::Systems {

// What lies on the board for the player to pick up, sun and boosts, and how it goes when nobody does.

// A killed unit leaves one item of its drop table behind.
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

// Takes those of one kind off the board whose time is over.
template <class Kind>
class ExpiredPickupCleanupSystem final : public UpdatableSimSystem {
  public:
    explicit ExpiredPickupCleanupSystem(GameContext& context)
        : UpdatableSimSystem(context, AllOf<Kind, DeadComponent>()) {}

    void Update(GameEntity& pickup) override { Pickups::Destroy(context, pickup); }
};

}  // namespace TallowSimCoreLib::Systems
