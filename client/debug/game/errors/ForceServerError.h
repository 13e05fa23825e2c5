#pragma once

#include <span>

#include "client/debug/menu/DebugManager.h"
#include "client/debug/paths/DebugPath.h"
#include "client/network/http/NetworkResponse.h"
#include "shared/dto/ApiError.proto.h"

namespace Tallow {

// An answer of the server that is put together in the menu. Its code is one of the older list.
struct ForceServerError {
    int32_t HttpCode = 0;
    ::ApiErrorCode ApiErrorCode = ::ApiErrorCode::UnhandledException;

    std::string ToString() const;
    NetworkResponse CreateApiErrorNetworkResponse() const;

    // The commands below `level` that choose its two parts, and the label that shows them.
    void RegisterSelection(const Larkhill::Object* owner, const DebugPath& level,
                           std::span<const ::ApiErrorCode> codes, std::string (*nameOf)(::ApiErrorCode),
                           std::span<const int32_t> statuses);
};

}  // namespace Tallow
