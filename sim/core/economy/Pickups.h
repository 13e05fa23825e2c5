#pragma once

#include "sim/core/runtime/GameContext.h"

namespace TallowSimCoreLib::Game::Pickups {

// Destroys a piece of sun or a boost that was used or has expired.
void Destroy(GameContext& context, GameEntity& pickup);

}  // namespace TallowSimCoreLib::Game::Pickups
