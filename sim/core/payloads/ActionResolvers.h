#pragma once

#include "sim/core/runtime/GameContext.h"

class PayloadAction;

namespace TallowSimCoreLib::Game::ActionResolvers {

// Does what the action says to every target of the payload that it can be done to.
void Resolve(GameContext& context, const PayloadAction& action, GameEntity& payload);

}  // namespace TallowSimCoreLib::Game::ActionResolvers
