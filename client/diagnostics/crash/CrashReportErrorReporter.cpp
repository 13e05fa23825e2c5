/*
 * Decides whether an error goes to the crash service and, if so, sends its enhanced stack trace
 * through the wrapper. An error without a stack trace gives an empty report, which is not sent.
 */
#include "client/diagnostics/crash/CrashReportErrorReporter.h"

#include "client/diagnostics/crash/CrashReportConsent.h"
#include "client/diagnostics/crash/CrashReportEnhancer.h"
#include "client/diagnostics/crash/CrashReportWrapper.h"
#include "client/diagnostics/errors/TallowError.h"
#include "client/foundation/injection/Injector.h"
#include "client/foundation/log/TallowLog.h"
#include "client/foundation/util/BuildInfo.h"

namespace Tallow {

INJECT_FIELDS(CrashReportErrorReporter, Larkhill::Object, _wrapper)

void CrashReportErrorReporter::SubmitError(const TallowError& error) {
    // The caller may already be handling a failure, so whatever is thrown in here is logged and
    // goes no further.
    try {
        if (!ShouldSubmitError(error)) return;
        const std::string report = CrashReportReportEnhancer::EnhanceStacktrace(error);
        if (!report.empty()) _wrapper->RecordCustomException(report);
    } catch (...) {
        TallowLog::Exception(LogCategory::System, std::current_exception(), this);
    }
}

// The order matters: the check for the first exception also sets its flag, so it must come last.
// Otherwise an exception turned away by an earlier check, say before the EULA is accepted, would
// use up the only report.
bool CrashReportErrorReporter::ShouldSubmitError(const TallowError& error) {
    if (!BuildInfo::IsAutomationBuild && !ForceEnableCrashReportReporting) return false;
    if (!_wrapper->IsSdkInitialized()) return false;
    const auto* eula = Larkhill::FindService<IEulaAcceptance>();
    if (!eula || !eula->IsEulaAccepted()) return false;
    if (error.IsCode(ClientErrorCode::InsufficientStorageSpace)) return false;
    // Report only the first exception: later ones are mostly its consequences, and may come in every frame.
    if (error.IsCode(ClientErrorCode::UnhandledException) || error.IsCode(ClientErrorCode::LoggedException))
        return !std::exchange(_hasReportedAnException, true);
    return true;
}

}  // namespace Tallow
