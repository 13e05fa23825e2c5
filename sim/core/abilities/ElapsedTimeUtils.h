#pragma once

#include "sim/core/runtime/TallowSimTime.h"

namespace TallowSimCoreLib::Game::ElapsedTimeUtils {

// One tick later, for something that runs at this speed in percent.
constexpr FixedPoint GetNewElapsedTime(FixedPoint elapsedTimeInMs, int32_t speedPercent) {
    if (speedPercent == 100)
        return elapsedTimeInMs + TallowSimTime::TickIntervalMs;  // needs no wide division
    return elapsedTimeInMs + TallowSimTime::TickIntervalMs * speedPercent / 100;
}

}  // namespace TallowSimCoreLib::Game::ElapsedTimeUtils
