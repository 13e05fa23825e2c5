#pragma once

#include <set>

#include "client/gameflow/machine/TallowGameState.h"

namespace Tallow {

// The root of the game's states: its children are the boot and the game states. GameStateController runs it.
class TallowGameStateMachine final : public AbstractState {
  public:
    Larkhill::Event<TallowGameStateId> StateEntered, StateEnterCompleted, StateExited;

    std::string_view Name() const override { return "StateMachine"; }

    // Adds a state. A transition with its StateId enters it from every state, even from itself.
    void AddTallowGameState(TallowGameState& child);
    // Also raises the events above for a menu of the older hub, without adding it as a child.
    void RegisterGameHubSubstate(TallowGameStateBase& substate) { Watch(substate); }

    // The state that completed its entry last, even if it has been left since.
    TallowGameStateId ActiveLeafStateId() const { return _activeLeafStateId; }
    // True from the completion of the state's entry until its exit.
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
