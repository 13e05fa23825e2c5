#pragma once

#include <cstdint>
#include <string>

#include "sim/core/runtime/Namespaces.h"

namespace TallowSimCoreLib::Game {

// What is left of something, and how much of it there can be.
struct StatValue {
    int32_t Current = 0, Max = 0;

    constexpr bool operator==(const StatValue&) const = default;

    float AsPercent() const {
        return static_cast<float>(Current) / static_cast<float>(Max);
    }  // 0 to 1, only to be shown
    std::string ToString() const { return std::to_string(Current) + "/" + std::to_string(Max); }
};

}  // namespace TallowSimCoreLib::Game
