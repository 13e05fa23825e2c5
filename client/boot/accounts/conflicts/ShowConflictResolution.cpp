#include "client/boot/accounts/conflicts/ShowConflictResolution.h"

#include "client/boot/accounts/conflicts/IdentityConflictManager.h"
#include "client/boot/compliance/BootScreenOpener.h"
#include "client/content/localization/FontManager.h"
#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/gameflow/loading/LoadingScreenController.h"
#include "client/sdkbridge/keystone/KestrelKeystoneWrapper.h"
#include "client/ui/stately/INavigationService.h"

namespace Tallow {

namespace {

using namespace GameEvents::Identity;
using ConflictStep = BlockUntilIdentityConflictIsResolvedInitializable;
using ConflictMoment = ShowConflictResolutionFromAutoLoginMoment;

constexpr const char* kShowConflictScreen = "show_conflict_screen";

}  // namespace

INJECT_FIELDS(BlockUntilIdentityConflictIsResolvedInitializable, Larkhill::Object, _keystone,
              _conflictManager, _conflictData, _eventManager, _screenOpener, _fontManager,
              _loadingScreenController)

void ConflictStep::Initialize(Larkhill::Callback<> onInitialized) {
    if (!_keystone->CurrentStatus().hasPersonaConflict) {
        _conflictManager->SetIdentityConflictContext(IdentityConflictContext::AutoLogin);
        return onInitialized();
    }
    _onInitialized = std::move(onInitialized);
    if (_conflictData->ConflictResolutionState() == IdentityConflictResolutionState::ConflictDetected)
        return OnConflictReported();
    Subscribe<&ConflictStep::OnConflictReported>(_eventManager, IdentityConflictReported, this);
}

void ConflictStep::OnConflictReported() {
    _eventManager->Unsubscribe(this);
    if (_conflictManager->HasConflictProfileInfo()) return OnProfilesFetched(true);
    Subscribe<&ConflictStep::OnProfilesFetched>(_eventManager, ConflictedProfilesInformationFetched, this);
    _conflictManager->FetchConflictedProfilesFromSilentLogin();
}

void ConflictStep::OnProfilesFetched(bool hasEnough) {
    _eventManager->Unsubscribe(this);
    if (!hasEnough) return _onInitialized();
    Subscribe<&ConflictStep::OnIdentityChanged>(_eventManager, IdentityChanged, this);
    // Download the fonts now, because the players' names may need them. The boot's own step for this runs
    // later.
    _fontManager->StartBackgroundOtaFontDownload();
    _screenOpener->Open(kShowConflictScreen);
}

void ConflictStep::OnIdentityChanged(bool hasChanged) {
    _eventManager->Unsubscribe(this);
    _loadingScreenController->ShowLoadingScreen();
    if (!hasChanged) _onInitialized();
}

INJECT_FIELDS(ShowConflictResolutionFromUserInitiatedLogin, Larkhill::Object, _conflictManager, _eventManager,
              _navigationService)

void ShowConflictResolutionFromUserInitiatedLogin::Initialize(Larkhill::Callback<> onInitialized) {
    Subscribe<&ShowConflictResolutionFromUserInitiatedLogin::OnProfilesFetched>(
        _eventManager, ConflictedProfilesInformationFetched, this);
    onInitialized();
}

void ShowConflictResolutionFromUserInitiatedLogin::OnProfilesFetched(bool hasEnough) {
    if (hasEnough && _conflictManager->Context() == IdentityConflictContext::LoginFromSettings)
        _navigationService->HandleNavigationRequest(kShowConflictScreen);
}

INJECT_FIELDS(ShowConflictResolutionFromAutoLoginMoment, InterstitialMoment, _eventManager, _conflictManager)

void ConflictMoment::PostConstruct() {
    Subscribe<&ConflictMoment::OnProfilesFetched>(_eventManager, ConflictedProfilesInformationFetched, this);
    Subscribe<&ConflictMoment::OnIdentityChanged>(_eventManager, IdentityChanged, this);
}

void ConflictMoment::Execute(InterstitialPlacementId) {
    _navigationService->HandleNavigationRequest(kShowConflictScreen);
}

void ConflictMoment::OnProfilesFetched(bool hasEnough) {
    if (_conflictManager->Context() == IdentityConflictContext::AutoLogin) _isFetchSuccessful = hasEnough;
}

void ConflictMoment::OnIdentityChanged(bool) {
    _isFetchSuccessful = false;
    OnComplete(false);
}

}  // namespace Tallow
