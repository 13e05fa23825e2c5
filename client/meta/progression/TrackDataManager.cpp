#include "client/meta/progression/TrackDataManager.h"

#include "client/config/gamedata/GameDataModelProvider.h"
#include "combat/schemas/shared/CompositeGameplayDatabase.proto.h"
#include "combat/schemas/shared/Track.proto.h"

namespace Tallow {

INJECT_FIELDS(TrackDataManager, Larkhill::Object, _gameData)

bool TrackDataManager::SkipLevelOnLossPromptEnabled() const {
    return _promptOverride.value_or(
        _gameData->GameplayDatabase().TrackDatabase().SkipLevelOnLossPromptEnabled());
}

void TrackDataManager::SetActiveTrack(std::optional<ActiveTrackState> state) {
    _activeTrack = state;
    ActiveTrackId = state ? state->TrackId : 0;
    if (_activeTrack) _activeTrack->TryLoadTrackState();
}

}  // namespace Tallow
