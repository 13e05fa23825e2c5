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

// A call, as the queue sees it.
class IQueueable {
  public:
    virtual const GameServerCallContext& Context() const = 0;
    virtual const std::string& UriText() const = 0;
    virtual void ActionToInvoke() = 0;

    bool Parallelize() const { return Context().CallType == GameServerCallType::Parallel; }
};

// Runs serial calls one at a time, in order. The call that runs has the slot. Parallel calls need no slot.
class NetworkCallQueuer : public Larkhill::Object, public Larkhill::ILifecycleAware {
    INJECTABLE();

  public:
    using Call = std::shared_ptr<IQueueable>;

    virtual void Queue(const Call& call);
    // True if the call is temporally unique, and another call to the same address is in progress.
    bool WouldDrop(const IQueueable& call) const;
    // Call ActionComplete when the exchange with the server has ended, and ReleaseSlot when the call has
    // handled the answer, so that the next call sees what has changed.
    virtual void ActionComplete(const IQueueable& call);
    virtual void ReleaseSlot(const IQueueable& call);
    // For a call that has given up the slot: queues it again, and calls back when it has the slot.
    virtual void TakeSlot(const Call& call, Larkhill::Callback<> onTaken);
    // Takes the slot from the call, and queues the call again after the next answer to a session call.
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
