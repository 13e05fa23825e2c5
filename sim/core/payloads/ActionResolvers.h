#pragma once

#include "sim/core/runtime/GameContext.h"

class PayloadAction;

namespace TallowSimCoreLib::Game::ActionResolvers {

// Applies the action to all targets of the payload that are valid for this action.
void Resolve(GameContext& context, const PayloadAction& action, GameEntity& payload);

}  // namespace TallowSimCoreLib::Game::ActionResolvers
