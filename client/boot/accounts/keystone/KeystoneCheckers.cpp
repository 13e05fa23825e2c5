#include "client/boot/accounts/keystone/KeystoneCheckers.h"

#include <fmt/format.h>

#include "client/diagnostics/crash/CrashReportWrapper.h"
#include "client/diagnostics/errors/IErrorRouter.h"
#include "client/foundation/frame/RoutineCreator.h"
#include "client/foundation/injection/Injector.h"
#include "client/foundation/log/TallowLog.h"
#include "client/foundation/timers/TimeoutUtility.h"
#include "client/foundation/util/GuidGenerator.h"
#include "client/namedvalues/INamedValueService.h"

namespace Tallow {

namespace {

void RunWaitingAction(Larkhill::Callback<>& action) {
    try {
        action();
    } catch (...) {
        TallowLog::Exception(LogCategory::Kestrel, std::current_exception());
    }
}

}  // namespace

// Runs the action when the identity service reaches the awaited status, or after the time-out. The callback
// of the time-out owns this object.
class KeystoneStatusChecker::Waiter final : public Larkhill::Object {
  public:
    Waiter(KestrelKeystoneWrapper& keystone, KeystoneStatus awaited, Larkhill::Callback<> action)
        : _keystone(keystone), _awaited(awaited), _action(std::move(action)) {
        Subscribe<&Waiter::OnStatusUpdate>(_keystone.OnStatusUpdate, this);
    }

    void StopWaiting() {
        Unsubscribe<&Waiter::OnStatusUpdate>(_keystone.OnStatusUpdate, this);
        RunWaitingAction(_action);
    }

  private:
    void OnStatusUpdate(const KeystoneStatusInfo& info) {
        if (info.status == _awaited) StopWaiting();
    }

    KestrelKeystoneWrapper& _keystone;
    const KeystoneStatus _awaited;
    Larkhill::Callback<> _action;
};

INJECT_FIELDS(KeystoneStatusChecker, Larkhill::Object, _keystone, _routineCreator)

void KeystoneStatusChecker::InvokeWhen(KeystoneStatus status, Larkhill::Callback<> action) {
    constexpr float kTimeoutInSeconds = 5;
    if (_keystone->CurrentStatus().status == status) return action();
    auto waiter = std::make_shared<Waiter>(*_keystone, status, std::move(action));
    _routineCreator->DelayAction([waiter] { waiter->StopWaiting(); }, kTimeoutInSeconds);
}

// Runs the action once the player is authenticated, or reports an error after the time-out. The callback of
// the time-out owns this object.
class KeystoneAuthenticatedChecker::Waiter final : public Larkhill::Object {
  public:
    Waiter(KeystoneAuthenticatedChecker& checker, Larkhill::Callback<> action)
        : _checker(checker), _action(std::move(action)) {
        WriteDiagnostic("Keystone not ready - awaiting authentication");
        Subscribe<&Waiter::OnStatusUpdate>(_checker._keystone->OnStatusUpdate, this);
    }

    void OnTimeout() {
        if (!StopWaiting("Kestrel response timed out")) return;
        _checker._errorRouter->OnError(TallowError::Builder(ClientErrorCode::KestrelAuthTokenNotFound,
                                                            "Keystone Authentication Failure"));
    }

  private:
    void OnStatusUpdate(const KeystoneStatusInfo& info) {
        if (!_checker.IsAuthenticated())
            return WriteDiagnostic(fmt::format("Kestrel Status Updated. Status: {}, Error: {}",
                                               static_cast<int32_t>(info.status), info.error->ToString()));
        if (StopWaiting("Authentication complete")) RunWaitingAction(_action);
    }

    bool StopWaiting(const std::string& reason) {
        if (std::exchange(_hasStopped, true)) return false;
        WriteDiagnostic(reason);
        Unsubscribe<&Waiter::OnStatusUpdate>(_checker._keystone->OnStatusUpdate, this);
        return true;
    }

    void WriteDiagnostic(const std::string& message) const {
        if (auto* crashReports = Larkhill::FindService<CrashReportWrapper>())
            crashReports->RecordLog(fmt::format("[KeystoneAuthenticatingChecker] {}: {}\nStackframe:\n{}",
                                                _instanceId, message,
                                                Larkhill::StackTrace::Current().ToString()));
    }

    KeystoneAuthenticatedChecker& _checker;
    Larkhill::Callback<> _action;
    const std::string _instanceId = GuidGenerator().NewGuid();
    bool _hasStopped = false;
};

INJECT_FIELDS(KeystoneAuthenticatedChecker, Larkhill::Object, _keystone, _timeoutUtility, _namedValueService,
              _errorRouter)

bool KeystoneAuthenticatedChecker::IsAuthenticated() const {
    return _keystone->CurrentStatus().status == KeystoneStatus::READY &&
           !KestrelBridge_KeystoneService::GetAccessToken().empty();
}

void KeystoneAuthenticatedChecker::InvokeWhenReady(Larkhill::Callback<> action) {
    if (IsAuthenticated()) return action();
    const float seconds = _namedValueService->FloatValue(NamedFloats::KeystoneAuthenticationTimeoutInSeconds);
    auto waiter = std::make_shared<Waiter>(*this, std::move(action));
    _timeoutUtility->StartTimeout(TimeSpan::FromSeconds(seconds), [waiter] { waiter->OnTimeout(); });
}

INJECT_FIELDS(KeystoneAuthConnectChecker, Larkhill::Object, _statusChecker)

void KeystoneAuthConnectChecker::Check(SecondaryAuthenticatorType type, bool expectsConnection,
                                       KeystoneConnectCallback callback) {
    // The identity service's names for the types of accounts, indexed by SecondaryAuthenticatorType.
    constexpr const char* kNames[] = {"AUTHENTICATOR_ANONYMOUS",
                                      "AUTHENTICATOR_FACEBOOK",
                                      "AUTHENTICATOR_GOOGLE",
                                      "AUTHENTICATOR_IOS_GAME_CENTER",
                                      "KEELHOLD",
                                      "AUTHENTICATOR_APPLE"};
    const auto index = static_cast<size_t>(type);
    if (index >= std::size(kNames)) return callback(false);
    _authenticatorName = kNames[index];
    _expectsConnection = expectsConnection;
    _callback = std::move(callback);
    _statusChecker->InvokeWhenAuthenticating(
        [this] { _statusChecker->InvokeWhenReady([this] { OnKeystoneReady(); }); });
}

void KeystoneAuthConnectChecker::OnKeystoneReady() {
    _callback(KestrelBridge_KeystoneService::GetLoggedInAuthenticators().contains(_authenticatorName) ==
              _expectsConnection);
}

}  // namespace Tallow
