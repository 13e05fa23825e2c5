#pragma once

#include "sim/core/runtime/GameContext.h"

class PayloadAction;

namespace TallowSimCoreLib::Game {

// A unit can store other units. Stored units stay where they are, but are inactive and cannot be hit until
// their storer is destroyed.

namespace StoreUnitResolver {
void Resolve(GameContext& context, const PayloadAction& action, GameEntity& payload, GameEntity& target);
}

namespace UnitUnstorer {

// Puts the stored units on the storer's cell or on free cells around it. A unit that finds no free cell is
// thrown off the board. If the storer itself is off the board, its stored units are destroyed.
void ReleaseUnitStorage(GameContext& context, GameEntity& storer);

// True if the unit occupies its cells even while it is stored, because it stands on the storer's cell.
bool KeepsItsCells(const GameEntity& storer, const GameEntity& stored);

}  // namespace UnitUnstorer

}  // namespace TallowSimCoreLib::Game
