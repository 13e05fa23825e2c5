#pragma once

#include "sim/core/runtime/GameContext.h"

namespace TallowSimCoreLib::Game::ArmorThresholdChecker {

// Some units are of another material while enough of their armor is left.
void CheckThreshold(GameContext& context, GameEntity& entity);

}  // namespace TallowSimCoreLib::Game::ArmorThresholdChecker
