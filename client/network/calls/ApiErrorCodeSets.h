#pragma once

#include <cstdint>

namespace Tallow {

// The server's error codes on which the client acts.
enum class ApiErrorCodeSet {
    SessionInvalidated,          // with HTTP 401 the call is not retried
    DeferredUntilSession,        // while a session is being opened, the call waits for it
    StoreAndInventoryIgnorable,  // with HTTP 400
};

bool IsInSet(ApiErrorCodeSet set, int64_t apiErrorCode);

}  // namespace Tallow
