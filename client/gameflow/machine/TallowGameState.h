#pragma once

#include "client/foundation/lifecycle/TallowGameStateId.h"
#include "client/gameflow/states/AbstractState.h"

namespace Tallow {

// A game state, or a state within the older hub: one that has a number.
class TallowGameStateBase : public AbstractState {
  public:
    Larkhill::Event<TallowGameStateId> Entered;
    Larkhill::Event<TallowGameStateId> EnterCompleted;  // when it says so, which may be many frames later
    Larkhill::Event<TallowGameStateId> Exited;

    virtual TallowGameStateId StateId() const = 0;

  protected:
    void NotifyEntered() { Entered(StateId()); }
    void NotifyEnterCompleted() { EnterCompleted(StateId()); }
    void NotifyExited() { Exited(StateId()); }
};

// A child of the game's state machine. It begins its entry in OnEnterMainState and ends it with
// NotifyEnterCompleted, which takes the loading screen away. What it waits for meanwhile belongs to the visit,
// so that a late answer does nothing:  _airLock->RunAirlock({Visit(), [this] { Load(); }});
class TallowGameState : public TallowGameStateBase {
  protected:
    void OnEnter() final;
    void OnExit() final;

    virtual void OnEnterMainState() {}
    virtual void OnExitMainState() {}
};

// Where the game is while it is reset, so that the state before it has been left in good order.
class SoftRebootState final : public TallowGameState {
  public:
    std::string_view Name() const override { return "SoftRebootState"; }
    TallowGameStateId StateId() const override { return TallowGameStateId::SoftReboot; }
};

}  // namespace Tallow
