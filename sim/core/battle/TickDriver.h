#pragma once

#include <cstdint>

#include "sim/core/runtime/TallowSimTime.h"

namespace TallowSimCoreLib::Game {

// Turns real time, in units of 100 ns, into ticks.
class TickDriver {
  public:
    // Adds the elapsed time, and calls tick for each tick that is due. No time is lost while canAdvance
    // returns false: the first call after that runs all ticks that were held back.
    template <class CanAdvance, class Tick>
    void Advance(int64_t deltaTime, CanAdvance canAdvance, Tick tick) {
        _accumulatedTime += deltaTime;
        while (_accumulatedTime >= TallowSimTime::TickIntervalTimeSpan && canAdvance()) {
            _accumulatedTime -= TallowSimTime::TickIntervalTimeSpan;
            tick();
        }
    }

    // Returns which part of the next tick's time has passed, from 0 to 1. Exceeds 1 while Advance runs no
    // ticks because canAdvance returns false.
    float DeltaTimeOverflowPercent() const {
        return static_cast<float>(_accumulatedTime) / static_cast<float>(TallowSimTime::TickIntervalTimeSpan);
    }

  private:
    int64_t _accumulatedTime = 0;
};

}  // namespace TallowSimCoreLib::Game
