#pragma once

#include "sim/core/runtime/GameContext.h"

class PayloadAction;

// Payload actions that kill, remove or transform a unit without any damage. The systems in DeathSystems.h
// then take killed and removed units off the board.
namespace TallowSimCoreLib::Game {

namespace DestroyResolver {
void Resolve(GameContext& context, const PayloadAction& action, GameEntity& payload, GameEntity& target);
}

// The action kills the payload's source, and needs no targets.
namespace DestroySelfResolver {
void Resolve(GameContext& context, const PayloadAction& action, GameEntity& payload);
}

// Takes the target off the board without killing it.
namespace RemoveUnitResolver {
void Resolve(GameContext& context, const PayloadAction& action, GameEntity& payload, GameEntity& target);
}

namespace TransformResolver {
void Resolve(GameContext& context, const PayloadAction& action, GameEntity& payload, GameEntity& target);
}

}  // namespace TallowSimCoreLib::Game
