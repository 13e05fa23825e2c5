#pragma once

#include "sim/core/runtime/SimSystem.h"
#include "simcore/components/SummoningInComponent.proto.h"

namespace TallowSimCoreLib::Game {

// Puts off the moment at which a unit that is being summoned can act and be targeted.
void DelaySummoning(GameEntity& unit, int32_t delayInTicks);

}  // namespace TallowSimCoreLib::Game

namespace TallowSimCoreLib::Systems {

class SummoningSystem final : public CountdownSystem<SummoningInComponent> {
  public:
    explicit SummoningSystem(GameContext& context)
        : CountdownSystem(context, AllOf<SummoningInComponent, SimObjectComponent, PositionComponent>()) {}

  protected:
    void OnCounterComplete(GameEntity& unit) override;
};

}  // namespace TallowSimCoreLib::Systems
