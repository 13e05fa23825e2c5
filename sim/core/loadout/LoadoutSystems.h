#pragma once

#include "sim/core/runtime/SimSystem.h"

// These systems create the cards from which the player takes plants (see LoadoutItems.h), and count down
// their cooldowns.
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

// Counts down the cooldowns of the cards. Leaves out the card of the plant that defends the house, because
// that plant is always ready.
class LoadoutCooldownSystem final : public UpdatableSimSystem {
  public:
    explicit LoadoutCooldownSystem(GameContext& context)
        : UpdatableSimSystem(context,
                             AllOf<LoadoutItemComponent>().NoneOf<InstantDefensePlantLoadoutItem>()) {}

    void Update(GameEntity& item) override;
};

}  // namespace TallowSimCoreLib::Systems
