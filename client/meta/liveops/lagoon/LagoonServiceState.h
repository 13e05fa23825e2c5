#pragma once

#include <cstdint>

#include "client/foundation/util/EnumNames.h"

namespace Tallow {

// Either the current state of the LagoonServiceController, or the result of a request to it. The states are
// AcceptingRequests, Busy, and RequestRejected, which means that a request came before Initialize. All values
// except AcceptingRequests can be results.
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
