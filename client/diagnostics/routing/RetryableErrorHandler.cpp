/*
 * Queues failed operations and retries or ignores them as a batch. TriggerPendingRetries empties
 * the queue and gives each retry a number and a callback that removes this number. The batch is
 * complete when no numbers are left. An error added while retries run goes into the new queue and
 * waits for the next trigger.
 */
#include "client/diagnostics/routing/RetryableErrorHandler.h"

#include <algorithm>

#include "client/foundation/log/TallowLog.h"

namespace Tallow {

namespace {

// A missing network matters most, because it may explain the others. Ignorable errors matter least.
int GetRetryPriority(const TallowError& error) {
    if (error.IsCode(ClientErrorCode::NoNetworkConnection)) return 100;
    return error.IsIgnorable() ? -1 : 0;
}

// Runs several functions even if one of them throws, and keeps the first exception for Rethrow.
class FirstFailure {
  public:
    template <class Function>
    bool Try(Function function) {
        try {
            function();
            return true;
        } catch (...) {
            // Only one exception can be rethrown, so later ones are logged or they would be lost.
            if (_exception)
                TallowLog::Exception(LogCategory::System, std::current_exception());
            else
                _exception = std::current_exception();
            return false;
        }
    }

    void Rethrow() const {
        if (_exception) std::rethrow_exception(_exception);
    }

  private:
    std::exception_ptr _exception;
};

}  // namespace

void RetryableErrorHandler::Add(const TallowError& error) {
    _pendingRetryErrors.push_back(error);
    OnErrorAdded();
}

const TallowError& RetryableErrorHandler::GetHighestPriorityPendingRetryError() const {
    if (!HasPendingRetries()) throw std::logic_error("No error waits for a retry");
    // max_element returns the first of equal elements, so among errors of the same priority the
    // oldest wins.
    return *std::ranges::max_element(_pendingRetryErrors, {}, GetRetryPriority);
}

void RetryableErrorHandler::TriggerPendingRetries() {
    if (!HasPendingRetries()) return;
    FirstFailure failure;
    // Keeps IsWaitingForRetries true while the set of numbers is still empty, as during
    // OnBeginRetry.
    _isRetryTriggerInProgress = true;
    failure.Try([this] { OnBeginRetry(); });

    // Register all retries before the first one starts, or else OnAllRetriesComplete could come too early.
    const std::vector<TallowError> errors = std::exchange(_pendingRetryErrors, {});
    // If 5 retries were started before, two errors get the numbers 5 and 6.
    int retry = _retriesStarted;
    for (size_t i = 0; i < errors.size(); ++i)
        _retriesInProgress.insert(_retriesStarted++);
    for (const TallowError& error : errors) {
        const auto complete = [this, number = retry++] { OnRetryComplete(number); };
        if (!failure.Try([&] { error.RetryableObject()->Retry(complete, error); })) failure.Try(complete);
    }
    _isRetryTriggerInProgress = false;
    failure.Rethrow();
}

void RetryableErrorHandler::OnRetryComplete(int retry) {
    // Numbers are not reused within a batch, so a second call for the same retry erases nothing
    // and cannot raise the event again.
    if (_retriesInProgress.erase(retry) && _retriesInProgress.empty()) OnAllRetriesComplete();
}

void RetryableErrorHandler::HandleIgnoreActions() {
    if (!HasPendingRetries()) return;
    // Works on a copy and shrinks the queue first, because Ignore may call Add, which would
    // invalidate a loop over the queue.
    const std::vector<TallowError> errors = _pendingRetryErrors;
    std::erase_if(_pendingRetryErrors, [](const TallowError& error) { return error.IsIgnorable(); });
    for (const TallowError& error : errors)
        if (error.IsIgnorable()) error.IgnorableObject()->Ignore(error);
    OnIgnoreActionsHandled();
}

}  // namespace Tallow
