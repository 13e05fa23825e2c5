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

// Functions that spawn units and raise UnitSpawned. Only previews, the slopes of the board and the units of a
// saved battle are created elsewhere. A unit that is spawned with a delay is on the board at once, but it
// cannot act or be targeted until the delay is over.
namespace UnitSpawner {

void SpawnUnit(GameContext& context, const UnitSpawnArgs& args, int32_t delayInTicks = 0);

// Without a delay, the spawned unit occupies no cells. With a delay, it does occupy its cells, and the caller
// must remove it from them if necessary.
GameEntity& SpawnUnitWithoutCellOccupancy(GameContext& context, const UnitSpawnArgs& args,
                                          int32_t delayInTicks = 0);

// These functions carry out the inputs with which the player plants. PlaceLoadoutUnit takes the plant from a
// seed packet, and SpawnPlant takes any plant in the data. Both cost sun. If the plant has a packet, the
// packet's cooldown starts.
TallowSimErrorCode PlaceLoadoutUnit(GameContext& context, const PlaceLoadoutUnitMessage& message);
TallowSimErrorCode SpawnPlant(GameContext& context, const SpawnUnitMessage& message);

// Spawns a plant that costs a charge instead of sun. It can be planted on any cell, and occupies none.
TallowSimErrorCode SpawnInstantUsePlant(GameContext& context, const SpawnInstantUsePlantMessage& message);

// Spawns an instant-use plant from a boost that lies on the board.
TallowSimErrorCode SpawnInstantUsePlantFromOnBoardBoost(
    GameContext& context, const ActivateOnBoardInstantUsePlantBoostMessage& message);

void CheatSpawnUnit(GameContext& context, const CheatSpawnUnitMessage& message);

}  // namespace UnitSpawner

}  // namespace TallowSimCoreLib::Game
