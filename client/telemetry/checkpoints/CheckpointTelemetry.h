#pragma once

#include "client/foundation/steps/IInitializable.h"
#include "client/telemetry/beacon/BaseTelemetryDispatcher.h"

namespace Tallow {

class GameEventManager;
class ICheckpointInfo;
class IServerClock;

// Records when the player reaches and completes a checkpoint. Initialize it before the
// CheckpointTelemetryDispatcher, which needs these times.
class CheckpointTelemetryProvider final : public Larkhill::Object, public IInitializable {
    INJECTABLE();

  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;
    TimeSpan TotalTimeToComplete() const { return _checkpointExitTime - _checkpointEnterTime; }

  private:
    void CheckpointStarted(const ICheckpointInfo&);
    void CheckpointCompleted(const ICheckpointInfo&);

    GameEventManager* _gameEvents = nullptr;
    const IServerClock* _serverClock = nullptr;
    DateTime _checkpointEnterTime, _checkpointExitTime;
};

class CheckpointTelemetryDispatcher final : public BaseTelemetryDispatcher, public IInitializable {
    INJECTABLE();

  public:
    // Returns a placeholder, because the server sends no names for checkpoints and tracks.
    static std::string MakeCheckpointStepAlias(int32_t id) { return "Unknown " + std::to_string(id); }

    void Initialize(Larkhill::Callback<> onInitialized) override;

  private:
    void CheckpointStarted(const ICheckpointInfo& checkpoint) { DispatchPathPin(checkpoint, "started", 0); }
    void CheckpointCompleted(const ICheckpointInfo& checkpoint);
    void DispatchPathPin(const ICheckpointInfo& checkpoint, const char* status, uint32_t duration);

    const CheckpointTelemetryProvider* _provider = nullptr;
    GameEventManager* _gameEvents = nullptr;
};

}  // namespace Tallow
