#pragma once

#include "client/foundation/propagation/NonPropagatingGameController.h"
#include "client/meta/progression/checkpoints/CheckpointStateDataSource.h"

namespace Tallow {

class GameEventManager;

// Broadcasts "CheckpointCompleted" and "CheckpointStarted" when the main checkpoint changes. The first that
// it learns of is where the player stands already.
class CheckpointController final : public NonPropagatingGameController {
    INJECTABLE();

    void OnInitialize() override;
    void HandleCheckpointUpdated(const CheckpointsGameState&);

    GameEventManager* _gameEvents = nullptr;
    CheckpointStateDataSource* _dataSource = nullptr;
    std::optional<ICheckpointInfo> _lastMainCheckpoint;
};

}  // namespace Tallow
