#include "client/meta/progression/checkpoints/CheckpointStateDataSource.h"

#include <fmt/format.h>

#include <algorithm>

namespace Tallow {

void CheckpointStateDataSource::Override(const CheckpointsGameState& state) {
    _preventDeepLinks = state.PreventDeepLinks();
    _activeCheckpointIds.clear();
    for (const CheckpointGameStateV2& checkpoint : state.Checkpoints()) {
        _progressByTrackId[checkpoint.CheckpointTrackId()] = checkpoint.CheckpointId();
        _checkpointIdToTrackIdMap[checkpoint.CheckpointId()] = checkpoint.CheckpointTrackId();
        _activeCheckpointIds.push_back(checkpoint.CheckpointId());
    }
    SetUpdatedItem(state);
    _hasLoadedCheckpointData = true;
}

std::optional<ICheckpointInfo> CheckpointStateDataSource::MainTrackCheckpoint() const {
    const auto main = _progressByTrackId.find(MainCheckpointTrackId);
    if (main == _progressByTrackId.end()) return std::nullopt;
    return ICheckpointInfo{main->second, MainCheckpointTrackId};
}

bool CheckpointStateDataSource::IsCheckpointActive(int32_t checkpointId) const {
    return std::ranges::count(_activeCheckpointIds, checkpointId) > 0;
}

int32_t CheckpointStateDataSource::GetCurrentCheckpoint(int32_t trackId) const {
    if (_progressByTrackId.contains(trackId)) return _progressByTrackId.at(trackId);
    TallowLog::Error(LogCategory::Gameplay, fmt::format("No progress for track {}", trackId));
    return -1;
}

int32_t CheckpointStateDataSource::GetTrackForCheckpoint(int32_t checkpointId) const {
    if (_checkpointIdToTrackIdMap.contains(checkpointId)) return _checkpointIdToTrackIdMap.at(checkpointId);
    TallowLog::Error(LogCategory::Gameplay, fmt::format("No track found for checkpoint {}", checkpointId));
    return -1;
}

}  // namespace Tallow
