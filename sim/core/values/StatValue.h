#pragma once

#include <cstdint>
#include <string>

#include "sim/core/runtime/Namespaces.h"

namespace TallowSimCoreLib::Game {

// A number that can go down and up again, such as health or armor, and its maximum.
struct StatValue {
    int32_t Current = 0, Max = 0;

    constexpr bool operator==(const StatValue&) const = default;

    // Returns a fraction from 0 to 1, for display only.
    float AsPercent() const { return static_cast<float>(Current) / static_cast<float>(Max); }
    std::string ToString() const { return std::to_string(Current) + "/" + std::to_string(Max); }
};

}  // namespace TallowSimCoreLib::Game
