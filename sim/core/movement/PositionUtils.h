#pragma once

#include <algorithm>
#include <cstdint>

namespace TallowSimCoreLib::Game::PositionUtils {

// One step that does not pass the target. Without a velocity it gets only to a target above.
constexpr int32_t CalculateCappedPosition(int32_t current, int32_t target, int32_t velocity) {
    return velocity > 0 ? std::min(current + velocity, target) : std::max(current + velocity, target);
}

// The same for forced movements, which must end: without a velocity they arrive at once.
constexpr int32_t Approach(int32_t current, int32_t target, int32_t velocity) {
    return velocity == 0 ? target : CalculateCappedPosition(current, target, velocity);
}

}  // namespace TallowSimCoreLib::Game::PositionUtils
