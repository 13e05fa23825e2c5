#pragma once

#include "sim/core/runtime/GameContext.h"

namespace TallowSimCoreLib::Game::EndOfGameActionChecker {

// Whether nothing is in flight or under way any more. When the time for that is over, the abilities that
// still run are stopped, and the answer is yes.
bool AllActionsAreComplete(GameContext& context);

}  // namespace TallowSimCoreLib::Game::EndOfGameActionChecker
