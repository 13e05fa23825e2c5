#pragma once

#include "sim/core/runtime/GameContext.h"

namespace TallowSimCoreLib::Game::AttributeApplier {

// Gives a new unit what the attributes of its definition say.
void AddAttributes(GameContext& context, GameEntity& unit);

}  // namespace TallowSimCoreLib::Game::AttributeApplier
