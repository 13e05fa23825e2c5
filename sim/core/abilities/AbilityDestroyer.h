#pragma once

#include "sim/core/runtime/GameContext.h"

// Functions that remove abilities from units. They do not raise RemovedAbility.
namespace TallowSimCoreLib::Game::AbilityDestroyer {

void DestroyAbility(GameContext& context, GameEntity& unit, int index);

// Destroys all abilities of the unit. Call this only for a unit that is being destroyed.
void DestroyAbilities(GameContext& context, GameEntity& unit);

}  // namespace TallowSimCoreLib::Game::AbilityDestroyer
