#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/foundation/log/TallowLog.h"
#include "client/gameflow/machine/GameStateController.h"
#include "client/meta/progression/screens/AuthoredNames.h"
#include "client/meta/progression/survey/SurveyController.h"
#include "client/meta/progression/TrackController.h"
#include "client/namedvalues/INamedValueService.h"
#include "client/ui/core/UIDataProvider.h"
#include "client/ui/models/PrimitiveModels.h"
#include "combat/schemas/shared/Track.pb.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

// The buttons of the level's preview: play, and the switch between the default track and the other. It also
// lets the popups come that belong to the preview's entry, so no other screen lists it.
class TempTrackGameLandingDataProvider final : public UIDataProvider {
    INJECTABLE();

    static constexpr int32_t kVolcanoTrackId = 1848283099;

    void Initialize() override;
    void OnDispose() override;
    void StartTrack() { _gameEventManager->Broadcast(GameEvents::Game::PlayTrack); }
    void SwitchTrack();
    void HandleThrottlesChanged(const NamedValueMap<ThrottleStatus>&);
    const TrackDefinition* GetCurrentTrackToSwitchTo() const;

    TrackController* _trackController = nullptr;
    INamedValueService* _namedValues = nullptr;
    const ILocalizationManager* _localization = nullptr;
    GameEventManager* _gameEventManager = nullptr;
    GameStateController* _gameStateController = nullptr;
    SurveyController* _surveyController = nullptr;

    ModelRef<BoolModel> _switchTrackEnabled;
};
AUTHORED(TempTrackGameLandingDataProvider, UIDataProviderBase);
INJECT_FIELDS(TempTrackGameLandingDataProvider, UIDataProvider, _trackController, _namedValues,
              _gameEventManager, _gameStateController, _surveyController, _localization)

void TempTrackGameLandingDataProvider::Initialize() {
    const bool hasTried = _trackController->ActiveTrack().AttemptsAtCurrentLevelThisSession > 0;
    const TrackDefinition* other = GetCurrentTrackToSwitchTo();
    AddModel(StringModel::Create("PlayButtonText", hasTried ? "PLAY AGAIN!" : "PLAY!", true));
    AddModel(
        StringModel::Create("TrackToSwitchToName", other ? ShownName(*_localization, other->Name()) : ""));
    _switchTrackEnabled = AddModel(
        BoolModel::Create("SwitchTrackEnabled", _namedValues->IsEnabled(NamedThrottles::SwitchTrackButton)));

    Subscribe<&TempTrackGameLandingDataProvider::HandleThrottlesChanged>(
        _namedValues->ThrottleStatusesUpdated, this);
    AddActionListener<&TempTrackGameLandingDataProvider::StartTrack>("play", this);
    AddActionListener<&TempTrackGameLandingDataProvider::SwitchTrack>("SwitchTrack", this);

    _gameEventManager->Broadcast(GameEvents::InterstitialPlacement::LevelPreviewEntry);
    _surveyController->ShowSurvey();
}

void TempTrackGameLandingDataProvider::OnDispose() {
    Unsubscribe<&TempTrackGameLandingDataProvider::HandleThrottlesChanged>(
        _namedValues->ThrottleStatusesUpdated, this);
    UIDataProvider::OnDispose();
}

void TempTrackGameLandingDataProvider::SwitchTrack() {
    const TrackDefinition* other = GetCurrentTrackToSwitchTo();
    if (!other) return;
    _trackController->SwitchTrack(other->TrackId());
    _gameStateController->TransitionTo(TallowGameStateId::GameHub);
}

void TempTrackGameLandingDataProvider::HandleThrottlesChanged(const NamedValueMap<ThrottleStatus>&) {
    _switchTrackEnabled->SetValue(_namedValues->IsEnabled(NamedThrottles::SwitchTrackButton));
}

const TrackDefinition* TempTrackGameLandingDataProvider::GetCurrentTrackToSwitchTo() const {
    const TrackDatabase& tracks = _trackController->Tracks();
    const TrackDefinition* defaultTrack = _trackController->GetTrackById(tracks.DefaultTrackId());
    if (!defaultTrack) {
        TallowLog::Error(LogCategory::All, "Default track not found", this);
        if (tracks.Tracks().empty()) return nullptr;
        defaultTrack = &tracks.Tracks()[0];
    }
    if (_trackController->ActiveTrack().TrackId != defaultTrack->TrackId()) return defaultTrack;
    const TrackDefinition* volcano = _trackController->GetTrackById(kVolcanoTrackId);
    return volcano ? volcano : defaultTrack;
}

}  // namespace Tallow
