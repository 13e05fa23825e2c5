#pragma once

#include "sim/core/runtime/GameContext.h"

namespace TallowSimCoreLib::Game::EndOfGameActionChecker {

// Returns true once nothing is in flight and no ability has an action left. If that takes longer than the
// timeout, stops the running abilities and returns true. Does not wait for paused abilities, nor for
// projectiles that orbit without end.
bool AllActionsAreComplete(GameContext& context);

}  // namespace TallowSimCoreLib::Game::EndOfGameActionChecker
