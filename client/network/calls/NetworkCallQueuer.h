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

// What the queue knows of a call.
class IQueueable {
  public:
    virtual const GameServerCallContext& Context() const = 0;
    virtual const std::string& UriText() const = 0;
    virtual void ActionToInvoke() = 0;

    bool Parallelize() const { return Context().CallType == GameServerCallType::Parallel; }
};

// Runs serial calls one at a time, in order: the one that runs has the slot. Parallel calls need none.
class NetworkCallQueuer : public Larkhill::Object, public Larkhill::ILifecycleAware {
    INJECTABLE();

  public:
    using Call = std::shared_ptr<IQueueable>;

    virtual void Queue(const Call& call);
    bool WouldDrop(
        const IQueueable& call) const;  // it is temporally unique, and another like it is under way
    // Its exchange with the server has ended. It keeps the slot while it handles the answer, so that the next
    // call sees what that has changed.
    virtual void ActionComplete(const IQueueable& call);
    virtual void ReleaseSlot(const IQueueable& call);
    // For one that gave up the slot: goes on when it has it again.
    virtual void TakeSlot(const Call& call, Larkhill::Callback<> onTaken);
    // Gives up the slot, and joins the end of the queue with the next answer to a session call.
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
