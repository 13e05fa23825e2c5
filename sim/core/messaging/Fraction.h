#pragma once

#include <cstdint>

namespace TallowSimCoreLib::Messaging {

// How much of a cooldown or a meter is there, for those who draw it; 0 of nothing.
constexpr float Fraction(int32_t part, int32_t total) {
    return total == 0 ? 0 : static_cast<float>(part) / static_cast<float>(total);
}

}  // namespace TallowSimCoreLib::Messaging
