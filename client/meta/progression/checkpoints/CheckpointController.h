#pragma once

#include "client/foundation/propagation/NonPropagatingGameController.h"
#include "client/meta/progression/checkpoints/CheckpointStateDataSource.h"

namespace Tallow {

class GameEventManager;

// Broadcasts "CheckpointCompleted" and "CheckpointStarted" when the checkpoint on the main track changes.
// Ignores the first checkpoint that it receives, because the player had already reached that one.
class CheckpointController final : public NonPropagatingGameController {
    INJECTABLE();

    void OnInitialize() override;
    void HandleCheckpointUpdated(const CheckpointsGameState&);

    GameEventManager* _gameEvents = nullptr;
    CheckpointStateDataSource* _dataSource = nullptr;
    std::optional<ICheckpointInfo> _lastMainCheckpoint;
};

}  // namespace Tallow
