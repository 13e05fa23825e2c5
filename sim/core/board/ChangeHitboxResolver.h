#pragma once

#include "sim/core/runtime/GameContext.h"

class PayloadAction;

namespace TallowSimCoreLib::Game::ChangeHitboxResolver {

// The unit's lanes and cells follow its new size.
void Resolve(GameContext& context, const PayloadAction& action, GameEntity& payload, GameEntity& target);

}  // namespace TallowSimCoreLib::Game::ChangeHitboxResolver
