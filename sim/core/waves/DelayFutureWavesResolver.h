#pragma once

#include "sim/core/runtime/GameContext.h"

class PayloadAction;

namespace TallowSimCoreLib::Game::DelayFutureWavesResolver {

// Stops the wave clock for a while, and holds back the zombies that are still being summoned.
void Resolve(GameContext& context, const PayloadAction& action, GameEntity& payload);

}  // namespace TallowSimCoreLib::Game::DelayFutureWavesResolver
