#pragma once

#include "client/sdkbridge/keystone/KestrelKeystoneWrapper.h"

namespace Tallow {

class IErrorRouter;
class INamedValueService;
class ITimeoutUtility;
class RoutineCreator;
enum class SecondaryAuthenticatorType : int32_t;

// Runs an action when the identity service reaches a status, or after five seconds at the latest.
class KeystoneStatusChecker final : public Larkhill::Object {
    INJECTABLE();

  public:
    void InvokeWhenAuthenticating(Larkhill::Callback<> action) {
        InvokeWhen(KeystoneStatus::AUTHENTICATING, std::move(action));
    }
    void InvokeWhenReady(Larkhill::Callback<> action) {
        InvokeWhen(KeystoneStatus::READY, std::move(action));
    }

  private:
    class Waiter;

    void InvokeWhen(KeystoneStatus status, Larkhill::Callback<> action);

    KestrelKeystoneWrapper* _keystone = nullptr;
    RoutineCreator* _routineCreator = nullptr;
};

// Runs an action once the identity service is ready and has a token. If that takes too long, routes an error
// instead.
class KeystoneAuthenticatedChecker final : public Larkhill::Object {
    INJECTABLE();

  public:
    void InvokeWhenReady(Larkhill::Callback<> action);

  private:
    class Waiter;

    bool IsAuthenticated() const;

    KestrelKeystoneWrapper* _keystone = nullptr;
    ITimeoutUtility* _timeoutUtility = nullptr;
    const INamedValueService* _namedValueService = nullptr;
    IErrorRouter* _errorRouter = nullptr;
};

// After a player has logged in to an account or out of it, waits until the identity service has authenticated
// the player again, but for ten seconds at most. Then checks whether that account is now linked or unlinked.
// A new check replaces a check that is still running.
class KeystoneAuthConnectChecker final : public Larkhill::Object {
    INJECTABLE();

  public:
    using KeystoneConnectCallback = Larkhill::Callback<bool /* is as expected */>;

    void CheckKeystoneConnect(SecondaryAuthenticatorType type, KeystoneConnectCallback callback) {
        Check(type, true, std::move(callback));
    }
    void CheckKeystoneDisconnect(SecondaryAuthenticatorType type, KeystoneConnectCallback callback) {
        Check(type, false, std::move(callback));
    }

  private:
    void Check(SecondaryAuthenticatorType type, bool expectsConnection, KeystoneConnectCallback callback);
    void OnKeystoneReady();

    KeystoneStatusChecker* _statusChecker = nullptr;
    std::string _authenticatorName;
    bool _expectsConnection = false;
    KeystoneConnectCallback _callback;
};

}  // namespace Tallow
