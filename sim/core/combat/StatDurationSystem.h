#pragma once

#include "sim/core/runtime/SimSystem.h"

namespace TallowSimCoreLib::Systems {

// Counts down the timed modifiers of all stats. A stat that was only there for them goes with them.
class StatDurationSystem final : public UpdatableSimSystem {
  public:
    explicit StatDurationSystem(GameContext& context) : UpdatableSimSystem(context, AllOf<UnitComponent>()) {}

    void Update(GameEntity& unit) override;
};

}  // namespace TallowSimCoreLib::Systems
