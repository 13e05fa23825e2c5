/*
 * Wraps the SDK's error functions in an owning handle. The constructors that take a code first
 * create a native error, then delegate to the pointer constructor, which registers Error_Dispose
 * for its release. Each getter asks the SDK anew and holds the handle for the length of that call.
 */
#include "client/sdkbridge/core/KestrelBridge_Error.h"

#include "client/foundation/util/EnumUtil.h"
#include "client/sdkbridge/core/Entries.h"
#include "client/sdkbridge/core/MarshalUtility.h"

namespace Tallow {

KestrelBridge_Error::KestrelBridge_Error(KestrelNativeError* pointer)
    : NativeHandle(pointer, sdk.Error_Dispose) {}

KestrelBridge_Error::KestrelBridge_Error(Code code, const std::string& reason)
    : KestrelBridge_Error(sdk.Error_Error(int32_t(code), reason.c_str())) {}

// Hold throws if `cause` is null, so no native error is created in that case.
KestrelBridge_Error::KestrelBridge_Error(Code code, const std::string& reason,
                                         const KestrelErrorHandle& cause)
    : KestrelBridge_Error(sdk.Error_ErrorWithCause(int32_t(code), reason.c_str(), Hold(cause, "cause"))) {}

KestrelBridge_Error::KestrelBridge_Error(Code code, const std::string& reason,
                                         const KestrelErrorHandle& cause, const std::string& domain)
    : KestrelBridge_Error(
          sdk.Error_ErrorWithDomain(int32_t(code), reason.c_str(), Hold(cause, "cause"), domain.c_str())) {}

bool KestrelBridge_Error::IsNull() const { return sdk.Error_isNull(Hold(*this)); }

// Codes without an enumerator pass through unchanged.
KestrelErrorCode KestrelBridge_Error::GetCode() const { return Code(sdk.Error_getCode(Hold(*this))); }

std::string KestrelBridge_Error::GetReason() const {
    return MarshalUtility::ReadText(sdk.Error_getReason(Hold(*this)));
}

std::shared_ptr<const IKestrelError> KestrelBridge_Error::GetCause() const {
    // Wraps a null pointer as well, so ToString can call IsNull on the result without checking it
    // first.
    return Wrap(sdk.Error_getCause(Hold(*this)));
}

std::string KestrelBridge_Error::GetDomain() const {
    return MarshalUtility::ReadText(sdk.Error_getDomain(Hold(*this)));
}

std::string KestrelBridge_Error::ToString() const {
    const std::shared_ptr<const IKestrelError> cause = GetCause();
    return GetDomain() + "(" + Larkhill::EnumUtil::ToString(GetCode()) + "): " + GetReason() +
           " Cause: " + (cause->IsNull() ? "null" : cause->ToString());
}

}  // namespace Tallow
