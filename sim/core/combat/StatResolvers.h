#pragma once

#include "sim/core/runtime/GameContext.h"

class PayloadAction;

// Payload actions that change what a unit's stats are without any modifier.
namespace TallowSimCoreLib::Game {

namespace RemoveStatResolver {
void Resolve(GameContext& context, const PayloadAction& action, GameEntity& payload, GameEntity& target);
}

namespace ChangeStatBaseValueResolver {
void Resolve(GameContext& context, const PayloadAction& action, GameEntity& payload, GameEntity& target);
}

}  // namespace TallowSimCoreLib::Game
