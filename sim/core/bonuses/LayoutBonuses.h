#pragma once

#include "sim/core/runtime/GameContext.h"

namespace TallowSimCoreLib::Game::LayoutBonuses {

// Bonuses for the layout of the plants. They pay plant food at once, and only once in a battle.

// Pays plant food for each symmetrical column. Such a column has a plant in the middle row, and the same
// kinds of plants above and below it.
void CheckColumnsForSymmetry(GameContext& context);

void CheckPlantInEveryColumn(GameContext& context);

// Pays if the plants of all seed packets are on the board at the same time.
void CheckEveryLoadoutUnitUsed(GameContext& context, const GameEntity& newPlant);

}  // namespace TallowSimCoreLib::Game::LayoutBonuses
