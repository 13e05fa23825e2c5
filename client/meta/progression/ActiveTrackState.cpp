#include "client/meta/progression/ActiveTrackState.h"

#include <algorithm>

#include "engine/platform/Preferences.h"

namespace Tallow {

void ActiveTrackState::TryLoadTrackState() {
    CompletedLevels = std::max(0, Engine::Preferences::GetInt(GetTrackPlayerPrefKey()));
    HighestStartedLevel =
        std::max(0, Engine::Preferences::GetInt(GetHighestStartedLevelPlayerPlayerPrefKey()));
}

void ActiveTrackState::SaveCompletedLevels() const {
    Engine::Preferences::SetInt(GetTrackPlayerPrefKey(), CompletedLevels);
    Engine::Preferences::Save();
}

void ActiveTrackState::SaveHighestStartedLevel() const {
    Engine::Preferences::SetInt(GetHighestStartedLevelPlayerPlayerPrefKey(), HighestStartedLevel);
    Engine::Preferences::Save();
}

void ActiveTrackState::ResetProgress() {
    Engine::Preferences::Delete(GetTrackPlayerPrefKey());
    Engine::Preferences::Delete(GetHighestStartedLevelPlayerPlayerPrefKey());
    Engine::Preferences::Save();
    TryLoadTrackState();
}

}  // namespace Tallow
