#pragma once

#include "sim/core/runtime/GameContext.h"

class PayloadAction;

namespace TallowSimCoreLib::Game {

// Calculates how long a status effect lasts, or how far a unit is thrown. The result depends on the damage
// types and the levels of the source and the target.
namespace StatResistanceModifierCalculator {
int32_t CalculateModifiedValue(GameContext& context, int32_t value, const GameEntity& source,
                               const GameEntity& target);
}

// Adds modifiers that slow down, speed up, stun or strengthen the target. A higher speed also applies to the
// target's whole formation. If the target is slowed down or stunned, it leaves its formation.
namespace StatModifierApplicationResolver {
void Resolve(GameContext& context, const PayloadAction& action, GameEntity& payload, GameEntity& target);
}

}  // namespace TallowSimCoreLib::Game
