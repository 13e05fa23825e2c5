#pragma once

#include "sim/core/runtime/MtRandom.h"

namespace TallowSimCoreLib::Game::RandomUtil {

// Returns true with the given chance. Draws a random number even if the result is certain.
inline bool RollForPercentChance(MtRandom& rng, int32_t percentChance) {
    return rng.Next(0, 100) < percentChance;
}

}  // namespace TallowSimCoreLib::Game::RandomUtil
