#pragma once

#include "sim/core/runtime/GameContext.h"
#include "sim/core/runtime/Position.h"

class BattleGeneratedWave;

namespace TallowSimCoreLib::Game::WaveSpawner {

// Returns where zombies enter the lane.
Position GetSpawnPosition(GameContext& context, int32_t lane);

// Spawns all units of a wave, each after its own delay, and returns their total health. If a unit chooses its
// lane by the number of units there, the units that were spawned before it in the same wave count too.
int32_t SpawnUnits(GameContext& context, const BattleGeneratedWave& wave);

}  // namespace TallowSimCoreLib::Game::WaveSpawner
