#pragma once

#include <cstdint>

#include "sim/core/runtime/Namespaces.h"

namespace TallowSimCoreLib::Game {

// So many percent of something, as whole ones and the percent that are left over.
struct PercentRemainder {
    explicit constexpr PercentRemainder(int32_t percent) : Whole(percent / 100), Remainder(percent % 100) {}

    int32_t Whole;
    int32_t Remainder;
};

}  // namespace TallowSimCoreLib::Game
