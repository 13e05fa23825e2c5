#pragma once

#include <optional>

#include "client/foundation/injection/Object.h"
#include "client/meta/progression/ActiveTrackState.h"

namespace Tallow {

class GameDataModelProvider;

// Keeps the active track, and the level that was completed last since the game was started.
class TrackDataManager final : public Larkhill::Object {
    INJECTABLE();

  public:
    // The id of the active track, or 0. It outlives a soft reboot, so that a change of the language doesn't
    // change the track.
    static inline int32_t ActiveTrackId = 0;

    bool SkipLevelOnLossPromptEnabled() const;
    void OverrideSkipLevelOnLossPromptEnabled(bool show) { _promptOverride = show; }

    void SetActiveTrack(std::optional<ActiveTrackState> state);  // also loads the track's stored progress
    ActiveTrackState* GetActiveTrack() { return _activeTrack ? &*_activeTrack : nullptr; }
    void SetLastCompletedTrackLevel(TrackLevel level) { _lastCompleted = level; }
    std::optional<TrackLevel> GetLastCompletedTrackLevel() const { return _lastCompleted; }

  private:
    const GameDataModelProvider* _gameData = nullptr;

    std::optional<ActiveTrackState> _activeTrack;
    std::optional<TrackLevel> _lastCompleted;
    std::optional<bool> _promptOverride;
};

}  // namespace Tallow
