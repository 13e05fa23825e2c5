#pragma once

#include "sim/core/runtime/GameContext.h"

namespace TallowSimCoreLib::Game::AttributeApplier {

// Sets up a new unit according to the attributes in its definition.
void AddAttributes(GameContext& context, GameEntity& unit);

}  // namespace TallowSimCoreLib::Game::AttributeApplier
