#pragma once

#include "client/diagnostics/errors/TallowError.h"
#include "client/foundation/events/GameEvent.h"
#include "client/foundation/injection/ILifecycleAware.h"
#include "client/foundation/steps/IInitializable.h"
#include "client/sdkbridge/keystone/KestrelKeystoneWrapper.h"
#include "client/sdkbridge/signin/KestrelBridge_SignInServices.h"
#include "client/ui/database/AuthenticatorMetaData.h"

namespace Tallow {

class GameEventManager;
class IErrorRouter;
class KeystoneAuthConnectChecker;
class RoutineCreator;

// Logs in to and out of one type of account. Then checks whether the identity service has linked or unlinked
// the account. Reports logins and logouts as events of GameEvents::Authenticators. The SDK keeps the login
// state.
class LinkedAccountProvider : public Larkhill::Object, public IRetryableObject, public IIgnorableObject {
    INJECTABLE();

  public:
    virtual AuthenticatorState GetState() const = 0;
    virtual void Login() = 0;
    virtual void Logout() = 0;

    // Retry and Ignore are called by the error dialog of a failed login.
    void Retry(Larkhill::Callback<> onRetryComplete, const TallowError& error) override;
    void Ignore(const TallowError& error) override;

  protected:
    explicit LinkedAccountProvider(SecondaryAuthenticatorType type) : _type(type) {}

    static AuthenticatorState StateOf(int32_t native);  // `native`: 0 is logged in, 1 is logged out

    void Announce(const GameEvent<SecondaryAuthenticatorType>& event);
    void HandleLoginStateChange(AuthenticatorState state);
    void ReportLoginFailure(ClientErrorCode code, const std::string& prefix, const IKestrelError& error);
    virtual void OnConnected();
    virtual void OnDisconnected();

    GameEventManager* _eventManager = nullptr;
    IErrorRouter* _errorRouter = nullptr;

  private:
    KeystoneAuthConnectChecker* _connectChecker = nullptr;
    RoutineCreator* _routineCreator = nullptr;
    const SecondaryAuthenticatorType _type;
};

// The player's Facebook account. Initialize registers a listener for logins and logouts. Only the full boot
// calls Initialize.
class KestrelFacebookIdentityProvider final : public LinkedAccountProvider,
                                              public IInitializable,
                                              public Larkhill::ILifecycleAware {
  public:
    KestrelFacebookIdentityProvider()
        : LinkedAccountProvider(SecondaryAuthenticatorType::AuthenticatorFacebook) {}

    void Initialize(Larkhill::Callback<> onInitialized) override;
    void OnAppReset() override;

    AuthenticatorState GetState() const override;
    void Login() override;
    void Logout() override;

  private:
    KestrelBridge_Facebook2::StateChangedListener _listener;
};

class KestrelGoogleIdentityProvider final : public LinkedAccountProvider {
  public:
    KestrelGoogleIdentityProvider()
        : LinkedAccountProvider(SecondaryAuthenticatorType::AuthenticatorGoogle) {}

    AuthenticatorState GetState() const override;
    void Login() override;
    void Logout() override;
};

// The player's Apple account. This platform can't sign in with Apple: Login would never end, so no button
// calls it.
class KestrelAppleSignInIdentityProvider final : public LinkedAccountProvider {
    INJECTABLE();

  public:
    KestrelAppleSignInIdentityProvider()
        : LinkedAccountProvider(SecondaryAuthenticatorType::AuthenticatorApple) {}

    AuthenticatorState GetState() const override { return AuthenticatorState::LoggedOut; }
    void Login() override;
    void Logout() override;
    void LoginRequestCallback(const IKestrelError& error);

  private:
    void OnConnected() override;
    void OnDisconnected() override;
    void OnKeystoneStatus(const KeystoneStatusInfo& info);

    KestrelKeystoneWrapper* _keystone = nullptr;
};

enum class GameCenterLoginState : int32_t { LoggedIn, LoggedOut, LoginFailed, Disabled };

// The player's Game Center account. The operating system logs the player in and out, and
// "GameCenterLoginStateChange" reports it. On a platform without Game Center, such as this one, Login and
// SilentLogin throw.
class KestrelGameCenterWrapper final : public LinkedAccountProvider {
  public:
    KestrelGameCenterWrapper() : LinkedAccountProvider(SecondaryAuthenticatorType::AuthenticatorGameCenter) {}

    AuthenticatorState GetState() const override;
    void Login() override { CheckLoginState(); }
    void Logout() override;
    void CheckLoginState();
    void SilentLogin();

  private:
    void PostConstruct() override;
    void OnLoginStateChange(GameCenterLoginState state);
};

// Receives the texts with which the operating system reports logins to Game Center, and broadcasts them
// as "GameCenterLoginStateChange".
class GameCenterNativeCallbackHandler final : public Larkhill::Object {
    INJECTABLE();

  public:
    void GameCenterCallback(std::string_view message);

  private:
    GameEventManager* _eventManager = nullptr;
};

}  // namespace Tallow
