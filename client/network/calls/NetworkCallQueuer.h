#pragma once

#include <deque>
#include <memory>
#include <set>
#include <vector>
#include "client/foundation/events/Callback.h"
#include "client/foundation/injection/ILifecycleAware.h"
#include "client/network/calls/GameServerCallContext.h"

namespace Tallow {

class GameEventManager;
class PlayerSessionDataModel;

// Tells the NetworkCallQueuer what it needs to know about a call.
class IQueueable {
  public:
    virtual const GameServerCallContext& Context() const = 0;
    virtual const std::string& UriText() const = 0;
    virtual void ActionToInvoke() = 0;

    bool Parallelize() const { return Context().CallType == GameServerCallType::Parallel; }
};

// Decides when each call to the game server may run. Serial calls run one at a time, in order: the call that
// runs has the only slot. Parallel calls need no slot.
class NetworkCallQueuer : public Larkhill::Object, public Larkhill::ILifecycleAware {
    INJECTABLE();

  public:
    using Call = std::shared_ptr<IQueueable>;

    virtual void Queue(const Call& call);
    // True if Queue would drop the call: only one call of its kind may be in progress (IsTemporallyUnique),
    // and another call to the same address already is.
    bool WouldDrop(const IQueueable& call) const;
    // Call ActionComplete when the exchange with the server has ended, and ReleaseSlot when the call has
    // handled the answer, so that the next call sees what has changed.
    virtual void ActionComplete(const IQueueable& call);
    virtual void ReleaseSlot(const IQueueable& call);
    // Puts the call into the queue, and calls `onTaken` when it is the call's turn to run. For a parallel
    // call, `onTaken` is called at once.
    virtual void TakeSlot(const Call& call, Larkhill::Callback<> onTaken);
    // Releases the call's slot, so that the next call can run. Queues the call again once the session has
    // been opened or renewed.
    virtual void Defer(const Call& call);

    int QueueCount() const { return static_cast<int>(_queue.size() + _deferred.size()); }
    void OnAppReset() override;

  private:
    struct Waiting {
        Call call;
        Larkhill::Callback<> onTaken;
    };

    void PostConstruct() override;
    void InvokeInTurn(const Call& call);
    void StartNext();
    void QueueDeferred();
    void RaiseStatus(const IQueueable& call, NetworkCallStatus status);

    GameEventManager* _gameEvents = nullptr;
    PlayerSessionDataModel* _session = nullptr;
    std::deque<Waiting> _queue;
    Call _activeCall;
    std::vector<Call> _deferred;
    std::set<std::string> _inProgressTemporallyUniqueCalls;
    bool _isReset = false;
};

}  // namespace Tallow
