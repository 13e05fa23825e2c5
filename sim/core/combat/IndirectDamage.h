#pragma once

#include "sim/core/runtime/SimSystem.h"

class PayloadAction;

namespace TallowSimCoreLib {

// Damage that does not come from a direct hit: reflected damage, explosions and damage over time.

namespace Game {

// Some units reflect damage: when they lose health, a percentage of the loss hits the attacker or other
// units.
namespace DamageReflector {
void ReflectDamage(GameContext& context, const GameEntity& unit, InstanceId attackerId, int32_t dealt);
}

// An explosion is one payload that hits the enemies in a pattern, even those that are immune to targeting
// because of their tags.
namespace ExplosionResolver {
void Resolve(GameContext& context, const PayloadAction& action, GameEntity& payload);
}

}  // namespace Game

namespace Systems {

// Damages units that have the stat LIFE_SPAN_DOT, at a fixed rate.
class DamageOverTimeSystem final : public UpdatableSimSystem {
  public:
    explicit DamageOverTimeSystem(GameContext& context)
        : UpdatableSimSystem(context, AllOf<UnitComponent, LifeSpanDotStatComponent>()) {}

    void Update(GameEntity& unit) override;
};

}  // namespace Systems

}  // namespace TallowSimCoreLib
