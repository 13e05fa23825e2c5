/*
 * Guards each call to the backend's crash reporter with a check that the backend is available. The
 * check is made anew each time, so calls that come too early are dropped, not queued, while later
 * ones get through.
 */
#include "client/diagnostics/crash/CrashReportWrapper.h"

#include "client/foundation/files/StandInFor.h"
#include "client/foundation/injection/Injector.h"
#include "client/foundation/lifecycle/IBackendAppProvider.h"
#include "engine/platform/DataPath.h"
#include "sdk/backend/crash/CrashReporter.h"

namespace Tallow {

bool CrashReportWrapper::IsSdkInitialized() const {
    const auto* backend = Larkhill::FindService<IBackendAppProvider>();
    return backend && backend->IsAvailable();
}

void CrashReportWrapper::RecordCustomException(const std::string& stackTrace) {
    if (IsSdkInitialized()) Sdk().RecordException(stackTrace);
}

void CrashReportWrapper::RecordLog(const std::string& message) {
    if (IsSdkInitialized()) Sdk().Log(message);
}

void CrashReportWrapper::SetKeyValue(const std::string& key, const std::string& value) {
    if (IsSdkInitialized()) Sdk().SetCustomKey(key, value);
}

void CrashReportWrapper::SetUserId(const std::string& id) {
    if (IsSdkInitialized()) Sdk().SetUserId(id);
}

// Does not check for the backend itself: the methods above do so before they call it. The files go
// to the folder "backend" under the data path.
Backend::CrashReporter& CrashReportWrapper::Sdk() {
    return StandInFor<Backend::CrashReporter>(Engine::DataPath::Get() / "backend");
}

}  // namespace Tallow
