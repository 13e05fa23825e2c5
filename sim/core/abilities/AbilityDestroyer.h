#pragma once

#include "sim/core/runtime/GameContext.h"

// Takes abilities from units. Nobody is told.
namespace TallowSimCoreLib::Game::AbilityDestroyer {

void DestroyAbility(GameContext& context, GameEntity& unit, int place);

// Of a unit that goes itself.
void DestroyAbilities(GameContext& context, GameEntity& unit);

}  // namespace TallowSimCoreLib::Game::AbilityDestroyer
