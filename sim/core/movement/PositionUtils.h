#pragma once

#include <algorithm>
#include <cstdint>

namespace TallowSimCoreLib::Game::PositionUtils {

// Takes one step towards the target, but not past it. The velocity must not be 0.
constexpr int32_t CalculateCappedPosition(int32_t current, int32_t target, int32_t velocity) {
    return velocity > 0 ? std::min(current + velocity, target) : std::max(current + velocity, target);
}

// Takes one step of a forced movement. If the velocity is 0, returns the target, because forced movements
// must come to an end.
constexpr int32_t Approach(int32_t current, int32_t target, int32_t velocity) {
    return velocity == 0 ? target : CalculateCappedPosition(current, target, velocity);
}

}  // namespace TallowSimCoreLib::Game::PositionUtils
