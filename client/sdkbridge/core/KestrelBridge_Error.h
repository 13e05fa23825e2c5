/*
 * Declares the C++ side of a native error, which owns its pointer and can be handed to code that
 * knows only IKestrelError.
 */
#pragma once

#include "client/diagnostics/errors/KestrelError.h"
#include "client/sdkbridge/core/NativeHandle.h"

struct KestrelNativeError;

namespace Tallow {

class KestrelBridge_Error;
using KestrelErrorHandle = std::shared_ptr<KestrelBridge_Error>;

// The result of an SDK operation. IsNull is true if the operation succeeded.
class KestrelBridge_Error final : public NativeHandle<KestrelNativeError>, public IKestrelError {
  public:
    using Code = KestrelErrorCode;

    // Takes over the pointer. Without one, the object stands for no error.
    explicit KestrelBridge_Error(KestrelNativeError* pointer = nullptr);
    KestrelBridge_Error(Code code, const std::string& reason);
    // `cause` must not be null, or this throws std::invalid_argument. To state that there is no
    // cause, pass Wrap(nullptr).
    KestrelBridge_Error(Code code, const std::string& reason, const KestrelErrorHandle& cause);
    KestrelBridge_Error(Code code, const std::string& reason, const KestrelErrorHandle& cause,
                        const std::string& domain);

    // Never returns null, even for a null pointer.
    static KestrelErrorHandle Wrap(KestrelNativeError* pointer) {
        return std::make_shared<KestrelBridge_Error>(pointer);
    }

    bool IsNull() const override;
    Code GetCode() const override;
    std::string GetReason() const override;
    std::shared_ptr<const IKestrelError> GetCause() const override;  // never null
    std::string GetDomain() const override;
    std::string ToString() const override;
};

}  // namespace Tallow
