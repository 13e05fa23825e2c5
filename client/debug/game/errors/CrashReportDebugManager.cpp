#include <cxxabi.h>
#include <sys/mman.h>

#include "client/debug/game/errors/ErrorManagers.h"
#include "client/debug/paths/DebugMenuPaths.h"
#include "client/diagnostics/crash/CrashReportErrorReporter.h"
#include "client/diagnostics/errors/TallowError.h"
#include "client/foundation/preferences/ILocalPrefs.h"

namespace Tallow {

namespace {

// All players of the device share this preference, because it is read before the player is known.
constexpr const char* kOverrideCrashReportingKey = "OVERRIDE_CRASHREPORT_REPORTING";

void ViolateAccess() {
    *static_cast<volatile char*>(mmap(nullptr, 1, PROT_NONE, MAP_PRIVATE | MAP_ANONYMOUS, -1, 0)) = 0;
}

constexpr std::pair<const char*, void (*)()> kCrashes[] = {
    {"AccessViolation", ViolateAccess},
    {"FatalError", std::terminate},
    {"Abort", std::abort},
    {"PureVirtualFunction", abi::__cxa_pure_virtual},
};

}  // namespace

INJECT_FIELDS(CrashReportDebugManager, Larkhill::Object, _reporter, _localPrefs)

void CrashReportDebugManager::SetUp() {
    if (_localPrefs->Shared().GetBool(kOverrideCrashReportingKey)) OverrideReporting();

    namespace Paths = GroveNovaDebugMenuPaths::CrashReport;
    for (const auto& [kind, crash] : kCrashes)
        Register(this, Paths::MenuPath + "Force " + kind, crash);
    Register(this, Paths::ForceNonFatal, [this] {
        _reporter->SubmitError(TallowError::Builder(
            std::make_exception_ptr(Larkhill::Exception("test exception please ignore"))));
    });
    Register(this, Paths::OverrideReporting, &CrashReportDebugManager::OverrideReporting);
}

void CrashReportDebugManager::OverrideReporting() {
    _reporter->ForceEnableCrashReportReporting = true;
    _localPrefs->Shared().SetBool(kOverrideCrashReportingKey, true);
}

}  // namespace Tallow
