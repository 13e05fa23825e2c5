#pragma once

#include <cstdint>
#include <string>

namespace Tallow {

// How far the player is on one track. Everything except AttemptsAtCurrentLevelThisSession is stored in the
// preferences.
struct ActiveTrackState {
    int32_t TrackId = 0;
    int32_t CompletedLevels = 0;      // also the index of the level to play next
    int32_t HighestStartedLevel = 0;  // counted from 1
    int32_t AttemptsAtCurrentLevelThisSession = 0;

    void TryLoadTrackState();
    void SaveCompletedLevels() const;
    void SaveHighestStartedLevel() const;
    bool IsEndNews() const;  // true if the track's last level was won, and the player hasn't been told yet
    void SetIsEndNews(bool isNews) const;
    void ResetProgress();

    std::string GetTrackPlayerPrefKey() const { return "Track_" + std::to_string(TrackId); }
    std::string GetHighestStartedLevelPlayerPlayerPrefKey() const {
        return GetTrackPlayerPrefKey() + "_HighestStarted";
    }
    std::string GetIsEndNewsPlayerPrefKey() const { return GetTrackPlayerPrefKey() + "_EndNews"; }
};

struct TrackLevel {
    int32_t TrackId;
    int32_t Level;  // the index, counted from 0
};

}  // namespace Tallow
