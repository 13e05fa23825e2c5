#pragma once

#include <map>
#include <vector>

#include "client/foundation/events/Callback.h"
#include "client/foundation/time/DateTime.h"
#include "client/foundation/timers/IBattleState.h"

namespace Tallow {

// The timers of one clock. If the clock is turned back by more than a small correction, the target times lose
// their meaning, so all timers fire.
class TimerQueue {
  public:
    void Add(uint64_t id, DateTime target, Larkhill::Callback<> command, bool canBeDeferred);
    bool Remove(uint64_t id);
    void FireThoseDue(DateTime now, const IBattleState* battle);  // if `battle` is null, there is no battle

  private:
    struct Timer {
        uint64_t id;
        Larkhill::Callback<> command;
        bool canBeDeferred;
    };
    using Timers = std::multimap<DateTime, Timer>;  // timers with equal targets keep their order

    void FireFirst(Timers& timers, const IBattleState* battle);

    Timers _added;  // the timers that were added since the last check
    Timers _current;
    Timers _deferred;
    DateTime _lastCheck;
    DateTime _nextRelease;  // when the next deferred timer may fire
};

}  // namespace Tallow
