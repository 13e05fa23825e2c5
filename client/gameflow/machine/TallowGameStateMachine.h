#pragma once

#include <set>

#include "client/gameflow/machine/TallowGameState.h"

namespace Tallow {

// The root of the game's states: its children are the boot and the game states. GameStateController runs it.
class TallowGameStateMachine final : public AbstractState {
  public:
    Larkhill::Event<TallowGameStateId> StateEntered, StateEnterCompleted, StateExited;

    std::string_view Name() const override { return "StateMachine"; }

    // Adds a game state. The transition with the id child.StateId() enters it from any other state. If it is
    // active already, the transition leaves it and enters it again.
    void AddTallowGameState(TallowGameState& child);
    // Makes the three events above report a menu of the older hub, too. The menu does not become a child.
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
