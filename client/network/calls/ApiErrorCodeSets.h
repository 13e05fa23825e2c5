#pragma once

#include <cstdint>

namespace Tallow {

// Sets of the server's error codes. The client reacts to the codes of each set in its own way.
enum class ApiErrorCodeSet {
    SessionInvalidated,          // after HTTP 401, the call is not retried with the same token
    DeferredUntilSession,        // if a session is being opened, the refused call waits until it is open
    StoreAndInventoryIgnorable,  // after HTTP 400 with one of these codes, the player may ignore the error
};

bool IsInSet(ApiErrorCodeSet set, int64_t apiErrorCode);

}  // namespace Tallow
