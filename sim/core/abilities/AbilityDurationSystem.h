#pragma once

#include "sim/core/runtime/SimSystem.h"

namespace TallowSimCoreLib::Systems {

// Takes abilities away that a unit has had for long enough. What they had taken the place of works again.
class AbilityDurationSystem final : public UpdatableSimSystem {
  public:
    explicit AbilityDurationSystem(GameContext& context)
        : UpdatableSimSystem(context, AllOf<UnitComponent, AbilitiesComponent>()) {}

    void Update(GameEntity& unit) override;
};

}  // namespace TallowSimCoreLib::Systems
