#include "client/network/http/HttpKitRequestCoordinator.h"

#include <algorithm>
#include <cmath>

#include "client/foundation/frame/IFrameEventNotifierSystem.h"
#include "client/foundation/lifecycle/LifecycleDataTracker.h"
#include "client/foundation/log/TallowLog.h"
#include "client/foundation/timers/ActionDelayer.h"
#include "client/network/http/HttpKitExtensions.h"
#include "engine/core/DeviceClock.h"

namespace Tallow {

float CalculateRetryDelay(int32_t failureCount) {
    constexpr float kInitialRetryDelayInSeconds = 0.5f;
    return std::ldexp(kInitialRetryDelayInSeconds, failureCount - 1);
}

INJECT_FIELDS(HttpKitRequestCoordinator, Larkhill::Object, _frames, _actionDelayer)

void HttpKitRequestCoordinator::Initialize(Larkhill::Callback<> onInitialized) {
    Subscribe<&HttpKitRequestCoordinator::CancelAll>(_frames->OnApplicationExit, this);
    onInitialized();
}

int32_t HttpKitRequestCoordinator::Process(std::shared_ptr<NetworkRequest> request) {
    const auto tracker = std::make_shared<Tracker>();
    tracker->Id = ++TotalRequestsMadeCount;
    tracker->OriginalNetworkRequest = std::move(request);
    _requests[tracker->Id] = tracker;
    ++ActiveRequestCount;
    ProcessWhenReady(*tracker);
    return tracker->Id;
}

auto HttpKitRequestCoordinator::Find(int32_t id) const -> std::shared_ptr<Tracker> {
    const auto found = _requests.find(id);
    return found == _requests.end() ? nullptr : found->second;
}

void HttpKitRequestCoordinator::ProcessWhenReady(const Tracker& tracker) {
    if (const auto& wait = tracker.OriginalNetworkRequest->OnDelayUntilReadyToSend)
        wait({this, [this, id = tracker.Id] { CreateAndSendRequest(id); }});
    else
        CreateAndSendRequest(tracker.Id);
}

void HttpKitRequestCoordinator::CreateAndSendRequest(int32_t id) {
    const auto tracker = Find(id);
    if (!tracker) return;
    const NetworkRequest& request = *tracker->OriginalNetworkRequest;

    tracker->Headers =
        request.OnGenerateRequestHeaders ? request.OnGenerateRequestHeaders() : RequestHeaders();
    if (tracker->IsRetry()) tracker->Headers["VANTOR-RETRY-ATTEMPT"] = std::to_string(tracker->RetryCount);
    tracker->HeaderBytes = HttpKitExtensions::CalculateWireBytes(tracker->Headers);
    HeaderBytesGeneratedForSend += tracker->HeaderBytes;

    tracker->InProgress = true;
    tracker->SendTime = Engine::DeviceClock::SecondsSinceStartup();
    tracker->FirstByteReceivedTime.reset();
    tracker->DownloadedSoFar = 0;
    tracker->Transfer = HttpClient::Send(
        request, tracker->Headers,
        {this, [this, id](int64_t soFar, int64_t expected) { OnDownloadProgress(id, soFar, expected); }},
        {this, [this, id](NetworkResponse response) { OnRequestFinished(id, std::move(response)); }});
    ++LifecycleDataTracker::NumNetworkRequestsMade;
    AttemptSent.RaiseForEach(*tracker);
}

void HttpKitRequestCoordinator::OnDownloadProgress(int32_t id, int64_t soFar, int64_t expected) {
    const auto tracker = Find(id);
    if (!tracker) return;
    if (!tracker->FirstByteReceivedTime) tracker->FirstByteReceivedTime = DateTime::UtcNow();
    TotalBytesDownloaded += soFar - std::exchange(tracker->DownloadedSoFar, soFar);
    tracker->OriginalNetworkRequest->OnDownloadProgress(soFar, expected);
}

void HttpKitRequestCoordinator::OnRequestFinished(int32_t id, NetworkResponse response) {
    const auto tracker = Find(id);
    if (!tracker) return;
    if (tracker->IsCancelled) {  // the answer may have arrived before the request was cancelled
        response = {};
        response.Status = ResponseStatus::Aborted;
    }
    if (response.Status == ResponseStatus::Success && response.Body.empty() &&
        tracker->OriginalNetworkRequest->NeedsBody)
        response = {.Exception = HttpKitException{"TransferException", "", "The response has no body"}};
    if (response.Exception) TallowLog::Warn(LogCategory::Network, response.Exception->ToString(), this);

    // Removes the date of an answer that is older than the time-out. Such an answer has waited here while the
    // machine slept, and the client would take its date for the server's present time.
    const TimeSpan timeout = tracker->OriginalNetworkRequest->RequestTimeout;
    const double age = Engine::DeviceClock::SecondsSinceStartup() - tracker->SendTime;
    if (timeout > TimeSpan() && TimeSpan::FromSeconds(age) > timeout) response.Headers.erase("date");
    tracker->InProgress = false;
    --(tracker->IsRetry() ? ActiveRetryCount : ActiveRequestCount);
    if (response.Status == ResponseStatus::Fail) {
        ++tracker->FailureCount;
        ++TotalFailedRequestsCount;
        ++LifecycleDataTracker::NumNetworkRequestsFailed;
    }
    if (response.Status == ResponseStatus::Success) ++LifecycleDataTracker::NumNetworkRequestsSucceeded;
    if (response.IsTimedOut) ++LifecycleDataTracker::NumNetworkRequestsTimedOut;
    HeaderBytesReceived += HttpKitExtensions::CalculateWireBytes(response.Headers);
    AttemptFinished.RaiseForEach(*tracker, response);

    if (ShouldRetry(*tracker, response)) return ScheduleRetry(*tracker);
    _requests.erase(id);
    tracker->OriginalNetworkRequest->OnRequestFinished(response);
}

bool HttpKitRequestCoordinator::ShouldRetry(const Tracker& tracker, const NetworkResponse& response) {
    const NetworkRequest& request = *tracker.OriginalNetworkRequest;
    const int32_t limit = request.IsPlayerInitiated ? request.MaxRetriesPlayerInitiated : request.MaxRetries;
    return response.Status == ResponseStatus::Fail &&
           std::ranges::count(request.RetryableResponseCodes, response.HttpResponseCode) > 0 &&
           (!request.OnRetryRequested || request.OnRetryRequested(response)) && tracker.FailureCount <= limit;
}

void HttpKitRequestCoordinator::ScheduleRetry(Tracker& tracker) {
    ++RetriesPendingCount;
    ++TotalRetriesScheduledCount;
    tracker.IsWaitingForRetry = true;
    _actionDelayer->DelayAction([this, id = tracker.Id] { StartRetry(id); },
                                CalculateRetryDelay(tracker.FailureCount));
}

void HttpKitRequestCoordinator::StartRetry(int32_t id) {
    const auto tracker = Find(id);
    if (!tracker) return;
    ++TotalRetriesAttemptedCount;
    --RetriesPendingCount;
    ++ActiveRetryCount;
    ++tracker->RetryCount;
    ++LifecycleDataTracker::NumNetworkRequestsRetried;
    tracker->IsWaitingForRetry = false;
    ProcessWhenReady(*tracker);
}

bool HttpKitRequestCoordinator::Cancel(int32_t requestId) {
    const auto tracker = Find(requestId);
    if (!tracker) return false;
    if (tracker->InProgress) {
        tracker->IsCancelled = true;
        HttpClient::Abort(tracker->Transfer);
    } else if (tracker->FailureCount > 0) {
        --(tracker->IsWaitingForRetry ? RetriesPendingCount : ActiveRetryCount);
        _requests.erase(requestId);
    }
    return true;
}

void HttpKitRequestCoordinator::CancelAll() {
    for (const auto& [id, tracker] : std::exchange(_requests, {}))
        if (tracker->InProgress) HttpClient::Abort(tracker->Transfer);
    ActiveRequestCount = 0;
    ActiveRetryCount = 0;
    RetriesPendingCount = 0;
}

}  // namespace Tallow
