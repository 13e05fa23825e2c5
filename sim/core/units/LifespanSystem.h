#pragma once

#include "sim/core/runtime/SimSystem.h"

namespace TallowSimCoreLib::Systems {

// Ends whatever lasts only for a time: orbiters, sun, boosts and some units. Others clear the dead away.
class LifespanSystem final : public UpdatableSimSystem {
  public:
    explicit LifespanSystem(GameContext& context) : UpdatableSimSystem(context, AllOf<LifespanComponent>()) {}

    void Update(GameEntity& entity) override;
};

}  // namespace TallowSimCoreLib::Systems
