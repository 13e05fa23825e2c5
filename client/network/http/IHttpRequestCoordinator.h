#pragma once

#include <memory>

#include "client/foundation/events/Event.h"
#include "client/network/http/NetworkRequest.h"

namespace Tallow {

// Sends HTTP requests, and retries them after a pause if that may help:
//
//     auto request = _requestFactory->CreateNewNetworkRequest(uri, HttpMethod::Get);
//     request->OnRequestFinished = [this](const NetworkResponse& response) { ... };
//     _coordinator->Process(request);
class IHttpRequestCoordinator {
  public:
    // Sends the request, and returns an id for Cancel. The coordinator keeps the request until it has
    // finished. A soft reboot drops the request without a callback.
    virtual int32_t Process(std::shared_ptr<NetworkRequest> request) = 0;
    // Cancels a request. If the request is in progress, it finishes as Aborted. If it waits for a retry, it
    // is dropped without a callback. If it has not been sent yet, nothing happens.
    virtual bool Cancel(int32_t requestId) = 0;
};

// Describes a request and its latest attempt, for the coordinator, the log and the statistics.
struct HttpKitRequestTracker {
    int32_t Id = 0;
    std::shared_ptr<NetworkRequest> OriginalNetworkRequest;
    int32_t FailureCount = 0;
    int32_t RetryCount = 0;
    bool InProgress = false;

    RequestHeaders Headers;
    uint64_t HeaderBytes = 0;
    // In seconds since the program started, because the device's clock may be changed during the request.
    double SendTime = 0;
    std::optional<DateTime> FirstByteReceivedTime;
    int64_t DownloadedSoFar = 0;

    bool IsRetry() const { return RetryCount > 0; }
};

// Raises an event for each attempt, and counts requests, retries and bytes since the boot.
class INetworkStatsProvider {
  public:
    Larkhill::Event<const HttpKitRequestTracker&> AttemptSent;
    Larkhill::Event<const HttpKitRequestTracker&, const NetworkResponse&> AttemptFinished;

    int32_t TotalRequestsMadeCount = 0;
    int32_t ActiveRequestCount = 0;
    int32_t TotalFailedRequestsCount = 0;
    int32_t RetriesPendingCount = 0;
    int32_t ActiveRetryCount = 0;
    int32_t TotalRetriesScheduledCount = 0;
    int32_t TotalRetriesAttemptedCount = 0;
    uint64_t TotalBytesDownloaded = 0;
    uint64_t HeaderBytesReceived = 0;
    uint64_t HeaderBytesGeneratedForSend = 0;
};

// Returns the pause before the next attempt, in seconds: 0.5 after one failure, then 1, 2, 4 and so on.
float CalculateRetryDelay(int32_t failureCount);

}  // namespace Tallow
