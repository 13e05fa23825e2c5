#pragma once

#include "sim/core/runtime/GameContext.h"

namespace TallowSimCoreLib::Game::WaveHealthCalculator {

// Returns how much is left of the health of all wave units since the last stall, in percent. Returns 0 if
// there were none.
int32_t GetWaveHealthPercent(GameContext& context);

}  // namespace TallowSimCoreLib::Game::WaveHealthCalculator
