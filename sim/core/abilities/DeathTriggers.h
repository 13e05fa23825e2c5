#pragma once

#include "sim/core/runtime/SimSystem.h"

class PayloadAction;

// Carries out the actions of the ability's DeathSpotTrigger effect on the cell where the target has died. The
// effect says whether this cell must be free.
namespace TallowSimCoreLib::Game::DeathSpotTriggerResolver {
void Resolve(GameContext& context, const PayloadAction& action, GameEntity& payload, GameEntity& target);
}

namespace TallowSimCoreLib::Systems {

// Triggers the ON_DEATH abilities of all units when a unit dies. This includes the abilities of the dead
// unit. The constraints of an ability decide which deaths the ability reacts to.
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
