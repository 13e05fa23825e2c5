#pragma once

#include "sim/core/runtime/GameContext.h"

class PayloadAction;

namespace TallowSimCoreLib::Game {

// Payload actions that give a unit companions, or part it from them.

namespace SpawnPushedObstacleResolver {
void Resolve(GameContext& context, const PayloadAction& action, GameEntity& payload, GameEntity& target);
}

// For whoever made the payload.
namespace DetachAttachedUnitResolver {
void Resolve(GameContext& context, const PayloadAction& action, GameEntity& payload);
}

namespace RepopulateUnitFormationResolver {
void Resolve(GameContext& context, const PayloadAction& action, GameEntity& payload, GameEntity& target);
}

}  // namespace TallowSimCoreLib::Game
