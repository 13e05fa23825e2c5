#pragma once

#include <cstdint>

#include "client/foundation/util/EnumNames.h"

namespace Tallow {

// Used for two things: the state of the LagoonServiceController, which is one of the first three, and the
// result of a request, which may be any but the first.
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
