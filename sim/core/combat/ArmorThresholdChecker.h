#pragma once

#include "sim/core/runtime/GameContext.h"

namespace TallowSimCoreLib::Game::ArmorThresholdChecker {

// Updates the material of a unit that has one material while enough of its armor is left, and another one
// after that.
void CheckThreshold(GameContext& context, GameEntity& entity);

}  // namespace TallowSimCoreLib::Game::ArmorThresholdChecker
