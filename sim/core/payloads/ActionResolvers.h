#pragma once

#include "sim/core/runtime/GameContext.h"

class PayloadAction;

namespace TallowSimCoreLib::Game::ActionResolvers {

// Applies the action to every target of the payload that is valid for it.
void Resolve(GameContext& context, const PayloadAction& action, GameEntity& payload);

}  // namespace TallowSimCoreLib::Game::ActionResolvers
