#pragma once

#include "sim/core/runtime/GameContext.h"

class PayloadAction;

namespace TallowSimCoreLib::Game {

// Payload actions that spawn units.

// Spawns units where the target stands, one after the other. Depending on the action, the units can be
// clones of the payload's source, and the source can push the first of them.
namespace SpawnUnitResolver {
void Resolve(GameContext& context, const PayloadAction& action, GameEntity& payload, GameEntity& target);
}

// Spawns units by firing them at cells. Chooses random cells of the action's target pattern, and fires a
// projectile from the target at each of them. The units are spawned where the projectiles land.
namespace MakeSpawnUnitResolver {
void Resolve(GameContext& context, const PayloadAction& action, GameEntity& payload, GameEntity& target);
}

}  // namespace TallowSimCoreLib::Game
