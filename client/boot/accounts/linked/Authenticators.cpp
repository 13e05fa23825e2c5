#include "client/boot/accounts/linked/Authenticators.h"

#include <algorithm>

#include "client/boot/accounts/conflicts/IdentityConflictManager.h"
#include "client/boot/accounts/linked/KestrelVantorAccountIdentityProvider.h"
#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/foundation/frame/IFrameEventNotifierSystem.h"
#include "client/foundation/lifecycle/ILifecycleController.h"
#include "client/foundation/log/TallowLog.h"
#include "client/foundation/util/EnumUtil.h"
#include "client/namedvalues/INamedValueService.h"
#include "client/network/connectivity/NetworkConnectivityMonitor.h"
#include "client/sdkbridge/identity/IAgeCompliance.h"
#include "client/ui/database/UIDatabaseProvider.h"

namespace Tallow {

namespace {

using enum SecondaryAuthenticatorType;

constexpr std::pair<SecondaryAuthenticatorType, std::string_view> kAuthenticatorThrottles[] = {
    {AuthenticatorAnonymous, NamedThrottles::AuthenticatorAnonymous},
    {AuthenticatorFacebook, NamedThrottles::AuthenticatorFacebook},
    {AuthenticatorGoogle, NamedThrottles::AuthenticatorGoogle},
    {AuthenticatorGameCenter, NamedThrottles::AuthenticatorGameCenter},
    {AuthenticatorLantern, NamedThrottles::AuthenticatorCairn},
    {AuthenticatorApple, NamedThrottles::AuthenticatorApple},
};

}  // namespace

INJECT_FIELDS(AuthenticatorController, Larkhill::Object, _facebook, _google, _gameCenter, _vantorAccount,
              _appleSignIn, _namedValueService)

LinkedAccountProvider* AuthenticatorController::ProviderOf(SecondaryAuthenticatorType type) const {
    // Indexed by SecondaryAuthenticatorType.
    LinkedAccountProvider* const providers[] = {nullptr,     _facebook,      _google,
                                                _gameCenter, _vantorAccount, _appleSignIn};
    const auto index = static_cast<size_t>(type);
    return index < std::size(providers) ? providers[index] : nullptr;
}

void AuthenticatorController::Login(SecondaryAuthenticatorType type) {
    if (!ProviderOf(type))
        return TallowLog::Error(LogCategory::Kestrel, "Unable to log in to authenticator " +
                                                          Larkhill::EnumUtil::ToString(type) + "!");
    if (!IsLoggedIn(type)) ProviderOf(type)->Login();
}

void AuthenticatorController::Logout(SecondaryAuthenticatorType type) {
    if (!ProviderOf(type))
        return TallowLog::Error(LogCategory::Kestrel, "Unable to log out of authenticator " +
                                                          Larkhill::EnumUtil::ToString(type) + "!");
    if (type != AuthenticatorGameCenter && type != AuthenticatorApple) ProviderOf(type)->Logout();
}

AuthenticatorState AuthenticatorController::GetAuthenticatorState(SecondaryAuthenticatorType type) const {
    return ProviderOf(type) ? ProviderOf(type)->GetState() : AuthenticatorState::Error;
}

bool AuthenticatorController::IsSwitchedOn(SecondaryAuthenticatorType type) const {
    for (const auto& [switched, throttle] : kAuthenticatorThrottles)
        if (switched == type) return _namedValueService->IsEnabled(throttle);
    return false;
}

INJECT_FIELDS(AuthenticatorDataManager, DataPropagator, _eventManager, _uiDatabaseProvider, _controller,
              _ageCompliance, _identityConflictData, _connectivity, _frames)

// Calls RefreshList last, because that may log out of accounts, and this class must receive the events of the
// logout.
void AuthenticatorDataManager::OnInitialize() {
    using Self = AuthenticatorDataManager;
    using namespace GameEvents::Authenticators;
    Subscribe<&Self::OnCircumstancesChanged<IdentityConflictResolutionState>>(
        _identityConflictData->OnIdentityConflictStateChanged, this);
    Subscribe<&Self::OnCircumstancesChanged<NetworkStatus>>(_connectivity->NetworkStatusChanged, this);
    Subscribe<&Self::OnCircumstancesChanged<bool>>(_frames->OnApplicationFocused, this);
    for (const auto* end : {&AuthenticatorLoggedIn, &AuthenticatorLoggedOut, &AuthenticatorLoginFailed})
        Subscribe<&Self::OnAuthenticationDone>(_eventManager, *end, this);
    Subscribe<&Self::OnAuthenticationBegun>(_eventManager, AuthenticatorInProgress, this);
    RefreshList();
}

void AuthenticatorDataManager::OnAuthenticationBegun(SecondaryAuthenticatorType) {
    _isAuthenticationInProgress = true;
    RefreshList();
}

void AuthenticatorDataManager::OnAuthenticationDone(SecondaryAuthenticatorType) {
    _isAuthenticationInProgress = false;
    RefreshList();
}

void AuthenticatorDataManager::RefreshList() {
    if (!IsInitialized()) return;  // only the full boot initializes this class
    const std::vector<AuthenticatorMetaData>& metaData = _uiDatabaseProvider->GetAuthenticatorMetaData();
    if (metaData.empty())
        return TallowLog::Error(
            LogCategory::Social,
            "Did not find metadata for secondary authenticators! Skipping initialization.");
    for (const auto& [type, throttle] : kAuthenticatorThrottles) {
        // A logout broadcasts events that call this function again, so don't start another logout meanwhile.
        if (!_isAuthenticationInProgress && !_controller->IsSwitchedOn(type) && _controller->IsLoggedIn(type))
            _controller->Logout(type);
        const auto found = std::ranges::find(metaData, type, &AuthenticatorMetaData::AuthenticatorType);
        if (found != metaData.end())
            Refresh(*found);
        else
            TallowLog::Error(LogCategory::Social, "Did not find metadata for secondary authenticator " +
                                                      Larkhill::EnumUtil::ToString(type) +
                                                      "! Skipping initialization.");
    }
}

void AuthenticatorDataManager::Refresh(const AuthenticatorMetaData& metaData) {
    const SecondaryAuthenticatorType type = metaData.AuthenticatorType;
    auto info = std::ranges::find(_authenticatorInfos, type, &AuthenticatorInfo::AuthenticatorType);
    if (info == _authenticatorInfos.end())
        info = _authenticatorInfos.insert(info, {type, metaData.Alias, metaData.IconName,
                                                 metaData.ButtonTexture, _controller->IsSwitchedOn(type)});

    info->CanAccess = (metaData.IsEnabledForUnderageUsers || _ageCompliance->IsOfAge()) &&
                      !_isAuthenticationInProgress && _connectivity->IsNetworkAvailable() &&
                      _identityConflictData->IsConflictResolved();
    info->State = _controller->GetAuthenticatorState(type);
    info->DisplayString = metaData.LocIdForState(info->State);
    AddUpdatedItem(*info);
}

INJECT_FIELDS(SecondaryAuthenticatorStateChangeHandler, Larkhill::Object, _eventManager, _lifecycleController,
              _namedValueService)

void SecondaryAuthenticatorStateChangeHandler::PostConstruct() {
    Subscribe<&SecondaryAuthenticatorStateChangeHandler::OnIdentityChanged>(
        _eventManager, GameEvents::Identity::IdentityChanged, this);
}

void SecondaryAuthenticatorStateChangeHandler::OnIdentityChanged(bool hasChanged) {
    if (!hasChanged) return;
    if (_namedValueService->BoolValue(NamedBools::SoftRebootOnIdentityChange))
        _lifecycleController->SoftReboot(SoftRebootReason::IdentityChanged);
    else
        _lifecycleController->Quit();
}

}  // namespace Tallow
