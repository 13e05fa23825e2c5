#pragma once

#include <optional>

#include "client/foundation/injection/Object.h"
#include "client/meta/progression/ActiveTrackState.h"

namespace Tallow {

class GameDataModelProvider;

// Which track is active in this run of the program, and which level was completed last.
class TrackDataManager final : public Larkhill::Object {
    INJECTABLE();

  public:
    bool SkipLevelOnLossPromptEnabled() const;
    void OverrideSkipLevelOnLossPromptEnabled(bool show) { _promptOverride = show; }

    void SetActiveTrack(std::optional<ActiveTrackState> state);  // with its stored progress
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
