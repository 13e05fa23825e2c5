#pragma once

#include "sim/core/runtime/GameContext.h"

class PayloadAction;

namespace TallowSimCoreLib::Game {

// Payload actions that give a unit companions (see Companions.h) or detach them.

namespace SpawnPushedObstacleResolver {
void Resolve(GameContext& context, const PayloadAction& action, GameEntity& payload, GameEntity& target);
}

// Detaches the unit that the payload's source pushes. The payload needs no targets.
namespace DetachAttachedUnitResolver {
void Resolve(GameContext& context, const PayloadAction& action, GameEntity& payload);
}

namespace RepopulateUnitFormationResolver {
void Resolve(GameContext& context, const PayloadAction& action, GameEntity& payload, GameEntity& target);
}

}  // namespace TallowSimCoreLib::Game
