#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/meta/progression/screens/TrackSwitchDataProvider.h"
#include "client/meta/progression/survey/SurveyController.h"
#include "client/meta/progression/TrackController.h"
#include "client/ui/stately/INavigationService.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

// Handles the buttons of the level preview. It also starts the popups that appear when the player enters the
// preview, so no other screen may use this provider.
class TempTrackGameLandingDataProvider final : public TrackSwitchDataProvider {
    INJECTABLE(TrackSwitchDataProvider, _gameEventManager, _surveyController, _navigationService);

    void Initialize() override;
    void LeaveByKey();
    void StartTrack() { _gameEventManager->Broadcast(GameEvents::Game::PlayTrack); }

    GameEventManager* _gameEventManager = nullptr;
    SurveyController* _surveyController = nullptr;
    INavigationService* _navigationService = nullptr;
};
AUTHORED(TempTrackGameLandingDataProvider, UIDataProviderBase);

void TempTrackGameLandingDataProvider::Initialize() {
    TrackSwitchDataProvider::Initialize();
    const bool hasTried = _trackController->ActiveTrack().AttemptsAtCurrentLevelThisSession > 0;
    AddModel(StringModel::Create("PlayButtonText", hasTried ? "PLAY AGAIN!" : "PLAY!", true));
    AddActionListener<&TempTrackGameLandingDataProvider::StartTrack>("play", this);
    AddActionListener<&TempTrackGameLandingDataProvider::LeaveByKey>("LeavePreviewByKey", this);

    _gameEventManager->Broadcast(GameEvents::InterstitialPlacement::LevelPreviewEntry);
    _surveyController->ShowSurvey();
}

// Leaves the level preview when a key is pressed, just as its close button does: goes home, and broadcasts
// GameHubEntry. That event starts what waits for the hub: deeplinks, news and gifts.
void TempTrackGameLandingDataProvider::LeaveByKey() {
    _navigationService->HandleNavigationRequest("enter_home");
    _gameEventManager->Broadcast(GameEvents::InterstitialPlacement::GameHubEntry);
}

}  // namespace Tallow
