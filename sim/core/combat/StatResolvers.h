#pragma once

#include "sim/core/runtime/GameContext.h"

class PayloadAction;

// Payload actions that remove a unit's stats or change their base values.
namespace TallowSimCoreLib::Game {

namespace RemoveStatResolver {
void Resolve(GameContext& context, const PayloadAction& action, GameEntity& payload, GameEntity& target);
}

namespace ChangeStatBaseValueResolver {
void Resolve(GameContext& context, const PayloadAction& action, GameEntity& payload, GameEntity& target);
}

}  // namespace TallowSimCoreLib::Game
