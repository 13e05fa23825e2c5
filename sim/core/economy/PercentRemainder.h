#pragma once

#include <cstdint>

#include "sim/core/runtime/Namespaces.h"

namespace TallowSimCoreLib::Game {

// Splits a percentage into whole units and the percent that are left over: 250 percent are 2 units and 50
// percent.
struct PercentRemainder {
    explicit constexpr PercentRemainder(int32_t percent) : Whole(percent / 100), Remainder(percent % 100) {}

    int32_t Whole;
    int32_t Remainder;
};

}  // namespace TallowSimCoreLib::Game
