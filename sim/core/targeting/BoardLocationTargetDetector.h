#pragma once

#include "combat/schemas/shared/AbilityDefinition.proto.h"
#include "sim/core/runtime/GameContext.h"
#include "sim/core/targeting/TargetIds.h"

namespace TallowSimCoreLib::Game::BoardLocationTargetDetector {

// Finds targets for a targeting that selects cells of the board instead of units.
void AddCells(GameContext& context, TargetIds& targets, const GameEntity& source,
              const TargetingDefinition& targeting);

// Returns the first cell that the targeting selects, or null if it selects no cell.
const GameEntity* GetFirstTargetableCell(GameContext& context, const GameEntity& source,
                                         const TargetingDefinition& targeting);

}  // namespace TallowSimCoreLib::Game::BoardLocationTargetDetector
