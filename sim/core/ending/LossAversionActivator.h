#pragma once

#include "sim/core/runtime/GameContext.h"

class LossAversionResponseMessage;

namespace TallowSimCoreLib::Game::LossAversionActivator {

// Handles the player's answer to the offer of a rescue. The battle waits for this answer. There is at most
// one rescue in a battle.
void HandleResponse(GameContext& context, const LossAversionResponseMessage& response);

}  // namespace TallowSimCoreLib::Game::LossAversionActivator
