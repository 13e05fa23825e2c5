/*
 * Describes the errors of the mobile SDK to the client: their numbers, an interface to read them,
 * and a plain implementation that gets its values in the constructor and has no setters. Code that
 * takes an IKestrelError, such as GetErrorCode, handles the SDK's errors and the client's own in
 * the same way.
 */
#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "client/diagnostics/errors/ErrorCodes.h"

namespace Tallow {

// The error codes of the mobile SDK, which may also return numbers that are not listed here.
enum class KestrelErrorCode : int32_t {
    // The smallest int32_t lies in none of the ranges that GetErrorCode maps. Zero doesn't mean
    // success here: it is UNKNOWN.
    NOT_A_ERROR = INT32_MIN,
    UNKNOWN = 0,
    SYSTEM_UNEXPECTED = 100,
    NOT_READY = 101,
    UNSUPPORTED = 102,
    NOT_AVAILABLE = 103,
    NOT_IMPLEMENTED = 104,
    INVALID_ARGUMENT = 300,
    MISSING_CALLBACK = 301,
    NETWORK_UNSUPPORTED_CONNECTION_TYPE = 1001,
    NETWORK_NO_CONNECTION = 1002,
    NETWORK_UNREACHABLE = 1003,
    NETWORK_OVERSIZE_DATA = 1004,
    NETWORK_OPERATION_CANCELLED = 1005,
    NETWORK_INVALID_SERVER_RESPONSE = 1006,
    NETWORK_TIMEOUT = 1007,
    NETWORK_CONNECTION_ERROR = 1010,
    CORVANE_SERVER_FULL = 2001,
    CORVANE_GET_DIRECTION_TIMED_OUT = 2002,
    CORVANE_GET_VANTOR_DEVICE_ID_FAILURE = 2003,
    CORVANE_VALIDATE_VANTOR_DEVICE_ID_FAILURE = 2004,
    CORVANE_GET_ANONYMOUS_ID_FAILURE = 2005,
    CORVANE_ENVIRONMENT_UPDATE_FAILURE = 2006,
    CORVANE_PURCHASE_VERIFICATION_FAILURE = 2007,
    CORVANE_GET_NONCE_FAILURE = 2008,
    STORAGE_FULL = 3001,
};
// Text such as that of KestrelError::ToString takes the names from this list, so a new enumerator
// belongs here as well.
ENUM_NAMES(KestrelErrorCode, NOT_A_ERROR, UNKNOWN, SYSTEM_UNEXPECTED, NOT_READY, UNSUPPORTED, NOT_AVAILABLE,
           NOT_IMPLEMENTED, INVALID_ARGUMENT, MISSING_CALLBACK, NETWORK_UNSUPPORTED_CONNECTION_TYPE,
           NETWORK_NO_CONNECTION, NETWORK_UNREACHABLE, NETWORK_OVERSIZE_DATA, NETWORK_OPERATION_CANCELLED,
           NETWORK_INVALID_SERVER_RESPONSE, NETWORK_TIMEOUT, NETWORK_CONNECTION_ERROR, CORVANE_SERVER_FULL,
           CORVANE_GET_DIRECTION_TIMED_OUT, CORVANE_GET_VANTOR_DEVICE_ID_FAILURE,
           CORVANE_VALIDATE_VANTOR_DEVICE_ID_FAILURE, CORVANE_GET_ANONYMOUS_ID_FAILURE,
           CORVANE_ENVIRONMENT_UPDATE_FAILURE, CORVANE_PURCHASE_VERIFICATION_FAILURE,
           CORVANE_GET_NONCE_FAILURE, STORAGE_FULL)

// An error as the mobile SDK reports it.
class IKestrelError {
  public:
    virtual ~IKestrelError() = default;

    virtual bool IsNull() const = 0;  // true if this object stands for "no error"
    virtual KestrelErrorCode GetCode() const = 0;
    virtual std::string GetReason() const = 0;
    virtual std::shared_ptr<const IKestrelError> GetCause() const = 0;  // may be null
    virtual std::string GetDomain() const = 0;
    virtual std::string ToString() const = 0;
};

// An SDK error that the client itself creates.
class KestrelError final : public IKestrelError {
  public:
    // It is defined in KestrelError.cpp and holds strings, so the initializer of a static object
    // in another file can't rely on it.
    static const KestrelError NotAnError;

    // `isNull` is not derived from `code`: an error made with NOT_A_ERROR still counts as an error
    // unless `isNull` is passed as true.
    KestrelError(KestrelErrorCode code, std::string reason, bool isNull = false, std::string domain = {})
        : _code(code), _reason(std::move(reason)), _isNull(isNull), _domain(std::move(domain)) {}

    bool IsNull() const override { return _isNull; }
    KestrelErrorCode GetCode() const override { return _code; }
    std::string GetReason() const override { return _reason; }
    // An error of this class never has a cause, so a walk along the chain of causes ends here.
    std::shared_ptr<const IKestrelError> GetCause() const override { return nullptr; }
    std::string GetDomain() const override { return _domain; }
    std::string ToString() const override;

  private:
    KestrelErrorCode _code;
    std::string _reason;
    bool _isNull;
    std::string _domain;
};

namespace KestrelErrorMappingUtility {
// Looks only at GetCode, not at IsNull. NotAnError therefore gives UnspecifiedErrorCode, and a
// caller that must tell "no error" apart has to check IsNull first.
ClientErrorCode GetErrorCode(const IKestrelError& error);
}

}  // namespace Tallow
