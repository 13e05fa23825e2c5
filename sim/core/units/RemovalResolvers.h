#pragma once

#include "sim/core/runtime/GameContext.h"

class PayloadAction;

// Payload actions that end a unit or change what it is, without any damage. The systems in DeathSystems.h
// then take it off the board.
namespace TallowSimCoreLib::Game {

namespace DestroyResolver {
void Resolve(GameContext& context, const PayloadAction& action, GameEntity& payload, GameEntity& target);
}

// For whoever made the payload.
namespace DestroySelfResolver {
void Resolve(GameContext& context, const PayloadAction& action, GameEntity& payload);
}

// Without a death.
namespace RemoveUnitResolver {
void Resolve(GameContext& context, const PayloadAction& action, GameEntity& payload, GameEntity& target);
}

namespace TransformResolver {
void Resolve(GameContext& context, const PayloadAction& action, GameEntity& payload, GameEntity& target);
}

}  // namespace TallowSimCoreLib::Game
