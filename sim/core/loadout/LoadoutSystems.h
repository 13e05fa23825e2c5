#pragma once

#include "sim/core/runtime/SimSystem.h"

// Lay out the player's cards and count their cooldowns down.
namespace TallowSimCoreLib::Systems {

class LoadoutInitializationSystem final : public SimSystem {
  public:
    using SimSystem::SimSystem;
    void Start(const GameInitMessage& init) override;
};

class InstantUsePlantLoadoutInitializationSystem final : public SimSystem {
  public:
    using SimSystem::SimSystem;
    void Start(const GameInitMessage& init) override;
};

class InstantDefensePlantLoadoutInitializationSystem final : public SimSystem {
  public:
    using SimSystem::SimSystem;
    void Start(const GameInitMessage& init) override;
};

// Nobody waits for the plant that defends the house.
class LoadoutCooldownSystem final : public UpdatableSimSystem {
  public:
    explicit LoadoutCooldownSystem(GameContext& context)
        : UpdatableSimSystem(context,
                             AllOf<LoadoutItemComponent>().NoneOf<InstantDefensePlantLoadoutItem>()) {}

    void Update(GameEntity& item) override;
};

}  // namespace TallowSimCoreLib::Systems
