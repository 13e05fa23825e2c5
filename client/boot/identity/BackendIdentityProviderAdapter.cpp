/*
 * Turns the backend's sign-in into the game's player identity. Initialize either finds the user
 * signed in already or waits for the provider's event. Both ways lead to OnAuthenticated, which
 * reads the name, announces the persona and completes the boot step.
 */
#include "client/boot/identity/BackendIdentityProviderAdapter.h"

#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/foundation/text/PlayersText.h"
#include "client/network/session/IBackendAuthenticationProvider.h"
#include "client/sdkbridge/keystone/KestrelBridge_KeystoneService.h"

namespace Tallow {

INJECT_FIELDS(BackendIdentityProviderAdapter, Larkhill::Object, _backendAuthenticationProvider, _eventManager)

void BackendIdentityProviderAdapter::Initialize(Larkhill::Callback<> onInitialized) {
    // Must be set before OnAuthenticated can run, because its listeners may ask for the persona,
    // and IsIdentityAvailable depends on this flag.
    _isInitialized = true;
    _onInitialized = std::move(onInitialized);
    if (_backendAuthenticationProvider->IsAvailable()) return OnAuthenticated();
    Subscribe<&BackendIdentityProviderAdapter::OnAuthenticated>(
        _backendAuthenticationProvider->OnAuthenticated, this);
}

void BackendIdentityProviderAdapter::OnAuthenticated() {
    // A later sign-in raises the same event again. Without this line, it would broadcast the
    // identity and call _onInitialized once more.
    Unsubscribe<&BackendIdentityProviderAdapter::OnAuthenticated>(
        _backendAuthenticationProvider->OnAuthenticated, this);
    ReadName();
    OnPersonaUpdated();
    _eventManager->Broadcast(GameEvents::Identity::IdentityAvailable);
    _onInitialized();
}

bool BackendIdentityProviderAdapter::IsIdentityAvailable() const {
    return _isInitialized && _backendAuthenticationProvider->IsAvailable();
}

const KestrelBridge_KeystonePersona& BackendIdentityProviderAdapter::CurrentPersona() const {
    // Copies the id on each call, which is why _persona is mutable. Both keys are empty until the
    // identity is available.
    _persona.anonymousPlayerKey = _persona.personaId = CurrentPersonaId();
    return _persona;
}

std::string BackendIdentityProviderAdapter::CurrentPersonaId() const {
    return IsIdentityAvailable() ? _backendAuthenticationProvider->UserId() : "";
}

// Reads the name before it requests a new token, so that a new name shows at once, even if the request fails.
void BackendIdentityProviderAdapter::RefreshIdentity() {
    if (!IsIdentityAvailable()) return;
    ReadName();
    OnPersonaUpdated();
    // Announces the persona again, because a refresh can also change the user id.
    _backendAuthenticationProvider->Refresh([this] { OnPersonaUpdated(); });
}

// The name comes from the SDK, because the backend doesn't store one.
void BackendIdentityProviderAdapter::ReadName() {
    _persona.displayName = _persona.nickName =
        PlayersText::Name(KestrelBridge_KeystoneService::GetDisplayName());
}

}  // namespace Tallow
