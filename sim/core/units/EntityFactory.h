#pragma once

#include "sim/core/runtime/GameContext.h"
#include "sim/core/units/UnitSpawnArgs.h"

namespace TallowSimCoreLib::Game::EntityFactory {

// Creates a unit from its definition. UnitSpawner does the rest: it raises the event and puts the unit on its
// cells.
GameEntity& CreateUnit(GameContext& context, const UnitSpawnArgs& args);

// Creates a unit that is only shown. It has no abilities and is in no lane. If it is a boss, the battle does
// not track it.
GameEntity& CreatePreview(GameContext& context, const UnitSpawnArgs& args);

// Stores which unit is the boss, for battles that are won by its death.
void TrackBoss(GameContext& context, const GameEntity& boss);

}  // namespace TallowSimCoreLib::Game::EntityFactory
