#pragma once

#include "sim/core/runtime/GameContext.h"
#include "sim/core/runtime/Position.h"
#include "sim/core/runtime/UnitId.h"

class CheatSpawnOnBoardInstantUsePlantBoostMessage;
class CheatSpawnOnBoardPlantFoodBoostMessage;

namespace TallowSimCoreLib::Game {

// Boosts lie on the board until the player uses them or their time is over. The battle does not store where a
// boost lies: only the event for a new boost contains its position.
namespace BoostSpawner {

void SpawnOnBoardPlantFoodBoost(GameContext& context, Position position);
void SpawnOnBoardInstantusePlantBoost(GameContext& context, UnitId unitId, Position position);

// These functions spawn the boost in the middle of the board.
void CheatSpawnOnBoardPlantFoodBoost(GameContext& context,
                                     const CheatSpawnOnBoardPlantFoodBoostMessage& message);
void CheatSpawnOnBoardInstantUsePlantBoost(GameContext& context,
                                           const CheatSpawnOnBoardInstantUsePlantBoostMessage& message);

}  // namespace BoostSpawner

}  // namespace TallowSimCoreLib::Game
