/*
 * Keeps the timers of two clocks in two queues and, at every frame update, hands each queue the
 * current time of its own clock. Timers may be added before Initialize, but none fires until it
 * has subscribed to the updates.
 */
#include "client/foundation/timers/TimerManager.h"

#include "client/foundation/frame/IFrameEventNotifierSystem.h"
#include "client/foundation/time/TimeProviders.h"

namespace Tallow {

using Larkhill::Callback;

INJECT_FIELDS(TimerManager, Larkhill::Object, _frameEventNotifier, _mutableTimeProvider, _serverTimeProvider,
              _battle)

void TimerManager::Initialize(Callback<> onInitialized) {
    Subscribe<&TimerManager::OnUpdate>(_frameEventNotifier->OnUpdated, this);
    onInitialized();
}

TimerRequest TimerManager::AddTimer(DateTime target, Callback<> command) {
    // The counter is raised first, so ids begin at 1 and the id 0 of a default TimerRequest
    // matches no timer.
    _immutableTimers.Add(++_lastId, target, std::move(command), true);
    return {this, _lastId};
}

TimerRequest TimerManager::AddNonDeferrableTimer(DateTime target, Callback<> command) {
    _immutableTimers.Add(++_lastId, target, std::move(command), false);
    return {this, _lastId};
}

TimerRequest TimerManager::AddMutableTimer(DateTime target, Callback<> command) {
    _mutableTimers.Add(++_lastId, target, std::move(command), true);
    return {this, _lastId};
}

TimerRequest TimerManager::AddMutableNonDeferrableTimer(DateTime target, Callback<> command) {
    _mutableTimers.Add(++_lastId, target, std::move(command), false);
    return {this, _lastId};
}

bool TimerManager::RemoveTimer(const TimerRequest& request) {
    // Ids are unique across both queues, so the second is searched only if the first doesn't hold
    // the timer.
    return _immutableTimers.Remove(request.Id()) || _mutableTimers.Remove(request.Id());
}

void TimerManager::OnUpdate() {
    _mutableTimers.FireThoseDue(_mutableTimeProvider->Now(), _battle);
    _immutableTimers.FireThoseDue(_serverTimeProvider->Now(), _battle);
}

}  // namespace Tallow
