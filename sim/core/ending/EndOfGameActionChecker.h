#pragma once

#include "sim/core/runtime/GameContext.h"

namespace TallowSimCoreLib::Game::EndOfGameActionChecker {

// Returns true once nothing is in flight and no ability is running any more. If that takes longer than the
// timeout, stops the running abilities and returns true.
bool AllActionsAreComplete(GameContext& context);

}  // namespace TallowSimCoreLib::Game::EndOfGameActionChecker
