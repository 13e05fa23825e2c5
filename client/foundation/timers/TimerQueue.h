#pragma once

#include <map>
#include <vector>

#include "client/foundation/events/Callback.h"
#include "client/foundation/time/DateTime.h"
#include "client/foundation/timers/IBattleState.h"

namespace Tallow {

// The timers of one clock. Once that is turned back their targets mean nothing any more, so all are fired.
class TimerQueue {
  public:
    void Add(uint64_t id, DateTime target, Larkhill::Callback<> command, bool canBeDeferred);
    bool Remove(uint64_t id);
    void FireThoseDue(DateTime now, const IBattleState* battle);  // without one, there is no battle

  private:
    struct Timer {
        uint64_t id;
        Larkhill::Callback<> command;
        bool canBeDeferred;
    };
    using Timers =
        std::multimap<DateTime, Timer>;  // of the same target: in the order in which they were added

    void FireFirst(Timers& timers, const IBattleState* battle);

    Timers _added;  // since the last check
    Timers _current;
    Timers _deferred;
    DateTime _lastCheck;
    DateTime _nextRelease;  // of deferred ones
};

}  // namespace Tallow
