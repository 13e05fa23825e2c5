#pragma once

#include "client/foundation/lifecycle/TallowGameStateId.h"
#include "client/gameflow/states/AbstractState.h"

namespace Tallow {

// A state with a TallowGameStateId: a game state, or a menu within the older hub.
class TallowGameStateBase : public AbstractState {
  public:
    Larkhill::Event<TallowGameStateId> Entered;
    Larkhill::Event<TallowGameStateId> EnterCompleted;  // raised by NotifyEnterCompleted, often much later
    Larkhill::Event<TallowGameStateId> Exited;

    virtual TallowGameStateId StateId() const = 0;

  protected:
    void NotifyEntered() { Entered(StateId()); }
    void NotifyEnterCompleted() { EnterCompleted(StateId()); }
    void NotifyExited() { Exited(StateId()); }
};

// A child of the game's state machine. It begins its entry in OnEnterMainState and ends it with
// NotifyEnterCompleted, which hides the loading screen. Pass ActiveHandle() as the owner of each callback, so
// that a late response is ignored once the state has been left:
//     _airLock->RunAirlock({ActiveHandle(), [this] { Load(); }});
class TallowGameState : public TallowGameStateBase {
  protected:
    void OnEnter() final;
    void OnExit() final;

    virtual void OnEnterMainState() {}
    virtual void OnExitMainState() {}
};

// The client enters this state for a soft reboot, so that the previous game state exits as usual.
class SoftRebootState final : public TallowGameState {
  public:
    std::string_view Name() const override { return "SoftRebootState"; }
    TallowGameStateId StateId() const override { return TallowGameStateId::SoftReboot; }
};

}  // namespace Tallow
