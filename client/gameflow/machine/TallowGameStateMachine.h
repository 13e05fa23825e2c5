#pragma once

#include <set>

#include "client/gameflow/machine/TallowGameState.h"

namespace Tallow {

// The root of the game's states: its children are the boot and the game states. GameStateController runs it.
class TallowGameStateMachine final : public AbstractState {
  public:
    Larkhill::Event<TallowGameStateId> StateEntered, StateEnterCompleted, StateExited;

    std::string_view Name() const override { return "StateMachine"; }

    // Adds a game state. From any other state, the transition with the id child.StateId() enters the new
    // state. If the new state is active already, this transition leaves it and enters it again.
    void AddTallowGameState(TallowGameState& child);
    // Makes the three events above also report when a menu of the older hub is entered or left. The menu does
    // not become a child of this state machine.
    void RegisterGameHubSubstate(TallowGameStateBase& substate) { Watch(substate); }

    // Returns the last state that was entered completely. During a transition, the game may have left it
    // already.
    TallowGameStateId ActiveLeafStateId() const { return _activeLeafStateId; }
    // True from the moment at which the state has completed its entry until the state exits.
    bool IsStateActive(TallowGameStateId id) const { return _activeStateIds.contains(id); }

  private:
    void Watch(TallowGameStateBase& state);
    void OnStateEntered(TallowGameStateId id) { StateEntered(id); }
    void OnStateEnterCompleted(TallowGameStateId id);
    void OnStateExited(TallowGameStateId id);

    TallowGameStateId _activeLeafStateId = TallowGameStateId::Unknown;
    std::set<TallowGameStateId> _activeStateIds;
};

}  // namespace Tallow
