#pragma once

#include "sim/core/runtime/GameContext.h"

namespace TallowSimCoreLib::Game::WaveHealthCalculator {

// How much of the health that came since the last stall still stands; 0 when none came.
int32_t GetWaveHealthPercent(GameContext& context);

}  // namespace TallowSimCoreLib::Game::WaveHealthCalculator
