#pragma once

#include "client/network/http/NetworkRequest.h"

// Sends requests over http and https, without retries. All transfers share one thread. The callbacks are
// called on the main thread, at the beginning of a frame and never within Send. Most code should use
// IHttpRequestCoordinator, which also retries.
namespace Tallow::HttpClient {

using TransferId = uint64_t;

// Starts a transfer, and returns its id for Abort. Calls onProgress and onFinished, but not the callbacks in
// `request`.
TransferId Send(const NetworkRequest& request, const RequestHeaders& headers,
                Larkhill::Action<int64_t, int64_t> onProgress,
                Larkhill::Callback<NetworkResponse> onFinished);

// Ends a transfer. The transfer finishes as Aborted, unless it has already finished.
void Abort(TransferId id);

// Sends all later requests through this proxy, even those to this device. nullopt restores the system's
// settings.
void SetDefaultProxy(std::optional<Uri> proxy);

// Blocks until an answer has arrived. The next frame then passes the answer to its callback. Returns false if
// no answer arrives within `seconds`, and true at once if no transfer is in progress. Use this in code that
// steps frames faster than real time.
bool WaitForAnswer(double seconds);
size_t UnansweredCount();  // the number of transfers whose answer has not arrived yet
bool IsAborting();         // true until all transfers that Abort was called for have ended

}  // namespace Tallow::HttpClient
