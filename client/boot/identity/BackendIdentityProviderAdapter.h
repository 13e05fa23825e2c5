#pragma once

#include "client/foundation/lifecycle/IIdentityProvider.h"
#include "client/sdkbridge/identity/KestrelBridge_KeystonePersona.h"

namespace Tallow {

class GameEventManager;
class IBackendAuthenticationProvider;

// Provides the backend's anonymous user as the player. The user's id is both the persona id and the anonymous
// key. The user's name comes from the SDK's identity service.
class BackendIdentityProviderAdapter final : public Larkhill::Object, public IIdentityProvider {
    INJECTABLE();

  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;

    bool IsIdentityAvailable() const override;
    const KestrelBridge_KeystonePersona& CurrentPersona() const override;
    std::string CurrentPersonaId() const override;
    std::string AnonymousPlayerKey() const override { return CurrentPersonaId(); }
    void RefreshIdentity() override;

  private:
    void OnAuthenticated();
    void ReadName();

    IBackendAuthenticationProvider* _backendAuthenticationProvider = nullptr;
    GameEventManager* _eventManager = nullptr;

    bool _isInitialized = false;
    Larkhill::Callback<> _onInitialized;
    mutable KestrelBridge_KeystonePersona _persona;
};

}  // namespace Tallow
