#pragma once

#include "sim/core/runtime/GameContext.h"

class LossAversionResponseMessage;

namespace TallowSimCoreLib::Game::LossAversionActivator {

// The player's answer to the offer of a rescue, for which the battle waits. A battle grants one at the most.
void HandleResponse(GameContext& context, const LossAversionResponseMessage& response);

}  // namespace TallowSimCoreLib::Game::LossAversionActivator
