#pragma once

#include "sim/core/runtime/MtRandom.h"

namespace TallowSimCoreLib::Game::RandomUtil {

// Draws in every case, even where the result is certain.
inline bool RollForPercentChance(MtRandom& rng, int32_t percentChance) {
    return rng.Next(0, 100) < percentChance;
}

}  // namespace TallowSimCoreLib::Game::RandomUtil
