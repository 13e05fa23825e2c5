#include "client/meta/progression/checkpoints/CheckpointController.h"

#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"

namespace Tallow {

INJECT_FIELDS(CheckpointController, Larkhill::Object, _gameEvents, _dataSource)

void CheckpointController::OnInitialize() {
    _lastMainCheckpoint = _dataSource->MainTrackCheckpoint();
    Subscribe<&CheckpointController::HandleCheckpointUpdated>(_dataSource->DataUpdated(), this);
}

void CheckpointController::HandleCheckpointUpdated(const CheckpointsGameState&) {
    const auto reached = _dataSource->MainTrackCheckpoint();
    const auto left = std::exchange(_lastMainCheckpoint, reached);
    if (!left || left->CheckpointId == reached->CheckpointId) return;
    _gameEvents->Broadcast(GameEvents::Application::CheckpointCompleted, *left);
    _gameEvents->Broadcast(GameEvents::Application::CheckpointStarted, *reached);
}

}  // namespace Tallow
