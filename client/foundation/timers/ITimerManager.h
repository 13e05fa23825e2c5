#pragma once

#include "client/foundation/events/Callback.h"
#include "client/foundation/time/DateTime.h"

namespace Tallow {

class TimerRequest;

// Runs each command in the first frame after its target time, and never before the function that adds the
// timer has returned. If a deferrable timer is due during a battle, its command runs after the battle. If the
// clock is turned back by more than a minute, all commands run early, so a command must check the time
// itself.
class ITimerManager {
  public:
    // `target` is a time of the server's clock.
    virtual TimerRequest AddTimer(DateTime target, Larkhill::Callback<> command) = 0;
    virtual TimerRequest AddNonDeferrableTimer(DateTime target, Larkhill::Callback<> command) = 0;
    // `target` is a time of the MutableTimeProvider, whose clock cheats can change.
    virtual TimerRequest AddMutableTimer(DateTime target, Larkhill::Callback<> command) = 0;
    virtual TimerRequest AddMutableNonDeferrableTimer(DateTime target, Larkhill::Callback<> command) = 0;

    virtual bool RemoveTimer(const TimerRequest& request) = 0;  // true if the timer was still waiting
};

// Refers to a timer. You may keep it even after the timer has run.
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
