#pragma once

#include "sim/core/runtime/GameContext.h"
#include "sim/core/units/UnitSpawnArgs.h"

namespace TallowSimCoreLib::Game::EntityFactory {

// Turns a definition into a unit. Announcing it and putting it on its cells is left to UnitSpawner.
GameEntity& CreateUnit(GameContext& context, const UnitSpawnArgs& args);

// One that is only shown: without abilities, in no lane, and no boss that the battle knows of.
GameEntity& CreatePreview(GameContext& context, const UnitSpawnArgs& args);

}  // namespace TallowSimCoreLib::Game::EntityFactory
