#pragma once

#include <cstdint>

#include "client/foundation/util/EnumNames.h"

namespace Tallow {

// Either the current state of the LagoonServiceController, or the result of a request to it. The first three
// values are states. All values except AcceptingRequests can be results.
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
