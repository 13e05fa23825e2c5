/*
 * Turns the various sources of failure into a TallowError. The Builder overloads choose the
 * domain, code and message for each kind of source, the setters add details and return the builder
 * for chaining, and Build makes the finished error from a copy of the collected data.
 */
#include <system_error>

#include "client/diagnostics/errors/KestrelError.h"
#include "client/diagnostics/errors/TallowError.h"
#include "engine/platform/SafeFile.h"

namespace Tallow {

using ErrorBuilder = TallowError::ErrorBuilder;

namespace {

// The overloads below that start from a code come through here, so that domain and code are set
// together. A code means nothing without its domain.
ErrorBuilder BuilderOf(ErrorDomain domain, int64_t code, std::string message) {
    return ErrorBuilder().SetErrorDomain(domain).SetErrorCode(code).SetMessage(std::move(message));
}

// Wraps an object in a shared_ptr that owns nothing: the empty first argument means that no count
// is kept and nothing is deleted. The object must therefore outlive all errors that refer to it.
template <class T>
std::shared_ptr<T> Unowned(T& object) {
    return {std::shared_ptr<T>(), &object};
}

}  // namespace

ErrorBuilder TallowError::Builder() { return {}; }

ErrorBuilder TallowError::Builder(ClientErrorCode code, std::string message) {
    return BuilderOf(ErrorDomain::TallowClient, static_cast<int64_t>(code), std::move(message));
}

ErrorBuilder TallowError::Builder(grovenova::ApiErrorCode code, std::string message) {
    return BuilderOf(ErrorDomain::ServerApi, code, std::move(message));
}

ErrorBuilder TallowError::Builder(AssetDownloadResult result, std::string message) {
    return BuilderOf(ErrorDomain::AssetDownload, static_cast<int64_t>(result), std::move(message));
}

ErrorBuilder TallowError::Builder(const IKestrelError& error, const std::string& messagePrefix) {
    return Builder(KestrelErrorMappingUtility::GetErrorCode(error), messagePrefix + " " + error.ToString());
}

// Rethrows the exception to learn its type, so the pointer must not be null. The catch order
// matters: std::system_error derives from std::exception and would be swallowed by that handler if
// it came later. Only Larkhill::Exception brings its own stack trace; the others get the one taken
// in Build.
ErrorBuilder TallowError::Builder(const std::exception_ptr& exception) {
    try {
        std::rethrow_exception(exception);
    } catch (const Larkhill::Exception& own) {
        return Builder(ClientErrorCode::UnhandledException, own.what())
            .SetContext(exception)
            .SetStackTrace(own.Trace());
    } catch (const std::system_error& failure) {
        // A full disk gets its own code, which the crash reporter does not submit.
        const ClientErrorCode code = Engine::SafeFile::IsDiskFull(failure.code())
                                         ? ClientErrorCode::InsufficientStorageSpace
                                         : ClientErrorCode::UnhandledException;
        return Builder(code, failure.what()).SetContext(exception);
    } catch (const std::exception& other) {
        return Builder(ClientErrorCode::UnhandledException, other.what()).SetContext(exception);
    } catch (...) {
        return Builder(ClientErrorCode::UnhandledException).SetContext(exception);
    }
}

ErrorBuilder TallowError::Builder(const LoggedExceptionInfo& info) {
    return Builder(ClientErrorCode::LoggedException, info.Message)
        .SetContext(info)
        .SetStackTrace(info.StackTrace);
}

// The status is kept unchanged as the code: 404 becomes code 404 in the Http domain.
ErrorBuilder TallowError::HttpErrorBuilder(int httpResponseCode) {
    return BuilderOf(ErrorDomain::Http, httpResponseCode, "");
}

// Starts from the data of this error, to derive a changed one. Build sets a new time but keeps the
// stack trace already there.
ErrorBuilder TallowError::ToBuilder() const {
    ErrorBuilder builder;
    builder._data = Get();
    return builder;
}

ErrorBuilder& ErrorBuilder::SetErrorDomain(ErrorDomain domain) {
    _data.domain = domain;
    return *this;
}

ErrorBuilder& ErrorBuilder::SetErrorCode(int64_t code) {
    _data.code = code;
    return *this;
}

ErrorBuilder& ErrorBuilder::SetMessage(std::string message) {
    _data.message = std::move(message);
    return *this;
}

ErrorBuilder& ErrorBuilder::SetContext(ErrorContext context) {
    _data.context = std::move(context);
    return *this;
}

ErrorBuilder& ErrorBuilder::SetStackTrace(const Larkhill::StackTrace& trace) {
    _data.stackTrace = trace;
    return *this;
}

ErrorBuilder& ErrorBuilder::SetUserErrorTitleOverride(std::string locId) {
    _data.userTitle = std::move(locId);
    return *this;
}

ErrorBuilder& ErrorBuilder::SetUserErrorMessageOverride(std::string translatedText) {
    _data.userMessage = std::move(translatedText);
    return *this;
}

// Both overloads append, so repeated calls collect inner errors, whereas most other setters
// replace the earlier value.
ErrorBuilder& ErrorBuilder::AddInnerError(TallowError error) {
    _data.innerErrors.push_back(std::move(error));
    return *this;
}

ErrorBuilder& ErrorBuilder::AddInnerError(const std::vector<TallowError>& errors) {
    _data.innerErrors.insert(_data.innerErrors.end(), errors.begin(), errors.end());
    return *this;
}

// Flags are combined with those already set. No call here can clear one.
ErrorBuilder& ErrorBuilder::SetFlag(TallowErrorFlags flags) {
    _data.flags = _data.flags | flags;
    return *this;
}

ErrorBuilder& ErrorBuilder::SetRetryableObject(std::shared_ptr<IRetryableObject> object) {
    _data.retryable = std::move(object);
    return *this;
}

ErrorBuilder& ErrorBuilder::SetIgnorableObject(std::shared_ptr<IIgnorableObject> object) {
    _data.ignorable = std::move(object);
    return *this;
}

// For services that live longer than the error: the error does not keep them alive. Use the
// shared_ptr overload for other objects.
ErrorBuilder& ErrorBuilder::SetRetryableObject(IRetryableObject& service) {
    return SetRetryableObject(Unowned(service));
}

ErrorBuilder& ErrorBuilder::SetIgnorableObject(IIgnorableObject& service) {
    return SetIgnorableObject(Unowned(service));
}

// Works on a copy, so one builder can build several errors, each with its own time.
TallowError ErrorBuilder::Build() const {
    auto data = std::make_shared<Data>(_data);
    data->time = DateTime::UtcNow();
    // Taken here, the trace includes frames of the builder itself, which the crash report enhancer
    // removes by name. Renaming Build or its class would need a change there as well.
    if (!data->stackTrace) data->stackTrace = Larkhill::StackTrace::Current();
    TallowError error;
    error._data = std::move(data);
    return error;
}

}  // namespace Tallow
