#include "client/debug/game/errors/DebugErrorServices.h"

#include "client/diagnostics/errors/TallowError.h"
#include "client/foundation/preferences/ILocalPrefs.h"

namespace Tallow {

namespace {

constexpr const char* kBeforeBootAssetsReadyKey = "TriggerFatalErrorBeforeBootAssetsReady";
constexpr const char* kAfterBootAssetsReadyKey = "TriggerFatalErrorAfterBootAssetsReady";

}  // namespace

INJECT_FIELDS(EarlyFatalErrorThrower, Larkhill::Object, _localPrefs)

void EarlyFatalErrorThrower::RegisterForNextBeforeBootAssetsReadyEvent() {
    _localPrefs->Shared().SetBool(kBeforeBootAssetsReadyKey, true);
}

void EarlyFatalErrorThrower::RegisterForNextAfterBootAssetsReadyEvent() {
    _localPrefs->Shared().SetBool(kAfterBootAssetsReadyKey, true);
}

void EarlyFatalErrorThrower::InvokeBeforeBootAssetsReady() { ThrowIfRegistered(kBeforeBootAssetsReadyKey); }

void EarlyFatalErrorThrower::InvokeAfterBootAssetsReady() { ThrowIfRegistered(kAfterBootAssetsReadyKey); }

void EarlyFatalErrorThrower::ThrowIfRegistered(const char* key) {
    if (!_localPrefs->Shared().GetBool(key)) return;
    _localPrefs->Shared().SetBool(key, false);
    throw Larkhill::Exception("This error was thrown by the Early Fatal Error Thrower triggered by cheats");
}

std::string ErrorMarkupDebug::GetDiagnosticMessage(const TallowError& error) const {
    return '[' + error.GetUserFacingErrorCode() + "]\n\nDEBUG INFO:\n" + error.ToString() +
           "\n\nPlayer ID: " + PlayerKey() + "\nTime Stamp: " + TimeStamp(error);
}

}  // namespace Tallow
