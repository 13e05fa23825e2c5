#include "client/telemetry/checkpoints/CheckpointTelemetry.h"

#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/foundation/time/TimeProviders.h"
#include "client/meta/progression/checkpoints/CheckpointStateDataSource.h"
#include "client/telemetry/beacon/BeaconEvents.h"

namespace Tallow {

INJECT_FIELDS(CheckpointTelemetryProvider, Larkhill::Object, _gameEvents, _serverClock)

void CheckpointTelemetryProvider::Initialize(Larkhill::Callback<> onInitialized) {
    using Self = CheckpointTelemetryProvider;
    Subscribe<&Self::CheckpointStarted>(_gameEvents, GameEvents::Application::CheckpointStarted, this);
    Subscribe<&Self::CheckpointCompleted>(_gameEvents, GameEvents::Application::CheckpointCompleted, this);
    onInitialized();
}

void CheckpointTelemetryProvider::CheckpointStarted(const ICheckpointInfo&) {
    _checkpointEnterTime = _serverClock->Now();
}
void CheckpointTelemetryProvider::CheckpointCompleted(const ICheckpointInfo&) {
    _checkpointExitTime = _serverClock->Now();
}

INJECT_FIELDS(CheckpointTelemetryDispatcher, BaseTelemetryDispatcher, _provider, _gameEvents)

void CheckpointTelemetryDispatcher::Initialize(Larkhill::Callback<> onInitialized) {
    using Self = CheckpointTelemetryDispatcher;
    Subscribe<&Self::CheckpointStarted>(_gameEvents, GameEvents::Application::CheckpointStarted, this);
    Subscribe<&Self::CheckpointCompleted>(_gameEvents, GameEvents::Application::CheckpointCompleted, this);
    onInitialized();
}

void CheckpointTelemetryDispatcher::CheckpointCompleted(const ICheckpointInfo& checkpoint) {
    DispatchPathPin(checkpoint, "completed", ToDuration(_provider->TotalTimeToComplete().TotalSeconds()));
}

void CheckpointTelemetryDispatcher::DispatchPathPin(const ICheckpointInfo& checkpoint, const char* status,
                                                    uint32_t duration) {
    BeaconPathEvent event("TallowCheckpointFunnel", "funnel", "checkpoint", "track",
                          MakeCheckpointStepAlias(checkpoint.CheckpointId), duration, 0);
    event.SetPreviousStep(MakeCheckpointStepAlias(0));
    event.SetObjectId(MakeCheckpointStepAlias(checkpoint.CheckpointTrackId));
    // The event must have a visit id, but the game has no such ids. So pass an empty id, which adds a line to
    // the event's ErrorText.
    event.SetVisitId("");
    event.SetStatus(status);
    LogEvent(std::move(event));
}

}  // namespace Tallow
