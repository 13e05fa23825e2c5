#pragma once

#include "sim/core/runtime/TallowSimTime.h"

namespace TallowSimCoreLib::Game::ElapsedTimeUtils {

// Adds one tick to the elapsed time of something that runs at this speed.
constexpr FixedPoint GetNewElapsedTime(FixedPoint elapsedTimeInMs, int32_t speedPercent) {
    if (speedPercent == 100)
        return elapsedTimeInMs + TallowSimTime::TickIntervalMs;  // the same result, without the slow division
    return elapsedTimeInMs + TallowSimTime::TickIntervalMs * speedPercent / 100;
}

}  // namespace TallowSimCoreLib::Game::ElapsedTimeUtils
