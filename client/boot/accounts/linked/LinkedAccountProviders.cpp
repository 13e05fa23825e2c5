#include "client/boot/accounts/linked/LinkedAccountProviders.h"

#include "client/boot/accounts/keystone/KeystoneCheckers.h"
#include "client/diagnostics/errors/IErrorRouter.h"
#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/foundation/frame/RoutineCreator.h"
#include "client/sdkbridge/core/Entries.h"
#include "client/sdkbridge/signin/KestrelBridge_SocialConnectors.h"

namespace Tallow {

using namespace GameEvents::Authenticators;

INJECT_FIELDS(LinkedAccountProvider, Larkhill::Object, _eventManager, _errorRouter, _connectChecker,
              _routineCreator)

void LinkedAccountProvider::Retry(Larkhill::Callback<> onRetryComplete, const TallowError&) {
    Login();
    onRetryComplete();
}

void LinkedAccountProvider::Ignore(const TallowError&) { Announce(AuthenticatorLoginFailed); }

AuthenticatorState LinkedAccountProvider::StateOf(int32_t native) {
    if (native == 0) return AuthenticatorState::LoggedIn;
    return native == 1 ? AuthenticatorState::LoggedOut : AuthenticatorState::Error;
}

void LinkedAccountProvider::Announce(const GameEvent<SecondaryAuthenticatorType>& event) {
    _eventManager->Broadcast(event, _type);
}

void LinkedAccountProvider::HandleLoginStateChange(AuthenticatorState state) {
    if (state == AuthenticatorState::LoggedIn) {
        _connectChecker->CheckKeystoneConnect(_type, [this](bool isConnected) {
            if (isConnected) return OnConnected();
            _routineCreator->DelayActionOneFrame([this] { Logout(); });
        });
    } else if (state == AuthenticatorState::LoggedOut) {
        _connectChecker->CheckKeystoneDisconnect(_type, [this](bool isDisconnected) {
            if (isDisconnected) OnDisconnected();
        });
    }
}

void LinkedAccountProvider::ReportLoginFailure(ClientErrorCode code, const std::string& prefix,
                                               const IKestrelError& error) {
    _errorRouter->OnError(TallowError::Builder(code, prefix + error.ToString())
                              .SetRetryableObject(*this)
                              .SetIgnorableObject(*this));
}

void LinkedAccountProvider::OnConnected() { Announce(AuthenticatorLoggedIn); }

void LinkedAccountProvider::OnDisconnected() { Announce(AuthenticatorLoggedOut); }

// ---- Facebook

void KestrelFacebookIdentityProvider::Initialize(Larkhill::Callback<> onInitialized) {
    if (!_listener.listener) {
        _listener =
            KestrelBridge_Facebook2::AddStateChangedListener([this](KestrelBridge_Facebook2::State native) {
                const AuthenticatorState state = StateOf(static_cast<int32_t>(native));
                if (state == AuthenticatorState::Error) throw std::invalid_argument("state");
                HandleLoginStateChange(state);
            });
    }
    onInitialized();
}

void KestrelFacebookIdentityProvider::OnAppReset() {
    KestrelBridge_Facebook2::RemoveStateChangedListener(_listener);
}

AuthenticatorState KestrelFacebookIdentityProvider::GetState() const {
    return StateOf(static_cast<int32_t>(KestrelBridge_Facebook2::GetState()));
}

void KestrelFacebookIdentityProvider::Login() {
    KestrelBridge_Facebook2::Login(
        {"email", "public_profile"}, [this](const JsonNode&, const KestrelErrorHandle& error) {
            if (error->IsNull()) return;
            if (error->GetCode() == KestrelErrorCode::NETWORK_OPERATION_CANCELLED)
                return Announce(AuthenticatorLoggedOut);
            ReportLoginFailure(ClientErrorCode::FacebookLoginFailed, "Error logging into Facebook: ", *error);
        });
    Announce(AuthenticatorInProgress);
}

void KestrelFacebookIdentityProvider::Logout() {
    KestrelBridge_Facebook2::Logout();
    Announce(AuthenticatorInProgress);
}

// ---- Google

AuthenticatorState KestrelGoogleIdentityProvider::GetState() const {
    using enum KestrelBridge_GoogleService::State;
    const KestrelBridge_GoogleService::State native = KestrelBridge_GoogleService::GetState();
    if (native == INITIALIZING) return AuthenticatorState::Busy;
    if (native == LOGGED_IN) return AuthenticatorState::LoggedIn;
    return native == LOGGED_OUT ? AuthenticatorState::LoggedOut : AuthenticatorState::Error;
}

void KestrelGoogleIdentityProvider::Login() {
    constexpr const char* kGamesScope = "https://www.googleapis.com/auth/games";
    constexpr auto kCancelled = KestrelErrorCode(KestrelBridge_GoogleError::Code::ACCOUNT_LOGIN_CANCELLED);
    KestrelBridge_GoogleService::Login(
        {kGamesScope}, [this](const JsonNode&, const KestrelErrorHandle& error) {
            if (error->IsNull() || error->GetCode() == kCancelled) return HandleLoginStateChange(GetState());
            ReportLoginFailure(ClientErrorCode::GoogleLoginFailed, "Error logging into Google: ", *error);
        });
    Announce(AuthenticatorInProgress);
}

void KestrelGoogleIdentityProvider::Logout() {
    KestrelBridge_GoogleService::Logout();
    Announce(AuthenticatorInProgress);
    HandleLoginStateChange(AuthenticatorState::LoggedOut);
}

// ---- Apple

INJECT_FIELDS(KestrelAppleSignInIdentityProvider, LinkedAccountProvider, _keystone)

void KestrelAppleSignInIdentityProvider::Login() { Announce(AuthenticatorInProgress); }

void KestrelAppleSignInIdentityProvider::Logout() {
    Announce(AuthenticatorInProgress);
    HandleLoginStateChange(AuthenticatorState::LoggedOut);
}

void KestrelAppleSignInIdentityProvider::LoginRequestCallback(const IKestrelError& error) {
    if (error.IsNull() || error.GetCode() == KestrelErrorCode::NETWORK_OPERATION_CANCELLED)
        return HandleLoginStateChange(GetState());
    ReportLoginFailure(ClientErrorCode::AppleSignInFailed, "Error logging into Apple: ", error);
}

// Listens to the identity service, because the player can also unlink the account in the system's settings.
void KestrelAppleSignInIdentityProvider::OnConnected() {
    LinkedAccountProvider::OnConnected();
    Subscribe<&KestrelAppleSignInIdentityProvider::OnKeystoneStatus>(_keystone->OnStatusUpdate, this);
}

void KestrelAppleSignInIdentityProvider::OnDisconnected() {
    LinkedAccountProvider::OnDisconnected();
    Unsubscribe<&KestrelAppleSignInIdentityProvider::OnKeystoneStatus>(_keystone->OnStatusUpdate, this);
}

void KestrelAppleSignInIdentityProvider::OnKeystoneStatus(const KeystoneStatusInfo& info) {
    if (info.status == KeystoneStatus::READY) HandleLoginStateChange(AuthenticatorState::LoggedOut);
}

// ---- Game Center

void KestrelGameCenterWrapper::PostConstruct() {
    Subscribe<&KestrelGameCenterWrapper::OnLoginStateChange>(
        _eventManager, GameEvents::GameCenter::GameCenterLoginStateChange, this);
}

AuthenticatorState KestrelGameCenterWrapper::GetState() const {
    return StateOf(static_cast<int32_t>(KestrelBridge_GameCenterConnectorService::GetState()));
}

void KestrelGameCenterWrapper::CheckLoginState() {
    static const NativeEntry<void()> checkLoginState(SOCIALCONNECTOR_LIB_NAME,
                                                     "GameCenterManager_CheckLoginState");
    checkLoginState();
}

void KestrelGameCenterWrapper::SilentLogin() {
    static const NativeEntry<void()> login(SOCIALCONNECTOR_LIB_NAME, "GameCenterManager_Login");
    login();
}

void KestrelGameCenterWrapper::Logout() {
    KestrelBridge_GameCenterConnectorService::Disconnect();
    HandleLoginStateChange(AuthenticatorState::LoggedOut);
}

void KestrelGameCenterWrapper::OnLoginStateChange(GameCenterLoginState state) {
    switch (state) {
        case GameCenterLoginState::LoggedIn:
        case GameCenterLoginState::LoggedOut:
            Announce(AuthenticatorInProgress);
            return HandleLoginStateChange(StateOf(static_cast<int32_t>(state)));
        case GameCenterLoginState::LoginFailed:
            return Announce(AuthenticatorLoginFailed);
        case GameCenterLoginState::Disabled:
            return _errorRouter->OnError(
                TallowError::Builder(ClientErrorCode::GameCenterStateDisabled,
                                     "GameCenter may be disabled. Check your device settings")
                    .SetIgnorableObject(DoNothingIgnorableObject::Instance));
    }
}

INJECT_FIELDS(GameCenterNativeCallbackHandler, Larkhill::Object, _eventManager)

void GameCenterNativeCallbackHandler::GameCenterCallback(std::string_view message) {
    constexpr std::pair<std::string_view, GameCenterLoginState> kStates[] = {
        {"GameCenterStateLoggedIn", GameCenterLoginState::LoggedIn},
        {"GameCenterStateLoggedOut", GameCenterLoginState::LoggedOut},
        {"GameCenterStateLoginFailed", GameCenterLoginState::LoginFailed},
        {"GameCenterStateDisabled", GameCenterLoginState::Disabled},
    };
    for (const auto& [text, state] : kStates)
        if (text == message)
            _eventManager->Broadcast(GameEvents::GameCenter::GameCenterLoginStateChange, state);
}

}  // namespace Tallow
