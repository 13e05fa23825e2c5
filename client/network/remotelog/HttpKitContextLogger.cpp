#include "client/network/remotelog/HttpKitContextLogger.h"

#include <cmath>

#include "client/foundation/injection/Injector.h"
#include "client/foundation/lifecycle/LifecycleDataTracker.h"
#include "client/foundation/log/TallowLog.h"
#include "client/foundation/time/DateTimeExtension.h"
#include "client/network/connectivity/NetworkConnectivityMonitor.h"
#include "client/network/http/IHttpRequestCoordinator.h"

namespace Tallow {

void HttpKitContextLogger::LogFailedRequestWithContext(const HttpKitRequestTracker& tracker,
                                                       DateTime startTime, DateTime endTime,
                                                       const std::string& geoIpCountry) {
    using namespace LifecycleDataTracker;
    using Brindle::DateTimeExtension::ToInvariantText;
    const NetworkRequest& request = *tracker.OriginalNetworkRequest;
    const std::optional<DateTime>& firstByte = tracker.FirstByteReceivedTime;
    LogFields fields = {
        {"request-uri", request.UriForLogs().ToString()},
        {"start-time", ToInvariantText(startTime)},
        {"end-time", ToInvariantText(endTime)},
        {"duration", (endTime - startTime).TotalMilliseconds()},
        {"attempt", tracker.RetryCount + 1},
        {"networkCallsStarted", NumNetworkRequestsMade},
        {"bytes-sent",
         static_cast<int64_t>(tracker.HeaderBytes + (request.Payload ? request.Payload->size() : 0))},
        {"bytes-received", tracker.DownloadedSoFar},
        {"time-to-first-byte", firstByte ? std::abs((*firstByte - startTime).TotalMilliseconds()) : -1.0},
    };
    if (!geoIpCountry.empty()) fields.emplace_back("geoIPCountry", geoIpCountry);
    if (const auto id = tracker.Headers.find("VANTOR-REQUEST-ID"); id != tracker.Headers.end())
        fields.emplace_back("idempotentRequestId", id->second);

    const auto* network = Larkhill::FindService<NetworkConnectivityMonitor>();
    const LogFields circumstances = {
        {"isNetworkStatusKnown", network && network->IsNetworkStatusKnown()},
        {"isNetworkAvailable", network && network->IsNetworkAvailable()},
        {"isWifi", network && network->IsWifi()},
        {"networksCallsCompletedSuccessfully", NumNetworkRequestsSucceeded},
        {"networkCallsCompletedWithFailure", NumNetworkRequestsFailed},
        {"networkCallsCompletedWithTimeout", NumNetworkRequestsTimedOut},
        {"networkCallsRetried", NumNetworkRequestsRetried},
        {"softResets", NumSoftResets},
    };
    fields.insert(fields.end(), circumstances.begin(), circumstances.end());
    TallowLog::Super(LogCategory::Network, "Failed network request data", fields);
}

}  // namespace Tallow
