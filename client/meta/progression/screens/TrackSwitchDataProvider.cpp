#include "client/meta/progression/screens/TrackSwitchDataProvider.h"

#include "client/foundation/log/TallowLog.h"
#include "client/gameflow/machine/GameStateController.h"
#include "client/meta/progression/screens/AuthoredNames.h"
#include "client/meta/progression/TrackController.h"
#include "combat/schemas/shared/Track.proto.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

AUTHORED(TrackSwitchDataProvider, UIDataProviderBase);
INJECT_FIELDS(TrackSwitchDataProvider, UIDataProvider, _trackController, _localization, _namedValues,
              _gameStateController)

void TrackSwitchDataProvider::Initialize() {
    const TrackDefinition* other = GetCurrentTrackToSwitchTo();
    _trackId = _trackController->ActiveTrack().TrackId;
    AddModel(
        StringModel::Create("TrackToSwitchToName", other ? ShownName(*_localization, other->Name()) : ""));
    // Once played, the other track stays open, even if an update adds a level to the default track.
    const bool hasPlayedOther = other && TrackController::StateOf(other->TrackId()).HighestStartedLevel > 0;
    AddModel(BoolModel::Create("IsOtherTrackOpen", hasPlayedOther || !_trackController->IsOnDefaultTrack() ||
                                                       _trackController->IsTrackComplete()));
    AddModel(BoolModel::Create("IsOtherTrackWon", other && TrackController::IsWon(*other)));
    _switchTrackEnabled = AddModel(
        BoolModel::Create("SwitchTrackEnabled", _namedValues->IsEnabled(NamedThrottles::SwitchTrackButton)));

    Subscribe<&TrackSwitchDataProvider::HandleThrottlesChanged>(_namedValues->ThrottleStatusesUpdated, this);
    AddActionListener<&TrackSwitchDataProvider::SwitchTrack>("SwitchTrack", this);
    AddActionListener<&TrackSwitchDataProvider::ShowAllLevels>("ShowAllLevels", this);
}

void TrackSwitchDataProvider::SwitchTrack() {
    const TrackDefinition* other = GetCurrentTrackToSwitchTo();
    // Do nothing if the track is switched already: the popup for a complete track and the level preview below
    // it may both get this action.
    if (!other || _trackController->ActiveTrack().TrackId != _trackId) return;
    _trackController->SwitchTrack(other->TrackId());
    _gameStateController->TransitionTo(TallowGameStateId::GameHub);
}

void TrackSwitchDataProvider::ShowAllLevels() {
    _gameStateController->TransitionTo(TallowGameStateId::LevelSelectHub);
}

void TrackSwitchDataProvider::HandleThrottlesChanged(const NamedValueMap<ThrottleStatus>&) {
    _switchTrackEnabled->SetValue(_namedValues->IsEnabled(NamedThrottles::SwitchTrackButton));
}

const TrackDefinition* TrackSwitchDataProvider::GetCurrentTrackToSwitchTo() const {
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
