#pragma once

#include "client/network/http/NetworkRequest.h"

// Single attempts over http and https, on one thread for the whole process. Callbacks come on the main thread
// at the beginning of a frame, never within Send. Most code wants IHttpRequestCoordinator, which also
// retries.
namespace Tallow::HttpClient {

using TransferId = uint64_t;

// Of the request it takes what goes on the wire, not the hooks.
TransferId Send(const NetworkRequest& request, const RequestHeaders& headers,
                Larkhill::Action<int64_t, int64_t> onProgress,
                Larkhill::Callback<NetworkResponse> onFinished);

// It finishes as aborted, unless it has finished already.
void Abort(TransferId id);

// All that is sent from now on goes through it, also to this device. None is the way of the system.
void SetDefaultProxy(std::optional<Uri> proxy);

// For those who step frames faster than real time. Sleeps while there are transfers on the wire and none has
// an answer for the next frame; false if that still holds after this time.
bool WaitForAnswer(double seconds);

}  // namespace Tallow::HttpClient
