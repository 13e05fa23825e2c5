#pragma once

#include "sim/core/runtime/SimSystem.h"

class PayloadAction;

// Sets further actions off on the cell where the target has died.
namespace TallowSimCoreLib::Game::DeathSpotTriggerResolver {
void Resolve(GameContext& context, const PayloadAction& action, GameEntity& payload, GameEntity& target);
}

namespace TallowSimCoreLib::Systems {

// Tells of every death all units that have an ability for it, the dead one too. Whose death they answer is up
// to the ability.
class ResolveDeathTriggerSystem final : public UpdatableSimSystem {
  public:
    explicit ResolveDeathTriggerSystem(GameContext& context)
        : UpdatableSimSystem(context, AllOf<DeadComponent, UnitComponent, SimObjectComponent>()
                                          .NoneOf<BounceMovementComponent, ForcedToLaneMovementComponent>()),
          _unitsWithTrigger(context.GetGroup(AllOf<TriggersOnDeathComponent>())) {}

    void Update(GameEntity& deadUnit) override;

  private:
    Group& _unitsWithTrigger;
};

}  // namespace TallowSimCoreLib::Systems
