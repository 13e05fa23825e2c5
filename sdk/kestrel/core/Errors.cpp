#include "sdk/kestrel/core/Errors.h"

#include <deque>
#include <map>

#include "engine/platform/SafeFile.h"
#include "sdk/kestrel/Control.h"
#include "sdk/kestrel/core/Values.h"

namespace Kestrel {

namespace {

struct ScriptedFailures {
    std::map<std::string, std::deque<KestrelNativeError>, std::less<>> byEntry;
};

KestrelNativeError* WithCause(KestrelNativeError* error, const KestrelNativeError* cause) {
    if (cause) error->cause = std::make_shared<KestrelNativeError>(*cause);
    return error;
}

}  // namespace

KestrelNativeError* NewError(int32_t code, std::string reason, std::string domain) {
    return new KestrelNativeError{code, std::move(reason), std::move(domain)};
}

int32_t CodeOf(const std::filesystem::filesystem_error& refusal) {
    return Engine::SafeFile::IsDiskFull(refusal.code()) ? kStorageFull : kNotAvailable;
}

KestrelNativeError* TakeScriptedFailure(std::string_view entry) {
    const auto failures = Use<ScriptedFailures>();
    const auto found = failures->byEntry.find(entry);
    if (found == failures->byEntry.end() || found->second.empty()) return nullptr;
    auto* error = new KestrelNativeError(std::move(found->second.front()));
    found->second.pop_front();
    return error;
}

KestrelNativeError* TakeFailure(const char* entry, const Control::Journey& journey) {
    KestrelNativeError* scripted = TakeScriptedFailure(entry);
    return scripted || !journey.isRequestLost ? scripted : NewError(kNoConnection, "The request was lost");
}

void Control::FailNext(const std::string& entry, int32_t code, const std::string& domain, int count) {
    const auto failures = Use<ScriptedFailures>();
    std::deque<KestrelNativeError>& errors = failures->byEntry["KestrelBridge_" + entry];
    errors.insert(errors.end(), count, {code, "Scripted failure of " + entry, domain});
}

extern "C" {

KestrelNativeError* KestrelBridge_Error_Error(int32_t code, const char* reason) {
    return NewError(code, Text(reason));
}

KestrelNativeError* KestrelBridge_Error_ErrorWithCause(int32_t code, const char* reason,
                                                       KestrelNativeError* cause) {
    return WithCause(NewError(code, Text(reason)), cause);
}

KestrelNativeError* KestrelBridge_Error_ErrorWithDomain(int32_t code, const char* reason,
                                                        KestrelNativeError* cause, const char* domain) {
    return WithCause(NewError(code, Text(reason), Text(domain)), cause);
}

KestrelFlag8 KestrelBridge_Error_isNull(KestrelNativeError* error) { return !error; }
int32_t KestrelBridge_Error_getCode(KestrelNativeError* error) { return error ? error->code : INT32_MIN; }
char* KestrelBridge_Error_getReason(KestrelNativeError* error) { return NewText(error ? error->reason : ""); }
char* KestrelBridge_Error_getDomain(KestrelNativeError* error) { return NewText(error ? error->domain : ""); }

KestrelNativeError* KestrelBridge_Error_getCause(KestrelNativeError* error) {
    return error && error->cause ? new KestrelNativeError(*error->cause) : nullptr;
}

void KestrelBridge_Error_Dispose(KestrelNativeError* error) { delete error; }
}

}  // namespace Kestrel
