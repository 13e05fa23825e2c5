#pragma once

#include "sim/core/runtime/GameContext.h"

class PayloadAction;

namespace TallowSimCoreLib::Game {

// Payload actions that bring new units.

// Some units where the target stands, one after the other. They may be clones of the payload's source, and
// the first may be for it to push.
namespace SpawnUnitResolver {
void Resolve(GameContext& context, const PayloadAction& action, GameEntity& payload, GameEntity& target);
}

// The target picks cells and shoots at each; the units come where the shots land.
namespace MakeSpawnUnitResolver {
void Resolve(GameContext& context, const PayloadAction& action, GameEntity& payload, GameEntity& target);
}

}  // namespace TallowSimCoreLib::Game
