#pragma once

#include <set>
#include <vector>

#include "client/diagnostics/errors/TallowError.h"
#include "client/foundation/events/Event.h"

namespace Tallow {

// Holds the errors of failed operations until the player retries or ignores them. One press of a button
// retries all of these errors, or ignores all that can be ignored.
class RetryableErrorHandler final : public Larkhill::Object {
  public:
    Larkhill::Event<> OnErrorAdded;
    Larkhill::Event<> OnBeginRetry;
    Larkhill::Event<> OnAllRetriesComplete;
    Larkhill::Event<> OnIgnoreActionsHandled;

    void Add(const TallowError& error);

    bool HasPendingRetries() const { return !_pendingRetryErrors.empty(); }
    bool IsWaitingForRetries() const { return _isRetryTriggerInProgress || !_retriesInProgress.empty(); }
    const TallowError& GetHighestPriorityPendingRetryError() const;  // throws if no error is pending

    // Starts all pending retries. A retry that throws counts as completed. The first exception is rethrown
    // after all retries have been started.
    void TriggerPendingRetries();
    void HandleIgnoreActions();  // ignores the errors that can be ignored; the others stay

  private:
    void OnRetryComplete(int retry);

    std::vector<TallowError> _pendingRetryErrors;
    std::set<int> _retriesInProgress;  // the numbers of the running retries
    int _retriesStarted = 0;
    bool _isRetryTriggerInProgress = false;
};

}  // namespace Tallow
