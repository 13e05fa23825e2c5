#pragma once

#include <map>
#include <optional>
#include <vector>

#include "client/foundation/propagation/BaseSimpleDataPropagator.h"
#include "shared/dto/gamestate/checkpoint/CheckpointGameState.proto.h"

namespace Tallow {

// A checkpoint, which the server records when the player has reached it. Each checkpoint belongs to a track
// of checkpoints.
class ICheckpointInfo {
  public:
    int32_t CheckpointId = 0;
    int32_t CheckpointTrackId = 0;
};

// Keeps the checkpoints that the player has reached, as the server last reported them. The event DataUpdated
// is raised only after Initialize. The functions also work without Initialize, but Override then logs an
// error.
class CheckpointStateDataSource final : public BaseSimpleGameDataSource<CheckpointsGameState> {
  public:
    static constexpr int32_t MainCheckpointTrackId = 443034703;

    void Override(const CheckpointsGameState& state);

    bool HasLoadedCheckpointData() const { return _hasLoadedCheckpointData; }
    // True if the server wants no deeplinks yet, because the player is still being taught.
    bool PreventDeepLinks() const { return _preventDeepLinks; }
    std::optional<ICheckpointInfo> MainTrackCheckpoint() const;
    bool IsCheckpointActive(int32_t checkpointId) const;  // true if the server's last state contains it

    // The first function returns the checkpoint that the player has reached on a track, and the second one
    // the track of a checkpoint. Both functions also know the tracks and checkpoints that only earlier
    // responses of the server contained. If they find nothing, they log an error and return -1.
    int32_t GetCurrentCheckpoint(int32_t trackId) const;
    int32_t GetTrackForCheckpoint(int32_t checkpointId) const;

  private:
    std::vector<int32_t> _activeCheckpointIds;
    std::map<int32_t, int32_t> _progressByTrackId, _checkpointIdToTrackIdMap;
    bool _preventDeepLinks = false;
    bool _hasLoadedCheckpointData = false;
};

}  // namespace Tallow
