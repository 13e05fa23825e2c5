#include "client/network/calls/NetworkCallQueuer.h"

#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/foundation/log/TallowLog.h"
#include "client/network/session/PlayerSessionDataModel.h"

namespace Tallow {

INJECT_FIELDS(NetworkCallQueuer, Larkhill::Object, _gameEvents, _session)

void NetworkCallQueuer::PostConstruct() {
    Subscribe<&NetworkCallQueuer::QueueDeferred>(_session->OnSessionDataUpdated, this);
}

void NetworkCallQueuer::Queue(const Call& call) {
    if (WouldDrop(*call)) {
        TallowLog::Error(LogCategory::Network,
                         "Cannot have multiple calls to " + call->UriText() +
                             " inflight at the same time. Game may not behave as expected.");
        return;
    }
    if (call->Context().IsTemporallyUnique) _inProgressTemporallyUniqueCalls.insert(call->UriText());
    RaiseStatus(*call, NetworkCallStatus::InProgress);
    InvokeInTurn(call);
}

bool NetworkCallQueuer::WouldDrop(const IQueueable& call) const {
    return call.Context().IsTemporallyUnique && _inProgressTemporallyUniqueCalls.contains(call.UriText());
}

void NetworkCallQueuer::InvokeInTurn(const Call& call) {
    TakeSlot(call, [call] { call->ActionToInvoke(); });
}

void NetworkCallQueuer::ActionComplete(const IQueueable& call) {
    if (call.Context().IsTemporallyUnique) _inProgressTemporallyUniqueCalls.erase(call.UriText());
    // Here, Succeeded only means that the call has ended: the server may have refused it, or not answered.
    RaiseStatus(call, NetworkCallStatus::Succeeded);
}

void NetworkCallQueuer::TakeSlot(const Call& call, Larkhill::Callback<> onTaken) {
    if (_isReset) return;
    if (call->Parallelize()) return onTaken();
    _queue.push_back({call, std::move(onTaken)});
    if (!_activeCall) StartNext();
}

void NetworkCallQueuer::ReleaseSlot(const IQueueable& call) {
    if (_isReset || call.Parallelize()) return;
    if (&call != _activeCall.get()) {
        TallowLog::Error(LogCategory::Network,
                         "No other call should complete while another call is active in serial.");
        return;
    }
    _activeCall = nullptr;
    StartNext();
}

void NetworkCallQueuer::StartNext() {
    if (_queue.empty()) return;
    Waiting next = std::move(_queue.front());
    _queue.pop_front();
    _activeCall = next.call;
    next.onTaken();
}

// Keeps a call that the server has refused until the session has been opened or renewed. If refused calls
// were queued at once, they would be sent again and again, without a pause.
void NetworkCallQueuer::Defer(const Call& call) {
    _deferred.push_back(call);
    ReleaseSlot(*call);
}

// Queues the deferred calls before the waiting calls, which are newer. Otherwise, a call that sets the
// player's old name could run after the call that sets the new name.
void NetworkCallQueuer::QueueDeferred() {
    std::deque<Waiting> newer = std::exchange(_queue, {});
    for (const Call& call : std::exchange(_deferred, {}))
        InvokeInTurn(call);
    std::ranges::move(newer, std::back_inserter(_queue));
    if (!_activeCall) StartNext();
}

void NetworkCallQueuer::RaiseStatus(const IQueueable& call, NetworkCallStatus status) {
    const GameServerCallApiAlias alias = call.Context().ApiAlias;
    if (alias == GameServerCallApiAlias::None) return;
    _gameEvents->Broadcast(GameEvents::Network::GameServerCallStatusChanged,
                           {alias, status, status != NetworkCallStatus::InProgress});
}

void NetworkCallQueuer::OnAppReset() {
    _isReset = true;
    _queue.clear();
    _deferred.clear();
    _activeCall = nullptr;
}

}  // namespace Tallow
