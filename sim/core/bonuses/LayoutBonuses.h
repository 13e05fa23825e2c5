#pragma once

#include "sim/core/runtime/GameContext.h"

namespace TallowSimCoreLib::Game::LayoutBonuses {

// Bonuses for the layout of the plants. The player gets plant food immediately. Each bonus is given only once
// in a battle, except for the symmetry bonus, which is given once for each column.

// Gives the player plant food for each symmetrical column, once for each column. Such a column has a plant in
// the middle row, and the same kinds of plants above and below it.
void CheckColumnsForSymmetry(GameContext& context);

void CheckPlantInEveryColumn(GameContext& context);

// Gives the player plant food if the plants of all seed packets are on the board at the same time. Needs a
// minimum number of packets, each with a different plant.
void CheckEveryLoadoutUnitUsed(GameContext& context, const GameEntity& newPlant);

}  // namespace TallowSimCoreLib::Game::LayoutBonuses
