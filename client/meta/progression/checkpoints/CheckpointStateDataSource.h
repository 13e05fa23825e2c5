#pragma once

#include <map>
#include <optional>
#include <vector>

#include "client/foundation/propagation/BaseSimpleDataPropagator.h"
#include "shared/dto/gamestate/checkpoint/CheckpointGameState.proto.h"

namespace Tallow {

// A milestone that the server keeps for the player, on one of its tracks.
class ICheckpointInfo {
  public:
    int32_t CheckpointId = 0;
    int32_t CheckpointTrackId = 0;
};

// Where the server last said that the player stands. Its answers hold at once, also if it is never started;
// only DataUpdated needs the start.
class CheckpointStateDataSource final : public BaseSimpleGameDataSource<CheckpointsGameState> {
  public:
    static constexpr int32_t MainCheckpointTrackId = 443034703;

    void Override(const CheckpointsGameState& state);

    bool HasLoadedCheckpointData() const { return _hasLoadedCheckpointData; }
    bool PreventDeepLinks() const { return _preventDeepLinks; }  // the player is still being taught
    std::optional<ICheckpointInfo> MainTrackCheckpoint() const;
    bool IsCheckpointActive(int32_t checkpointId) const;  // in the latest state

    // From any state so far. Otherwise -1, and an error in the log.
    int32_t GetCurrentCheckpoint(int32_t trackId) const;
    int32_t GetTrackForCheckpoint(int32_t checkpointId) const;

  private:
    std::vector<int32_t> _activeCheckpointIds;
    std::map<int32_t, int32_t> _progressByTrackId, _checkpointIdToTrackIdMap;
    bool _preventDeepLinks = false;
    bool _hasLoadedCheckpointData = false;
};

}  // namespace Tallow
