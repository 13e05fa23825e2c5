#pragma once

#include "sim/core/runtime/GameContext.h"

class PayloadAction;

namespace TallowSimCoreLib::Game {

// The duration of a status effect, or the distance of a throw, modified by damage types and levels.
namespace StatResistanceModifierCalculator {
int32_t CalculateModifiedValue(GameContext& context, int32_t value, const GameEntity& source,
                               const GameEntity& target);
}

// Modifiers that slow down, speed up, stun or strengthen a unit. A higher speed also applies to the target's
// whole formation. If the target is slowed down or stunned, it leaves its formation.
namespace StatModifierApplicationResolver {
void Resolve(GameContext& context, const PayloadAction& action, GameEntity& payload, GameEntity& target);
}

}  // namespace TallowSimCoreLib::Game
