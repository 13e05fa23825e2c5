#pragma once

#include <cstdint>

namespace TallowSimCoreLib::Messaging {

// Returns how much of a cooldown or a meter is left or filled, from 0 to 1. Returns 0 if the total is 0.
constexpr float Fraction(int32_t part, int32_t total) {
    return total == 0 ? 0 : static_cast<float>(part) / static_cast<float>(total);
}

}  // namespace TallowSimCoreLib::Messaging
