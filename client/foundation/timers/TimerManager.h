/*
 * Declares the manager that turns frame updates into timer calls, with one queue for each clock
 * and one id counter for both.
 */
#pragma once

#include "client/foundation/steps/IInitializable.h"
#include "client/foundation/timers/ITimerManager.h"
#include "client/foundation/timers/TimerQueue.h"

namespace Tallow {

class IFrameEventNotifierSystem;
class IServerClock;
class MutableTimeProvider;

class TimerManager final : public Larkhill::Object, public ITimerManager, public IInitializable {
    INJECTABLE();

  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;

    TimerRequest AddTimer(DateTime target, Larkhill::Callback<> command) override;
    TimerRequest AddNonDeferrableTimer(DateTime target, Larkhill::Callback<> command) override;
    TimerRequest AddMutableTimer(DateTime target, Larkhill::Callback<> command) override;
    TimerRequest AddMutableNonDeferrableTimer(DateTime target, Larkhill::Callback<> command) override;
    bool RemoveTimer(const TimerRequest& request) override;

  private:
    void OnUpdate();

    IFrameEventNotifierSystem* _frameEventNotifier = nullptr;
    MutableTimeProvider* _mutableTimeProvider = nullptr;
    IServerClock* _serverTimeProvider = nullptr;
    IBattleState* _battle = nullptr;

    // Each queue must be fed by one clock only. It compares the time of each check with that of
    // the last, so a second clock that is minutes behind would look like a clock turned back and
    // fire everything.
    TimerQueue _mutableTimers, _immutableTimers;
    uint64_t _lastId = 0;
};

}  // namespace Tallow
