#pragma once

#include <cstdint>
#include <exception>
#include <memory>
#include <optional>
#include <string>
#include <variant>
#include <vector>

#include "client/diagnostics/errors/ErrorCodes.h"
#include "client/foundation/time/DateTime.h"
#include "client/foundation/util/DoNothingIgnorableObject.h"
#include "client/foundation/util/IRetryableObject.h"
#include "client/foundation/util/StackTrace.h"
#include "client/foundation/util/Uri.h"

namespace grovenova {
enum ApiErrorCode : int;
}

namespace Tallow {

class IKestrelError;
enum class LogCategory : int32_t;

enum class TallowErrorFlags : int32_t {
    None = 0,
    DontSendToCrashReport = 1,  // marks an expected error; no code reads it, so the error is still reported
    Unrecoverable = 2,          // the error's dialog has no button
};

constexpr TallowErrorFlags operator|(TallowErrorFlags a, TallowErrorFlags b) {
    return static_cast<TallowErrorFlags>(static_cast<int32_t>(a) | static_cast<int32_t>(b));
}

// An exception that the engine caught and wrote to its log.
struct LoggedExceptionInfo {
    std::string Message;  // in the form "Type: message"
    Larkhill::StackTrace StackTrace;
};

// Describes an error to the code that handles it. It is immutable, and cheap to copy:
//
//     _errorRouter->OnError(TallowError::Builder(ClientErrorCode::ClubsJoinFailed, "The club is full")
//                               .SetIgnorableObject(DoNothingIgnorableObject::Instance));
class TallowError {
  public:
    class ErrorBuilder;
    using ErrorContext = std::variant<std::monostate, Uri, std::exception_ptr, LoggedExceptionInfo>;

    static const TallowError Ok;
    TallowError() = default;  // equal to Ok

    static ErrorBuilder Builder();
    static ErrorBuilder Builder(ClientErrorCode code, std::string message = {});
    static ErrorBuilder Builder(grovenova::ApiErrorCode code, std::string message = {});
    static ErrorBuilder Builder(AssetDownloadResult result, std::string message = {});
    static ErrorBuilder Builder(const IKestrelError& error, const std::string& messagePrefix);
    static ErrorBuilder Builder(const std::exception_ptr& exception);
    static ErrorBuilder Builder(const LoggedExceptionInfo& info);
    static ErrorBuilder HttpErrorBuilder(int httpResponseCode);
    ErrorBuilder ToBuilder() const;

    ErrorDomain Domain() const { return Get().domain; }
    int64_t ErrorCode() const { return Get().code; }
    const std::string& DebugMessage() const { return Get().message; }
    DateTime Time() const { return Get().time; }
    const ErrorContext& Context() const { return Get().context; }
    Larkhill::StackTrace StackTrace() const { return Get().stackTrace.value_or(Larkhill::StackTrace()); }
    IRetryableObject* RetryableObject() const { return Get().retryable.get(); }
    IIgnorableObject* IgnorableObject() const { return Get().ignorable.get(); }
    const std::vector<TallowError>& InnerErrors() const { return Get().innerErrors; }
    const std::string& UserTitleOverride() const { return Get().userTitle; }
    const std::string& UserMessageOverride() const { return Get().userMessage; }

    bool IsOk() const { return IsCode(ErrorDomain::None, 0); }
    bool IsRetryable() const { return RetryableObject(); }
    bool IsIgnorable() const { return IgnorableObject(); }
    bool OverrideErrorMessage() const { return !UserMessageOverride().empty(); }
    bool IsDomain(ErrorDomain domain) const { return Domain() == domain; }
    bool IsCode(ErrorDomain domain, int64_t code) const { return IsDomain(domain) && ErrorCode() == code; }
    bool IsCode(ClientErrorCode code) const;
    bool IsCode(grovenova::ApiErrorCode code) const;
    bool CodeEquals(const TallowError& other) const { return IsCode(other.Domain(), other.ErrorCode()); }
    // True if all of `flags` are set.
    bool IsFlagged(TallowErrorFlags flags) const { return (Get().flags | flags) == Get().flags; }
    bool IsInnerErrorOfType(ErrorDomain domain, int64_t code) const;  // checks only direct inner errors

    LogCategory GetLogCategory() const;
    std::string GetUserFacingErrorCode() const;  // for example "003:007.001:412"
    std::string CodeToString() const;            // for example "ServerApi[ClientUpdateRequired].Http[412]"
    std::string ToString() const;                // "[" + CodeToString() + "] " + the message

  private:
    struct Data {
        ErrorDomain domain = ErrorDomain::None;
        int64_t code = 0;
        std::string message;
        DateTime time;
        ErrorContext context;
        std::optional<Larkhill::StackTrace> stackTrace;
        std::shared_ptr<IRetryableObject> retryable;
        std::shared_ptr<IIgnorableObject> ignorable;
        std::vector<TallowError> innerErrors;
        std::string userTitle, userMessage;
        TallowErrorFlags flags = TallowErrorFlags::None;
    };

    const Data& Get() const;

    std::shared_ptr<const Data> _data;
};

// Builds a TallowError. Wherever a TallowError is expected, the builder can be passed instead.
class TallowError::ErrorBuilder {
  public:
    ErrorBuilder& SetErrorDomain(ErrorDomain domain);
    ErrorBuilder& SetErrorCode(int64_t code);
    ErrorBuilder& SetMessage(std::string message);
    ErrorBuilder& SetContext(ErrorContext context);
    ErrorBuilder& SetStackTrace(const Larkhill::StackTrace& trace);  // default: the stack of Build's caller
    ErrorBuilder& SetUserErrorTitleOverride(std::string locId);
    ErrorBuilder& SetUserErrorMessageOverride(std::string translatedText);
    ErrorBuilder& AddInnerError(TallowError error);
    ErrorBuilder& AddInnerError(const std::vector<TallowError>& errors);
    ErrorBuilder& SetFlag(TallowErrorFlags flags);

    // The error keeps the object alive, because its dialog may stay open for minutes. Pass a reference only
    // to an object that lives as long as the services.
    ErrorBuilder& SetRetryableObject(std::shared_ptr<IRetryableObject> object);
    ErrorBuilder& SetRetryableObject(IRetryableObject& service);
    ErrorBuilder& SetIgnorableObject(std::shared_ptr<IIgnorableObject> object);
    ErrorBuilder& SetIgnorableObject(IIgnorableObject& service);

    TallowError Build() const;
    operator TallowError() const { return Build(); }

  private:
    friend class TallowError;
    Data _data;
};

namespace TallowErrorUtility {

// Returns the name of the error's code for telemetry, which uses the older list of the server's codes
// (::ApiErrorCode). Returns an empty text if the code has no name, and "unknown" for an AssetDownloadResult.
std::string GetErrorCodeString(const TallowError& error);

}  // namespace TallowErrorUtility

}  // namespace Tallow
