/*
 * Registers the crash reporting services with the injector. The interfaces for the EULA, the
 * player's age and the session are not bound here: their users look them up with FindService and
 * cope if they find none.
 */
#include "client/diagnostics/crash/CrashReportModule.h"

#include "client/diagnostics/crash/CrashReportEnhancer.h"
#include "client/diagnostics/crash/CrashReportErrorReporter.h"
#include "client/diagnostics/crash/CrashReportInitialization.h"
#include "client/diagnostics/crash/CrashReportWrapper.h"
#include "client/diagnostics/logging/EngineLogObserver.h"

namespace Tallow {

void CrashReportModule::Configure() {
    BindInterfaceFromTo<IEngineLogObserver, EngineLogObserver>();
    BindConcreteType<CrashReportInitialization>();
    BindConcreteType<CrashReportWrapper>();
    BindInterfaceFromTo<ICrashReportEnhancer, CrashReportReportEnhancer>();
    BindInterfaceFromTo<ICrashReportErrorReporter, CrashReportErrorReporter>();
    BindConcreteType<CrashPlayerInfo>();
}

}  // namespace Tallow
