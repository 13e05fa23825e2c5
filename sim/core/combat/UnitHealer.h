#pragma once

#include "sim/core/runtime/GameContext.h"

class PayloadAction;

namespace TallowSimCoreLib::Game {

namespace UnitHealer {
void ApplyFullHeal(GameContext& context, GameEntity& target);
}

namespace HealthHealResolver {
void Resolve(GameContext& context, const PayloadAction& action, GameEntity& payload, GameEntity& target);
}

}  // namespace TallowSimCoreLib::Game
