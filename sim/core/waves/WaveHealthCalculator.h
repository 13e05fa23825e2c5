#pragma once

#include "sim/core/runtime/GameContext.h"

namespace TallowSimCoreLib::Game::WaveHealthCalculator {

// Returns the remaining health of the units that waves have spawned since the last stall (a pause between
// waves), in percent of their full health. A boss's health counts as lost. Returns 0 if there are no such
// units.
int32_t GetWaveHealthPercent(GameContext& context);

}  // namespace TallowSimCoreLib::Game::WaveHealthCalculator
