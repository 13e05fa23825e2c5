#include "client/diagnostics/crash/CrashReportEnhancer.h"

#include <algorithm>

#include "client/diagnostics/crash/CrashReportConsent.h"
#include "client/diagnostics/crash/CrashReportWrapper.h"
#include "client/diagnostics/errors/TallowError.h"
#include "client/foundation/injection/Injector.h"
#include "client/foundation/text/StringUtils.h"

namespace Tallow {

namespace {

// Frames that are removed from stack traces, because they only show how the error object was built.
constexpr std::string_view kCulledFrames[] = {"TallowError::ErrorBuilder::Build",
                                              "TallowError::ErrorBuilder::operator"};

std::string SanitizeStackTrace(const std::string& trace) {
    std::string kept;
    for (const std::string& line : Larkhill::StringUtils::Split(trace, "\n"))
        if (std::ranges::none_of(
                kCulledFrames, [&](std::string_view frame) { return line.find(frame) != std::string::npos; }))
            kept += line + "\n";
    return kept;
}

std::string ExtractExceptionFromError(const TallowError& error) {
    const size_t colon = error.DebugMessage().find(':');
    return colon == std::string::npos ? "" : "Exception[" + error.DebugMessage().substr(0, colon) + "]";
}

std::string ExtractEndpointFromError(const Uri& uri) {
    std::string path = uri.AbsolutePath();
    if (path.empty()) return "";
    std::ranges::replace(path, '/', '|');
    return "Endpoint[" + path.substr(1) + "]";
}

std::string AggregationKey(const TallowError& error) {
    std::string key = error.CodeToString();
    if (error.IsCode(ClientErrorCode::LoggedException)) key += "." + ExtractExceptionFromError(error);
    if (const Uri* uri = std::get_if<Uri>(&error.Context())) key += "." + ExtractEndpointFromError(*uri);
    return key;
}

}  // namespace

INJECT_FIELDS(CrashReportReportEnhancer, Larkhill::Object, _wrapper)

void CrashReportReportEnhancer::SetKeyValue(const std::string& key, const std::string& value) {
    _wrapper->SetKeyValue(key, value);
}

void CrashReportReportEnhancer::SetUserIdentifier(const std::string& identifier) {
    const auto* age = Larkhill::FindService<IPlayerAge>();
    if (age && age->IsOfAge()) _wrapper->SetUserId(identifier);
}

std::string CrashReportReportEnhancer::EnhanceStacktrace(const TallowError& error) {
    const std::string whole = error.StackTrace().ToString();
    if (whole.empty()) return "";
    const std::string trace = SanitizeStackTrace(whole);
    // The crash service expects " (at FILE:LINE)" either in all lines of a stack trace or in none. Never
    // change the text of `place`: the service groups reports by this line, so a new text would start new
    // groups.
    const bool hasPlaces = trace.find(" (at ") != std::string::npos;
    const char* place = hasPlaces ? " (at client/diagnostics/crash/CrashReportEnhancer.cpp:146)" : "";
    return AggregationKey(error) + ".FakeStackTraceLine:ForAggregationPurposes()" + place + "\n" + trace;
}

}  // namespace Tallow
