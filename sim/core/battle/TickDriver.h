#pragma once

#include <cstdint>

#include "sim/core/runtime/TallowSimTime.h"

namespace TallowSimCoreLib::Game {

// Turns real time, in units of 100 ns, into ticks.
class TickDriver {
  public:
    // Time is held back, not lost, while canAdvance says no: the first call after that makes up for it.
    template <class CanAdvance, class Tick>
    void Advance(int64_t deltaTime, CanAdvance canAdvance, Tick tick) {
        _accumulatedTime += deltaTime;
        while (_accumulatedTime >= TallowSimTime::TickIntervalTimeSpan && canAdvance()) {
            _accumulatedTime -= TallowSimTime::TickIntervalTimeSpan;
            tick();
        }
    }

    // How much of the next tick's time has passed; more than 1 while time is held back.
    float DeltaTimeOverflowPercent() const {
        return static_cast<float>(_accumulatedTime) / static_cast<float>(TallowSimTime::TickIntervalTimeSpan);
    }

  private:
    int64_t _accumulatedTime = 0;
};

}  // namespace TallowSimCoreLib::Game
