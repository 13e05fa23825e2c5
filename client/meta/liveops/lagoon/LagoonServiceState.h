#pragma once

#include <cstdint>

#include "client/foundation/util/EnumNames.h"

namespace Tallow {

// Either the state of the LagoonServiceController, which is one of the first three values, or the result of a
// request, which is any value but the first.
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
