#pragma once

#include "sim/core/runtime/GameContext.h"

class PayloadAction;

namespace TallowSimCoreLib::Game {

// A unit can take others into itself. They stay where they are, do nothing and cannot be hit until it goes.

namespace StoreUnitResolver {
void Resolve(GameContext& context, const PayloadAction& action, GameEntity& payload, GameEntity& target);
}

namespace UnitUnstorer {

// Onto the storer's cell or one around it. Who finds none is thrown off the board, and those of a storer who
// is off the board go with him.
void ReleaseUnitStorage(GameContext& context, GameEntity& storer);

// Whether a stored unit is still among the occupants of its cells.
bool KeepsItsCells(const GameEntity& storer, const GameEntity& stored);

}  // namespace UnitUnstorer

}  // namespace TallowSimCoreLib::Game
