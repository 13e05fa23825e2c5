#pragma once

#include "sim/core/runtime/GameContext.h"
#include "sim/core/runtime/Position.h"

class BattleGeneratedWave;

namespace TallowSimCoreLib::Game::WaveSpawner {

// Where zombies enter the lane.
Position GetSpawnPosition(GameContext& context, int32_t lane);

// Brings all units of a wave into the battle, each after its own delay, and returns their health. A unit that
// chooses its lane by the units there sees those of its own wave that came before it.
int32_t SpawnUnits(GameContext& context, const BattleGeneratedWave& wave);

}  // namespace TallowSimCoreLib::Game::WaveSpawner
