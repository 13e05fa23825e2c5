#pragma once

#include "sim/core/runtime/GameContext.h"

namespace TallowSimCoreLib::Game::ArmorThresholdChecker {

// Some units change their material when too little of their armor is left. Updates the material of such a
// unit.
void CheckThreshold(GameContext& context, GameEntity& entity);

}  // namespace TallowSimCoreLib::Game::ArmorThresholdChecker
