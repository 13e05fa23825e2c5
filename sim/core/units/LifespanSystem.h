#pragma once

#include "sim/core/runtime/SimSystem.h"

namespace TallowSimCoreLib::Systems {

// Marks objects as dead when their lifespan is over: orbiters, sun, boosts and some units. Other systems
// destroy them.
class LifespanSystem final : public UpdatableSimSystem {
  public:
    explicit LifespanSystem(GameContext& context) : UpdatableSimSystem(context, AllOf<LifespanComponent>()) {}

    void Update(GameEntity& entity) override;
};

}  // namespace TallowSimCoreLib::Systems
