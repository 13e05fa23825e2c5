#pragma once

#include "sim/core/runtime/GameContext.h"

class PayloadAction;

namespace TallowSimCoreLib::Game::ChangeHitboxResolver {

// Changes the size of a unit, and the lanes and cells that it covers.
void Resolve(GameContext& context, const PayloadAction& action, GameEntity& payload, GameEntity& target);

}  // namespace TallowSimCoreLib::Game::ChangeHitboxResolver
