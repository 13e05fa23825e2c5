#pragma once

#include <algorithm>
#include <cstdint>

namespace TallowSimCoreLib::Game::PositionUtils {

// Takes one step towards the target, but not past it. If the velocity is 0, the result is the target if it is
// higher than the current position, otherwise the current position.
constexpr int32_t CalculateCappedPosition(int32_t current, int32_t target, int32_t velocity) {
    return velocity > 0 ? std::min(current + velocity, target) : std::max(current + velocity, target);
}

// For forced movements, which must come to an end: if the velocity is 0, they arrive at once.
constexpr int32_t Approach(int32_t current, int32_t target, int32_t velocity) {
    return velocity == 0 ? target : CalculateCappedPosition(current, target, velocity);
}

}  // namespace TallowSimCoreLib::Game::PositionUtils
