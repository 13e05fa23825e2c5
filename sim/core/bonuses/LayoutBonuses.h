#pragma once

#include "sim/core/runtime/GameContext.h"

namespace TallowSimCoreLib::Game::LayoutBonuses {

// Bonuses for how the plants stand. They pay plant food at once, and once in a battle.

// For each column with a plant in the middle, and like plants at like distances from it.
void CheckColumnsForSymmetry(GameContext& context);

void CheckPlantInEveryColumn(GameContext& context);

// For a plant of every packet on the board at the same time.
void CheckEveryLoadoutUnitUsed(GameContext& context, const GameEntity& newPlant);

}  // namespace TallowSimCoreLib::Game::LayoutBonuses
