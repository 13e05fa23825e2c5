#pragma once

#include "sim/core/runtime/GameContext.h"

class PayloadAction;

namespace TallowSimCoreLib::Game {

// How long a status effect lasts, and how far a unit is thrown, with damage types and levels.
namespace StatResistanceModifierCalculator {
int32_t CalculateModifiedValue(GameContext& context, int32_t value, const GameEntity& source,
                               const GameEntity& target);
}

// Slows, hastes, stuns and buffs. A haste spreads over the target's formation; what holds it back takes it
// out.
namespace StatModifierApplicationResolver {
void Resolve(GameContext& context, const PayloadAction& action, GameEntity& payload, GameEntity& target);
}

}  // namespace TallowSimCoreLib::Game
