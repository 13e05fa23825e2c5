#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "client/foundation/containers/LinkedHashMap.h"
#include "client/foundation/events/Action.h"
#include "client/foundation/time/DateTime.h"
#include "client/foundation/util/EnumNames.h"
#include "client/foundation/util/Uri.h"
#include "client/network/http/NetworkResponse.h"

namespace Tallow {

enum class HttpMethod { Get, Post };
ENUM_NAMES(HttpMethod, Get, Post)

using RequestHeaders = Larkhill::LinkedHashMap<std::string, std::string>;

namespace NetworkUtility {
inline constexpr int32_t DefaultRetryableResponseCodes[] = {
    401, 403, 408, 500, 501, 502, 504, NetworkResponse::IncompleteResponseHttpStatusCode};
}

// An HTTP request: what to send, how often to try, and whom to call back. INetworkRequestFactory creates
// requests with the retries and time-outs from the client's settings.
struct NetworkRequest {
    explicit NetworkRequest(Tallow::Uri uri) : Uri(std::move(uri)) {}

    Tallow::Uri Uri;
    // If the address contains a secret, this is the same address without it, for logs and statistics.
    std::optional<Tallow::Uri> MaskedUri;
    const Tallow::Uri& UriForLogs() const { return MaskedUri ? *MaskedUri : Uri; }

    HttpMethod Method = HttpMethod::Get;
    std::optional<std::string> Payload;
    // If set, the response's body is saved to this path, once it has arrived completely.
    std::string FullDestinationPath;

    bool IsPlayerInitiated = false;
    int32_t MaxRetries = 0;
    int32_t MaxRetriesPlayerInitiated = 0;
    std::vector<int32_t> RetryableResponseCodes{std::begin(NetworkUtility::DefaultRetryableResponseCodes),
                                                std::end(NetworkUtility::DefaultRetryableResponseCodes)};
    TimeSpan RequestTimeout;  // 0 means no time-out, which is for downloads
    // A request without a time-out ends if no data has come for this long.
    TimeSpan SilenceTimeout = TimeSpan::FromSeconds(30);
    TimeSpan ConnectTimeout;
    int32_t RedirectLimit = 10;           // -1 means the default of HttpTransfer
    int64_t MaxResponseBytes = 64 << 20;  // a longer response fails; a server could send without end
    bool NeedsBody = false;               // true: a success without a body counts as no response

    Larkhill::Action<const NetworkResponse&> OnRequestFinished;    // called once, after the last attempt
    Larkhill::Action<int64_t, int64_t> OnDownloadProgress;         // gets the bytes so far and the total
    std::function<bool(const NetworkResponse&)> OnRetryRequested;  // returns false to prevent a retry
    std::function<RequestHeaders()> OnGenerateRequestHeaders;      // called for each attempt
    // Called before each attempt. The request is sent when this function calls `send`, at once or later.
    std::function<void(Larkhill::Callback<> send)> OnDelayUntilReadyToSend;
};

}  // namespace Tallow
