#pragma once

#include <span>

#include "ApiError.proto.h"
#include "client/debug/menu/DebugManager.h"
#include "client/debug/paths/DebugPath.h"
#include "client/network/http/NetworkResponse.h"
#include "shared/dto/ApiError.proto.h"

namespace Tallow {

// Converts an error code to the enumeration that the client reads. Returns the code with the same name or, if
// there is none, with the same number.
grovenova::ApiErrorCode ReadableCode(::ApiErrorCode code);

// An error response of the server, with the HTTP status and the ApiErrorCode that are selected in the debug
// menu.
struct ForceServerError {
    int32_t HttpCode = 0;
    ::ApiErrorCode ApiErrorCode = ::ApiErrorCode::UnhandledException;

    std::string ToString() const;
    NetworkResponse CreateApiErrorNetworkResponse() const;

    // Adds buttons to the menu below `level`: each selects one of `statuses` or one of `codes`. Also adds a
    // label that shows the selected status and code.
    void RegisterSelection(const Larkhill::Object* owner, const DebugPath& level,
                           std::span<const ::ApiErrorCode> codes, std::string (*nameOf)(::ApiErrorCode),
                           std::span<const int32_t> statuses);
};

}  // namespace Tallow
