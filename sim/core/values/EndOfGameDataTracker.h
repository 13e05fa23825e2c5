#pragma once

#include <cstdint>

#include "sim/core/runtime/Namespaces.h"

namespace TallowSimCoreLib::Game {

// Tracks how a won battle comes to its end. When the battle is decided, units start nothing new. The battle
// ends when everything that units had started is over, or after a timeout. A lost battle ends at once.
class EndOfGameDataTracker {
  public:
    void SetTimeout(int32_t ticks) { _timeoutInTicks = ticks; }
    bool IsTimeoutComplete() const { return _timeoutCounter >= _timeoutInTicks; }

    // Each tick calls one of these functions: ResetTimeout while the battle is undecided, and Update once it
    // is decided. The counter starts at 1, so that the tick in which the battle is decided counts too.
    void ResetTimeout() { _timeoutCounter = 1; }
    void Update() { ++_timeoutCounter; }

    bool HasDisabledUnitBehaviors = false;
    bool HasEnded = false;  // set during the last tick, in which the remaining systems still run

  private:
    int32_t _timeoutInTicks = 0;
    int32_t _timeoutCounter = 0;
};

}  // namespace TallowSimCoreLib::Game
