#pragma once

#include "sim/core/runtime/SimSystem.h"
#include "simcore/components/AfterSpawnActionDelayComponent.proto.h"
#include "simcore/components/AfterSpawnTargetableDelayComponent.proto.h"
#include "simcore/components/AllAbilityCooldownComponent.proto.h"
#include "simcore/components/ArmingComponent.proto.h"

// These systems count down the times for which a unit or one of its abilities is not ready.
namespace TallowSimCoreLib::Systems {

using AfterSpawnActionDelaySystem = CountdownSystem<AfterSpawnActionDelayComponent>;
using AfterSpawnTargetableDelaySystem = CountdownSystem<AfterSpawnTargetableDelayComponent>;
using AllAbilityCooldownSystem = CountdownSystem<AllAbilityCooldownComponent>;

class ArmingCooldownSystem final : public CountdownSystem<ArmingComponent> {
  public:
    explicit ArmingCooldownSystem(GameContext& context)
        : CountdownSystem(context, AllOf<ArmingComponent, SimObjectComponent>()) {}

  protected:
    void OnCounterComplete(GameEntity& unit) override;
};

// Counts down the cooldowns of abilities, faster or slower depending on the unit's
// COOLDOWN_SPEED_PERCENT_STAT.
class ActionCooldownSystem final : public UpdatableSimSystem {
  public:
    explicit ActionCooldownSystem(GameContext& context)
        : UpdatableSimSystem(context, AllOf<ActionCooldownComponent>()) {}

    void Update(GameEntity& ability) override;
};

// Starts the cooldown for all abilities of an attacking unit that has an idle period, so that the unit waits
// after the attack.
class ResetAllAbilityCooldownSystem final : public UpdatableSimSystem {
  public:
    explicit ResetAllAbilityCooldownSystem(GameContext& context)
        : UpdatableSimSystem(context, AllOf<UnitComponent, AttackingComponent, AbilityIdlePeriodComponent>()
                                          .NoneOf<AllAbilityCooldownComponent>()) {}

    void Update(GameEntity& unit) override;
};

}  // namespace TallowSimCoreLib::Systems
