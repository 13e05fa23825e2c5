#pragma once

#include "sim/core/runtime/SimSystem.h"

namespace TallowSimCoreLib::Systems {

// Removes abilities whose duration is over. The primary abilities that the removed ones had overridden work
// again.
class AbilityDurationSystem final : public UpdatableSimSystem {
  public:
    explicit AbilityDurationSystem(GameContext& context)
        : UpdatableSimSystem(context, AllOf<UnitComponent, AbilitiesComponent>()) {}

    void Update(GameEntity& unit) override;
};

}  // namespace TallowSimCoreLib::Systems
