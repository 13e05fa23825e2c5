#pragma once

#include "sim/core/runtime/GameContext.h"

namespace TallowSimCoreLib::Game::ProjectileDestroyer {

void Destroy(GameContext& context, GameEntity& projectile);

}  // namespace TallowSimCoreLib::Game::ProjectileDestroyer
