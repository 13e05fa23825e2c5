#pragma once

#include "sim/core/runtime/GameContext.h"

class PayloadAction;

namespace TallowSimCoreLib::Game {

// Payload actions that spawn units.

// Spawns units where the target stands, one after the other. They may be clones of the payload's source, and
// the source may get the first one to push.
namespace SpawnUnitResolver {
void Resolve(GameContext& context, const PayloadAction& action, GameEntity& payload, GameEntity& target);
}

// Chooses cells and fires a projectile from the target at each. Units are spawned where projectiles land.
namespace MakeSpawnUnitResolver {
void Resolve(GameContext& context, const PayloadAction& action, GameEntity& payload, GameEntity& target);
}

}  // namespace TallowSimCoreLib::Game
