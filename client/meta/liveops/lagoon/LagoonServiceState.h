#pragma once

#include <cstdint>

#include "client/foundation/util/EnumNames.h"

namespace Tallow {

// The service itself is in one of the first three; a request ends with one of all but the first.
enum class LagoonServiceState : int32_t {
    AcceptingRequests,
    RequestRejected,
    Busy,
    Failed,
    CompletedNoActionsToExecute,
    Completed
};
ENUM_NAMES(LagoonServiceState, AcceptingRequests, RequestRejected, Busy, Failed, CompletedNoActionsToExecute,
           Completed)

}  // namespace Tallow
