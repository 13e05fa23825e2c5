#pragma once

#include "sim/core/runtime/GameContext.h"
#include "sim/core/runtime/Position.h"
#include "sim/core/runtime/UnitId.h"

class CheatSpawnOnBoardInstantUsePlantBoostMessage;
class CheatSpawnOnBoardPlantFoodBoostMessage;

namespace TallowSimCoreLib::Game {

// Boosts lie on the board for a while, until the player uses them. Only the event that announces one says
// where.
namespace BoostSpawner {

void SpawnOnBoardPlantFoodBoost(GameContext& context, Position position);
void SpawnOnBoardInstantusePlantBoost(GameContext& context, UnitId unitId, Position position);

// In the middle of the board.
void CheatSpawnOnBoardPlantFoodBoost(GameContext& context,
                                     const CheatSpawnOnBoardPlantFoodBoostMessage& message);
void CheatSpawnOnBoardInstantUsePlantBoost(GameContext& context,
                                           const CheatSpawnOnBoardInstantUsePlantBoostMessage& message);

}  // namespace BoostSpawner

}  // namespace TallowSimCoreLib::Game
