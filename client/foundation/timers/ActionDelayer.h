#pragma once

#include <vector>

#include "client/foundation/steps/IInitializable.h"

namespace Tallow {

class IFrameEventNotifierSystem;

// Runs actions after a delay in game time, which passes more slowly while the game is slowed down, and not at
// all while it is stopped.
class ActionDelayer final : public Larkhill::Object, public IInitializable {
    INJECTABLE();

  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;

    // Actions that are due in the same frame run from the newest to the oldest.
    void DelayAction(Larkhill::Callback<> onFinish, float seconds);

  private:
    struct DelayedAction {
        Larkhill::Callback<> onFinish;
        float timeRemaining;
    };

    void OnUpdate();

    IFrameEventNotifierSystem* _frameEventNotifierSystem = nullptr;
    std::vector<DelayedAction> _delayedActions;
};

}  // namespace Tallow
