/*
 * Two boot steps that feed facts into later crash reports. The first subscribes to the engine's
 * log and stores values about the build, then hands over to the session appender. The second
 * passes on the player's id. Each must see to it that its callback is called, since that reports
 * the step as done. The wrapper drops values while the backend is not available, so both steps
 * have to run after it is up.
 */
#include "client/diagnostics/crash/CrashReportInitialization.h"

#include "client/diagnostics/crash/CrashReportEnhancer.h"
#include "client/diagnostics/crash/CrashReportWrapper.h"
#include "client/diagnostics/logging/EngineLogObserver.h"
#include "client/foundation/injection/Injector.h"
#include "client/foundation/lifecycle/IIdentityProvider.h"
#include "client/foundation/lifecycle/LifecycleDataTracker.h"
#include "client/foundation/util/BuildInfo.h"
#include "client/namedvalues/AppSettingsModel.h"

namespace Tallow {

INJECT_FIELDS(CrashReportInitialization, Larkhill::Object, _wrapper, _engineLog, _appSettings)

void CrashReportInitialization::Initialize(Larkhill::Callback<> onInitialized) {
    Larkhill::Subscribe<&CrashReportInitialization::LeaveBreadcrumb>(_engineLog->OnLogReceived, this);
    _wrapper->SetKeyValue("Build_Environment", _appSettings->ServerEnvironment);
    _wrapper->SetKeyValue("Build_NumSoftResets", std::to_string(LifecycleDataTracker::NumSoftResets));
    // A bound appender takes over the callback and so decides when this step ends. Without one,
    // the step ends at once.
    if (auto* session = Larkhill::FindService<ICrashReportPlayerSessionAppender>())
        session->Initialize(std::move(onInitialized));
    else
        onInitialized();
}

void CrashReportInitialization::AppendStreamAndProfile() {
    _wrapper->SetKeyValue("Build_Stream", std::string(BuildInfo::SourceStream));
    _wrapper->SetKeyValue("Build_Profile", std::string(BuildInfo::BuildProfile));
}

void CrashReportInitialization::LeaveBreadcrumb(const std::string& message, const Larkhill::StackTrace& trace,
                                                Engine::Log::Level level) {
    using Engine::Log::Level;
    // RecordLog checks the SDK too, but checking here saves building the text. Levels above Error
    // get the "[Exception] " prefix.
    if (level < Level::Error || !_wrapper->IsSdkInitialized()) return;
    const std::string kind = level == Level::Error ? "[Error] " : "[Exception] ";
    _wrapper->RecordLog(kind + message + "\nStackTrace: " + trace.ToString());
}

INJECT_FIELDS(CrashPlayerInfo, Larkhill::Object, _enhancer, _identity)

void CrashPlayerInfo::Initialize(Larkhill::Callback<> onInitialized) {
    // The id is read once, in this step. The enhancer drops it unless the player is of age.
    _enhancer->SetUserIdentifier(_identity->CurrentPersonaId());
    onInitialized();
}

}  // namespace Tallow
