#pragma once

#include <set>

#include "client/gameflow/machine/TallowGameState.h"

namespace Tallow {

// The top of the game: its children are the boot and the game states. The GameStateController runs it.
class TallowGameStateMachine final : public AbstractState {
  public:
    Larkhill::Event<TallowGameStateId> StateEntered, StateEnterCompleted, StateExited;

    std::string_view Name() const override { return "StateMachine"; }

    // Its number leads to it from every child, also from itself.
    void AddTallowGameState(TallowGameState& child);
    void RegisterGameHubSubstate(TallowGameStateBase& substate) { Watch(substate); }  // the hub is its parent

    // The last one that completed its entry, also when it has been left since.
    TallowGameStateId ActiveLeafStateId() const { return _activeLeafStateId; }
    // From the completion of its entry until it is left.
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
