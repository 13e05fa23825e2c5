#include "client/boot/accounts/linked/SilentLogin.h"

#include "client/boot/accounts/keystone/KeystoneCheckers.h"
#include "client/boot/accounts/linked/Authenticators.h"
#include "client/boot/accounts/linked/LinkedAccountProviders.h"
#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/namedvalues/INamedValueService.h"
#include "client/sdkbridge/identity/IAgeCompliance.h"
#include "client/sdkbridge/identity/KestrelTagsCache.h"
#include "client/ui/stately/INavigationService.h"

namespace Tallow {

INJECT_FIELDS(SilentLoginManager, Larkhill::Object, _controller, _eventManager, _statusChecker, _keystone)

bool SilentLoginManager::ShouldAttemptSilentLogin() const {
    return _controller->IsSwitchedOn(_type) && !_keystone->CurrentStatus().hasPersonaConflict &&
           !_controller->IsLoggedIn(_type);
}

void SilentLoginManager::AttemptSilentLogin(SilentLoginAttemptCallback callback) {
    if (CrossRebootSilentLoginTracker::HasSilentLoginBeenAttempted) return callback(false);
    _callback = std::move(callback);
    _statusChecker->InvokeWhenReady([this] { OnKeystoneReady(); });
}

void SilentLoginManager::OnKeystoneReady() {
    using namespace GameEvents::Authenticators;
    const KeystoneStatusInfo& info = _keystone->CurrentStatus();
    if (info.status != KeystoneStatus::READY || info.hasPersonaConflict) return _callback(false);
    for (const auto* end : {&AuthenticatorLoggedIn, &AuthenticatorLoggedOut, &AuthenticatorLoginFailed})
        Subscribe<&SilentLoginManager::OnLoginEnded>(_eventManager, *end, this);
    InitiateLogin();
}

void SilentLoginManager::OnLoginEnded(SecondaryAuthenticatorType type) {
    if (type != SecondaryAuthenticatorType::AuthenticatorGoogle &&
        type != SecondaryAuthenticatorType::AuthenticatorGameCenter)
        return;
    _eventManager->Unsubscribe(this);
    CrossRebootSilentLoginTracker::HasSilentLoginBeenAttempted = true;
    _callback(_controller->IsLoggedIn(_type));
}

INJECT_FIELDS(GoogleSilentLoginManager, SilentLoginManager, _google, _kestrelTagsCache, _namedValueService)

bool GoogleSilentLoginManager::ShouldAttemptSilentLogin() const {
    return SilentLoginManager::ShouldAttemptSilentLogin() &&
           _kestrelTagsCache->Tags.GoogleLoginAttemptCount() <
               _namedValueService->IntValue(NamedInts::GoogleSilentLoginAttemptMaxCount);
}

void GoogleSilentLoginManager::InitiateLogin() {
    _kestrelTagsCache->StoreGpgsLoginAttemptCount(_kestrelTagsCache->Tags.GoogleLoginAttemptCount() + 1);
    _google->Login();
}

INJECT_FIELDS(GameCenterSilentLoginManager, SilentLoginManager, _gameCenterWrapper)

void GameCenterSilentLoginManager::InitiateLogin() { _gameCenterWrapper->SilentLogin(); }

void EditorSilentLoginManager::AttemptSilentLogin(SilentLoginAttemptCallback) {
    throw std::logic_error("There is no silent login on this platform");
}

INJECT_FIELDS(AttemptSilentLoginInitializable, Larkhill::Object, _ageCompliance, _silentLoginManager,
              _navigationService)

void AttemptSilentLoginInitializable::Initialize(Larkhill::Callback<> onInitialized) {
    if (!_ageCompliance->IsOfAge() || !_silentLoginManager->ShouldAttemptSilentLogin())
        return onInitialized();
    _silentLoginManager->AttemptSilentLogin([this, onInitialized = std::move(onInitialized)](bool) mutable {
        _navigationService->HandleNavigationRequest("enter_empty");
        onInitialized();
    });
}

}  // namespace Tallow
