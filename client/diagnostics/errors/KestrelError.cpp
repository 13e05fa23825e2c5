/*
 * Describes an SDK error as text and maps its number to a client error code through a table of
 * ranges.
 */
#include "client/diagnostics/errors/KestrelError.h"

#include <fmt/core.h>

#include "client/foundation/util/EnumUtil.h"

namespace Tallow {

const KestrelError KestrelError::NotAnError(KestrelErrorCode::NOT_A_ERROR, "", true);

std::string KestrelError::ToString() const {
    return fmt::format("KestrelError code:{}, domain: {}, reason:{}, isNull:{}",
                       Larkhill::EnumUtil::ToString(_code), _domain, _reason, _isNull ? "True" : "False");
}

ClientErrorCode KestrelErrorMappingUtility::GetErrorCode(const IKestrelError& error) {
    struct Range {
        int32_t first, last;
        ClientErrorCode code;
    };
    // Both ends of a range belong to it, and no two ranges overlap, so their order doesn't matter.
    // For example, 399 gives GenericKestrelError, but 400 fits no range and falls through to
    // UnspecifiedErrorCode.
    constexpr Range kRanges[] = {
        {100, 399, ClientErrorCode::GenericKestrelError},
        {1000, 1999, ClientErrorCode::NoNetworkConnection},
        {2000, 2999, ClientErrorCode::KestrelCorvaneError},
        {3001, 3001, ClientErrorCode::InsufficientStorageSpace},
    };
    const auto code = static_cast<int32_t>(error.GetCode());
    for (const Range& range : kRanges)
        if (range.first <= code && code <= range.last) return range.code;
    return ClientErrorCode::UnspecifiedErrorCode;
}

}  // namespace Tallow
