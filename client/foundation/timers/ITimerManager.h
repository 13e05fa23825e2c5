#pragma once

#include "client/foundation/events/Callback.h"
#include "client/foundation/time/DateTime.h"

namespace Tallow {

class TimerRequest;

// Runs commands when their time has come: at the first frame after the target, so never within the call. A
// timer that can be deferred waits while a battle goes on, and then for those that came before it. Once the clock
// has been turned back all are run, so a command looks at the clock.
class ITimerManager {
  public:
    // By the server's clock.
    virtual TimerRequest AddTimer(DateTime target, Larkhill::Callback<> command) = 0;
    virtual TimerRequest AddNonDeferrableTimer(DateTime target, Larkhill::Callback<> command) = 0;
    // By the clock that cheats may change.
    virtual TimerRequest AddMutableTimer(DateTime target, Larkhill::Callback<> command) = 0;
    virtual TimerRequest AddMutableNonDeferrableTimer(DateTime target, Larkhill::Callback<> command) = 0;

    virtual bool RemoveTimer(const TimerRequest& request) = 0;  // whether it was still waiting
};

// Names a timer. It may be kept for as long as one likes.
class TimerRequest {
  public:
    TimerRequest() = default;
    TimerRequest(ITimerManager* manager, uint64_t id) : _manager(manager), _id(id) {}

    uint64_t Id() const { return _id; }
    void Cancel() {
        if (_manager) _manager->RemoveTimer(*this);
    }

  private:
    ITimerManager* _manager = nullptr;
    uint64_t _id = 0;
};

}  // namespace Tallow
