#pragma once

#include "sim/core/runtime/GameContext.h"

namespace TallowSimCoreLib::Game::Pickups {

// The end of a piece of sun or a boost, used or not.
void Destroy(GameContext& context, GameEntity& pickup);

}  // namespace TallowSimCoreLib::Game::Pickups
