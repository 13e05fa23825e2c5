#pragma once

#include "sim/core/messaging/TallowSimErrorCode.h"
#include "sim/core/runtime/GameContext.h"
#include "sim/core/units/UnitSpawnArgs.h"

class ActivateOnBoardInstantUsePlantBoostMessage;
class CheatSpawnUnitMessage;
class PlaceLoadoutUnitMessage;
class SpawnInstantUsePlantMessage;
class SpawnUnitMessage;

namespace TallowSimCoreLib::Game {

// The way of all units into a battle. A new unit is announced by UnitSpawned; one that comes with a delay is
// there at once, but neither acts nor can be targeted until it has run out.
namespace UnitSpawner {

void SpawnUnit(GameContext& context, const UnitSpawnArgs& args, int32_t delayInTicks = 0);

// Without a delay, the unit occupies no cell.
GameEntity& SpawnUnitWithoutCellOccupancy(GameContext& context, const UnitSpawnArgs& args,
                                          int32_t delayInTicks = 0);

// The player plants: from a seed packet, which is then on cooldown, or whatever the data has. Both cost sun.
TallowSimErrorCode PlaceLoadoutUnit(GameContext& context, const PlaceLoadoutUnitMessage& message);
TallowSimErrorCode SpawnPlant(GameContext& context, const SpawnUnitMessage& message);

// Plants that are paid for with charges. They come to any cell, and occupy none.
TallowSimErrorCode SpawnInstantUsePlant(GameContext& context, const SpawnInstantUsePlantMessage& message);

// Uses up a boost that lies on the board, which brings such a plant.
TallowSimErrorCode SpawnInstantUsePlantFromOnBoardBoost(
    GameContext& context, const ActivateOnBoardInstantUsePlantBoostMessage& message);

void CheatSpawnUnit(GameContext& context, const CheatSpawnUnitMessage& message);

}  // namespace UnitSpawner

}  // namespace TallowSimCoreLib::Game
