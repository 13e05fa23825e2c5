#pragma once

#include <cstdint>

namespace Tallow {

// Sets of error codes from the server on which the client acts.
enum class ApiErrorCodeSet {
    SessionInvalidated,          // with HTTP 401 the call is not retried
    DeferredUntilSession,        // while a session is being opened, the call waits for it
    StoreAndInventoryIgnorable,  // with HTTP 400, the player may ignore the error
};

bool IsInSet(ApiErrorCodeSet set, int64_t apiErrorCode);

}  // namespace Tallow
