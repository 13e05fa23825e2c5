#pragma once

#include "sim/core/runtime/TallowSimTime.h"

namespace TallowSimCoreLib::Game::ElapsedTimeUtils {

// Returns the elapsed time after one more tick. The speed decides how much time the tick adds: at 200 %, it
// adds twice the time of a tick.
constexpr FixedPoint GetNewElapsedTime(FixedPoint elapsedTimeInMs, int32_t speedPercent) {
    if (speedPercent == 100)
        return elapsedTimeInMs + TallowSimTime::TickIntervalMs;  // the same result, without the slow division
    return elapsedTimeInMs + TallowSimTime::TickIntervalMs * speedPercent / 100;
}

}  // namespace TallowSimCoreLib::Game::ElapsedTimeUtils
