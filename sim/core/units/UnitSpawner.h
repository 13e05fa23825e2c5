#pragma once

#include "sim/core/messaging/TallowSimErrorCode.h"
#include "sim/core/runtime/GameContext.h"
#include "sim/core/units/UnitSpawnArgs.h"

class ActivateOnBoardInstantUsePlantBoostMessage;
class CheatSpawnUnitMessage;

namespace TallowSimCoreLib::Game {

// The way of all units into a battle. A new unit is announced by UnitSpawned; one that comes with a delay is
// there at once, but neither acts nor can be targeted until it has run out.
namespace UnitSpawner {

void SpawnUnit(GameContext& context, const UnitSpawnArgs& args, int32_t delayInTicks = 0);

// Without a delay, the unit occupies no cell.
GameEntity& SpawnUnitWithoutCellOccupancy(GameContext& context, const UnitSpawnArgs& args,
                                          int32_t delayInTicks = 0);

// Uses up a boost that lies on the board: its plant comes to any cell, and occupies none.
TallowSimErrorCode SpawnInstantUsePlantFromOnBoardBoost(
    GameContext& context, const ActivateOnBoardInstantUsePlantBoostMessage& message);

void CheatSpawnUnit(GameContext& context, const CheatSpawnUnitMessage& message);

}  // namespace UnitSpawner

}  // namespace TallowSimCoreLib::Game
