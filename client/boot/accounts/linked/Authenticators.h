#pragma once

#include "client/foundation/propagation/BaseDataPropagator.h"
#include "client/ui/database/AuthenticatorMetaData.h"

namespace Tallow {

class GameEventManager;
class IAgeCompliance;
class IdentityConflictDataModel;
class IFrameEventNotifierSystem;
class ILifecycleController;
class INamedValueService;
class KestrelAppleSignInIdentityProvider;
class KestrelFacebookIdentityProvider;
class KestrelGameCenterWrapper;
class KestrelGoogleIdentityProvider;
class KestrelVantorAccountIdentityProvider;
class LinkedAccountProvider;
class NetworkConnectivityMonitor;
class UIDatabaseProvider;

// Logs in to and out of the accounts that can be linked, by their types.
class AuthenticatorController final : public Larkhill::Object {
    INJECTABLE();

  public:
    void Login(SecondaryAuthenticatorType type);
    void Logout(SecondaryAuthenticatorType type);  // does nothing for Game Center and Apple

    AuthenticatorState GetAuthenticatorState(SecondaryAuthenticatorType type) const;
    bool IsLoggedIn(SecondaryAuthenticatorType type) const {
        return GetAuthenticatorState(type) == AuthenticatorState::LoggedIn;
    }
    bool IsSwitchedOn(SecondaryAuthenticatorType type) const;  // true if the type's switch (throttle) is on

  private:
    LinkedAccountProvider* ProviderOf(SecondaryAuthenticatorType type) const;  // null if there is no provider

    KestrelFacebookIdentityProvider* _facebook = nullptr;
    KestrelGoogleIdentityProvider* _google = nullptr;
    KestrelGameCenterWrapper* _gameCenter = nullptr;
    KestrelVantorAccountIdentityProvider* _vantorAccount = nullptr;
    KestrelAppleSignInIdentityProvider* _appleSignIn = nullptr;
    const INamedValueService* _namedValueService = nullptr;
};

// What the screens show about an account that the player can link.
struct AuthenticatorInfo {
    SecondaryAuthenticatorType AuthenticatorType{};
    std::string Alias, Icon, Button;
    bool IsEnabled = false;  // not updated after the list is created

    bool CanAccess = false;
    AuthenticatorState State{};
    std::string DisplayString = {};  // the translation key for State
};

// Lists the accounts that the player can link. The list is filled only in the full boot (`--full`).
class AuthenticatorDataManager final : public BaseGameDataManager<AuthenticatorInfo> {
    INJECTABLE();

  public:
    const std::vector<AuthenticatorInfo>& Authenticators() const { return _authenticatorInfos; }
    bool IsAuthenticationInProgress() const { return _isAuthenticationInProgress; }
    void RefreshList();

  private:
    void OnInitialize() override;
    void OnAuthenticationBegun(SecondaryAuthenticatorType);
    void OnAuthenticationDone(SecondaryAuthenticatorType);
    template <class Ignored>
    void OnCircumstancesChanged(Ignored) {
        RefreshList();
    }
    void Refresh(const AuthenticatorMetaData& metaData);

    GameEventManager* _eventManager = nullptr;
    const UIDatabaseProvider* _uiDatabaseProvider = nullptr;
    AuthenticatorController* _controller = nullptr;
    const IAgeCompliance* _ageCompliance = nullptr;
    IdentityConflictDataModel* _identityConflictData = nullptr;
    NetworkConnectivityMonitor* _connectivity = nullptr;
    IFrameEventNotifierSystem* _frames = nullptr;

    std::vector<AuthenticatorInfo> _authenticatorInfos;
    bool _isAuthenticationInProgress = false;
};

// Restarts or quits the game when the player's identity has changed.
class SecondaryAuthenticatorStateChangeHandler final : public Larkhill::Object {
    INJECTABLE();

    void PostConstruct() override;
    void OnIdentityChanged(bool hasChanged);

    GameEventManager* _eventManager = nullptr;
    ILifecycleController* _lifecycleController = nullptr;
    Larkhill::Provider<INamedValueService> _namedValueService;
};

}  // namespace Tallow
