#pragma once

#include "sim/core/runtime/SimSystem.h"

namespace TallowSimCoreLib::Systems {

// Counts down the timed modifiers of all stats. Removes a stat together with its last modifier if nothing
// else gives it a value.
class StatDurationSystem final : public UpdatableSimSystem {
  public:
    explicit StatDurationSystem(GameContext& context) : UpdatableSimSystem(context, AllOf<UnitComponent>()) {}

    void Update(GameEntity& unit) override;
};

}  // namespace TallowSimCoreLib::Systems
