#pragma once

#include "sim/core/runtime/SimSystem.h"

namespace TallowSimCoreLib::Systems {

// Counts down the timed modifiers of all stats. A stat that comes to 0 when one runs out goes with it.
class StatDurationSystem final : public UpdatableSimSystem {
  public:
    explicit StatDurationSystem(GameContext& context) : UpdatableSimSystem(context, AllOf<UnitComponent>()) {}

    void Update(GameEntity& unit) override;
};

}  // namespace TallowSimCoreLib::Systems
