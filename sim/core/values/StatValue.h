#pragma once

#include <cstdint>
#include <string>

#include "sim/core/runtime/Namespaces.h"

namespace TallowSimCoreLib::Game {

// What is left of something, and how much of it there can be.
struct StatValue {
    int32_t Current = 0, Max = 0;

    constexpr bool operator==(const StatValue&) const = default;

    std::string ToString() const { return std::to_string(Current) + "/" + std::to_string(Max); }
};

}  // namespace TallowSimCoreLib::Game
