/*
 * Builds the server error that a debug menu selects, as a response the client can read like a real
 * one. The menu commands change HttpCode and ApiErrorCode in place, and a later call to
 * CreateApiErrorNetworkResponse turns the current values into a serialized message.
 */
#include "client/debug/game/errors/ForceServerError.h"

#include "client/foundation/util/EnumUtil.h"

namespace Tallow {

grovenova::ApiErrorCode ReadableCode(::ApiErrorCode code) {
    // The name decides first; the cast number is only the fallback that Parse receives.
    return Larkhill::EnumUtil::Parse(Larkhill::EnumUtil::ToString(code), grovenova::ApiErrorCode(int(code)));
}

std::string ForceServerError::ToString() const {
    return "HttpCode: " + std::to_string(HttpCode) +
           "\nApiErrorCode: " + Larkhill::EnumUtil::ToString(ApiErrorCode);
}

NetworkResponse ForceServerError::CreateApiErrorNetworkResponse() const {
    grovenova::ApiErrorResponse body;
    body.SetErrorCode(ReadableCode(ApiErrorCode));
    NetworkResponse response;
    response.HttpResponseCode = HttpCode;
    response.Body = body.SerializeAsString();
    // The header names the message type of the bytes in Body.
    response.Headers["x-protobuf-message"] = {body.GetTypeName()};
    return response;
}

void ForceServerError::RegisterSelection(const Larkhill::Object* owner, const DebugPath& level,
                                         std::span<const ::ApiErrorCode> codes,
                                         std::string (*nameOf)(::ApiErrorCode),
                                         std::span<const int32_t> statuses) {
    // The commands capture this, so the struct must stay at its address while they are registered.
    for (const ::ApiErrorCode code : codes)
        Register(owner, level + "SelectApiError/" + nameOf(code), [this, code] { ApiErrorCode = code; });
    for (const int32_t status : statuses)
        Register(owner, level + "SelectHttpCode/" + std::to_string(status),
                 [this, status] { HttpCode = status; });
    Register(owner, level + "Selected Error", [this] { return ToString(); });
}

}  // namespace Tallow
