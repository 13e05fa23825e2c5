#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/meta/progression/screens/TrackSwitchDataProvider.h"
#include "client/meta/progression/survey/SurveyController.h"
#include "client/meta/progression/TrackController.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

// The buttons of the level's preview. It also lets the popups come that belong to the preview's entry, so no
// other screen lists it.
class TempTrackGameLandingDataProvider final : public TrackSwitchDataProvider {
    INJECTABLE();

    void Initialize() override;
    void StartTrack() { _gameEventManager->Broadcast(GameEvents::Game::PlayTrack); }

    GameEventManager* _gameEventManager = nullptr;
    SurveyController* _surveyController = nullptr;
};
AUTHORED(TempTrackGameLandingDataProvider, UIDataProviderBase);
INJECT_FIELDS(TempTrackGameLandingDataProvider, TrackSwitchDataProvider, _gameEventManager, _surveyController)

void TempTrackGameLandingDataProvider::Initialize() {
    TrackSwitchDataProvider::Initialize();
    const bool hasTried = _trackController->ActiveTrack().AttemptsAtCurrentLevelThisSession > 0;
    AddModel(StringModel::Create("PlayButtonText", hasTried ? "PLAY AGAIN!" : "PLAY!", true));
    AddActionListener<&TempTrackGameLandingDataProvider::StartTrack>("play", this);

    _gameEventManager->Broadcast(GameEvents::InterstitialPlacement::LevelPreviewEntry);
    _surveyController->ShowSurvey();
}

}  // namespace Tallow
