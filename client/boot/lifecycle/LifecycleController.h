#pragma once

#include <atomic>

#include "client/foundation/events/Event.h"
#include "client/foundation/lifecycle/ILifecycleController.h"
#include "client/foundation/steps/IInitializable.h"

namespace Tallow {

class BootController;
class GameEventManager;
class GameSoundManager;
class IServerClock;
class TallowGameStateMachine;

// Runs the client from the start of a boot to the soft reboot or the exit that ends it. The class Generation
// decides which services are reset, and in which order.
class LifecycleController final : public Larkhill::Object,
                                  public ILifecycleController,
                                  public IInitializable {
    INJECTABLE();

  public:
    Larkhill::Event<> OnReset, OnExit;

    void Initialize(Larkhill::Callback<> onBootComplete) override;  // runs the boot
    void Quit() override;
    void SoftReboot(SoftRebootReason reason, const std::string& context = {}) override;
    // Leaves the current game state, and resets all services. The program must call this before it ends.
    void ResetClient();

    bool ResetInProgress() const { return _resetInProgress; }
    bool IsClientInitializing() const { return _clientInitializing; }
    // Returns the time at which the boot was complete, in seconds of the server's clock. Returns 0 during the
    // boot.
    int64_t GetClientStartupTimestamp() const { return _clientInitializing ? 0 : _clientStartupTimestamp; }
    void SetClientStartupTimestamp(int64_t seconds) { _clientStartupTimestamp = seconds; }

  private:
    void StartSession();
    void Reboot(SoftRebootReason reason, const std::string& context);

    // These are providers, because LifecycleController is created before all other services.
    Larkhill::Provider<BootController> _bootController;
    Larkhill::Provider<GameEventManager> _gameEvents;
    Larkhill::Provider<IServerClock> _serverClock;
    Larkhill::Provider<GameSoundManager> _soundManager;
    Larkhill::Provider<TallowGameStateMachine> _gameStateMachine;

    std::atomic<bool> _resetInProgress = false;
    bool _clientInitializing = true;
    int64_t _clientStartupTimestamp = 0;
};

}  // namespace Tallow
