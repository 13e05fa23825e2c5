#pragma once

#include <cstdint>

#include "sim/core/runtime/Namespaces.h"

namespace TallowSimCoreLib::Game {

// While the battle is decided, units start nothing new and it waits, but not for ever, until what they have
// started is over.
class EndOfGameDataTracker {
  public:
    void SetTimeout(int32_t ticks) { _timeoutInTicks = ticks; }
    bool IsTimeoutComplete() const { return _timeoutCounter >= _timeoutInTicks; }

    // Called after the end checks of a tick, so that the next tick's is the first that counts.
    void ResetTimeout() { _timeoutCounter = 1; }
    void Update() { ++_timeoutCounter; }

    bool HasDisabledUnitBehaviors = false;
    bool HasEnded = false;  // and the rest of its last tick runs

  private:
    int32_t _timeoutInTicks = 0;
    int32_t _timeoutCounter = 0;
};

}  // namespace TallowSimCoreLib::Game
