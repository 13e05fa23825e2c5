#pragma once

#include "sim/core/runtime/SimSystem.h"

class PayloadAction;

namespace TallowSimCoreLib {

// Damage that comes in payloads which no ability has aimed.

namespace Game {

// Some units send a share of the health that they lose back, or to others.
namespace DamageReflector {
void ReflectDamage(GameContext& context, const GameEntity& unit, InstanceId attackerId, int32_t dealt);
}

// Makes one payload for all enemies in a pattern, whatever their tags say.
namespace ExplosionResolver {
void Resolve(GameContext& context, const PayloadAction& action, GameEntity& payload);
}

}  // namespace Game

namespace Systems {

// Wears units down that last only for a time.
class DamageOverTimeSystem final : public UpdatableSimSystem {
  public:
    explicit DamageOverTimeSystem(GameContext& context)
        : UpdatableSimSystem(context, AllOf<UnitComponent, LifeSpanDotStatComponent>()) {}

    void Update(GameEntity& unit) override;
};

}  // namespace Systems

}  // namespace TallowSimCoreLib
