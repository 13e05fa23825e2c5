#include "client/meta/progression/ActiveTrackState.h"

#include <algorithm>

#include "client/foundation/preferences/Preferences.h"

namespace Tallow {

void ActiveTrackState::TryLoadTrackState() {
    CompletedLevels = std::max(0, Preferences::GetInt(GetTrackPlayerPrefKey()));
    HighestStartedLevel = std::max(0, Preferences::GetInt(GetHighestStartedLevelPlayerPlayerPrefKey()));
}

void ActiveTrackState::SaveCompletedLevels() const {
    Preferences::SetInt(GetTrackPlayerPrefKey(), CompletedLevels);
    Preferences::Save();
}

void ActiveTrackState::SaveHighestStartedLevel() const {
    Preferences::SetInt(GetHighestStartedLevelPlayerPlayerPrefKey(), HighestStartedLevel);
    Preferences::Save();
}

bool ActiveTrackState::IsEndNews() const { return Preferences::Has(GetIsEndNewsPlayerPrefKey()); }

void ActiveTrackState::SetIsEndNews(bool isNews) const {
    if (isNews)
        Preferences::SetInt(GetIsEndNewsPlayerPrefKey(), 1);
    else
        Preferences::Delete(GetIsEndNewsPlayerPrefKey());
    Preferences::Save();
}

void ActiveTrackState::ResetProgress() {
    Preferences::Delete(GetTrackPlayerPrefKey());
    Preferences::Delete(GetHighestStartedLevelPlayerPlayerPrefKey());
    Preferences::Delete(GetIsEndNewsPlayerPrefKey());
    Preferences::Save();
    TryLoadTrackState();
}

}  // namespace Tallow
