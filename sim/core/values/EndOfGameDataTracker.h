#pragma once

#include <cstdint>

#include "sim/core/runtime/Namespaces.h"

namespace TallowSimCoreLib::Game {

// When a battle is decided, units start nothing new. The battle ends when everything that they had started is
// over, or after a timeout.
class EndOfGameDataTracker {
  public:
    void SetTimeout(int32_t ticks) { _timeoutInTicks = ticks; }
    bool IsTimeoutComplete() const { return _timeoutCounter >= _timeoutInTicks; }

    // The counter starts at 1, so that the check in the next tick counts as the first tick of the timeout.
    void ResetTimeout() { _timeoutCounter = 1; }
    void Update() { ++_timeoutCounter; }

    bool HasDisabledUnitBehaviors = false;
    bool HasEnded = false;  // set in the middle of the last tick, whose rest still runs

  private:
    int32_t _timeoutInTicks = 0;
    int32_t _timeoutCounter = 0;
};

}  // namespace TallowSimCoreLib::Game
