#include "client/gameflow/machine/TallowGameStateMachine.h"

namespace Tallow {

void TallowGameStateMachine::AddTallowGameState(TallowGameState& child) {
    AddChild(child);
    RegisterTransitionFromSelfToChild(child.StateId(), child);
    RegisterTransitionFromAnyChildToChild(child.StateId(), child);
    RegisterTransitionFromChildToChild(child.StateId(), child, child);
    Watch(child);
}

void TallowGameStateMachine::Watch(TallowGameStateBase& state) {
    Subscribe<&TallowGameStateMachine::OnStateEntered>(state.Entered, this);
    Subscribe<&TallowGameStateMachine::OnStateEnterCompleted>(state.EnterCompleted, this);
    Subscribe<&TallowGameStateMachine::OnStateExited>(state.Exited, this);
}

void TallowGameStateMachine::OnStateEnterCompleted(TallowGameStateId id) {
    _activeLeafStateId = id;
    _activeStateIds.insert(id);
    StateEnterCompleted(id);
}

void TallowGameStateMachine::OnStateExited(TallowGameStateId id) {
    _activeStateIds.erase(id);
    StateExited(id);
}

}  // namespace Tallow
