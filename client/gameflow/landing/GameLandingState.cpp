#include "client/gameflow/landing/GameLandingState.h"

#include "client/config/overrides/GlobalNamedValueOverridesApi.h"
#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/gameflow/landing/GameLandingModel.h"
#include "client/gameflow/loading/LoadingScreenController.h"
#include "client/gameflow/machine/GameStateController.h"
#include "client/meta/progression/TrackController.h"
#include "client/persistence/records/LocalAccountSettings.h"

namespace Tallow {

INJECT_FIELDS(GameLandingState, TallowGameState, _navigationService, _gameEventManager, _gameLandingModel,
              _nvsApi, _localAccountSettingsDbo, _localAccountSettingsPersister, _loadingScreenController,
              _trackController, _gameStateController)

void GameLandingState::OnEnterMainState() {
    _gameLandingModel->ReplayedBattle.reset();
    _music.Start();
    Subscribe<&GameLandingState::OnPlayTrack>(_gameEventManager, GameEvents::Game::PlayTrack, this);
    _nvsApi->Refresh({ActiveHandle(), [this] { OnOverridesRefreshed(); }});
}

void GameLandingState::OnExitMainState() { _music.Stop(); }

void GameLandingState::OnPlayTrack() {
    // A second tap must not use up the boosts again.
    if (!_gameStateController->IsInTransition()) _trackController->EnterCurrentLevel();
}

void GameLandingState::OnOverridesRefreshed() {
    if (_localAccountSettingsDbo->HasAcceptedCurrentVersion()) return GoToLanding();
    _navigation.Navigate(*_navigationService, "show_user_agreement",
                         {ActiveHandle(), [this] { _loadingScreenController->HideLoadingScreen(); }});
}

void GameLandingState::AcceptUserAgreement() {
    if (!IsActive()) return;
    _localAccountSettingsDbo->AcceptUserAgreement();
    _localAccountSettingsPersister->WriteAllCacheData();
    _loadingScreenController->ShowLoadingScreen();
    GoToLanding();
}

void GameLandingState::GoToLanding() {
    _navigation.Navigate(*_navigationService, "enter_game_landing", {ActiveHandle(), [this] { OpenView(); }});
}

void GameLandingState::OpenView() {
    // If the player has completed the track, there is no next level to preview. Then stay on the home screen.
    if (_gameLandingModel->CurrentView == GameLandingViewType::LevelPreview &&
        !_trackController->IsTrackComplete()) {
        _navigation.Navigate(*_navigationService, "open_level_preview",
                             {ActiveHandle(), [this] { NotifyEnterCompleted(); }});
        return;
    }
    NotifyEnterCompleted();
    _gameEventManager->Broadcast(GameEvents::InterstitialPlacement::GameHubEntry);
}

}  // namespace Tallow
