/*
 * Declares the hash over the random generator and all entities.
 */
#pragma once

#include "sim/core/runtime/GameContext.h"

namespace TallowSimCoreLib::Game {

uint64_t HashState(GameContext& context);

}  // namespace TallowSimCoreLib::Game
