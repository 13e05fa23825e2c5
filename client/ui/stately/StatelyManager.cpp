#include "client/ui/stately/StatelyManager.h"

#include <fmt/format.h>

#include "engine/core/Log.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

AUTHORED(StateMachineRunner);

void StatelyManager::Initialize(StatelyStateMachine& root, bool isBacktrackingEnabled) {
    root.Initialize(*this, nullptr);
    _navigator.Initialize(root);
    _canBacktrack = isBacktrackingEnabled;
}

StatelyState* StatelyManager::Active() const {
    return _navigator.Root() ? _navigator.Root()->Active() : nullptr;
}

std::vector<StatelyState*> StatelyManager::PreviousStateArray() const {
    return {_previousStateStack.rbegin(), _previousStateStack.rend()};
}

void StatelyManager::QueueTransition(std::string_view transitionName) {
    _gotoPreviousState = false;
    if (StatelyState* destination = _navigator.GetTransitionDestination(transitionName)) {
        StorePreviousState(*destination);
        _navigator.NavigateTo(*destination);
    } else {
        Engine::Log::Error(fmt::format("Failed to find state for transition: {} [{}]", transitionName,
                                       Active() ? Active()->Path() : ""));
    }
    StateUpdate(0);
}

void StatelyManager::StorePreviousState(const StatelyState& destination) {
    if (!_canBacktrack) return;
    if (&destination == _navigator.Root()->DefaultState)
        _previousStateStack.clear();
    else
        _previousStateStack.emplace_back(_navigator.CurrentState());
}

void StatelyManager::StateUpdate(float deltaTime) {
    if (_navigator.Root() && _canBacktrack && std::exchange(_gotoPreviousState, false)) {
        Engine::Ref<StatelyState> destination = _navigator.Root()->DefaultState;
        if (!_previousStateStack.empty()) {
            destination = _previousStateStack.back();
            _previousStateStack.pop_back();
        }
        if (destination) _navigator.NavigateTo(*destination);
    }
    _navigator.Advance();
    if (StatelyStateMachine* root = _navigator.Root()) root->StateUpdate(deltaTime);
}

void StateMachineRunner::OnStart() {
    Manager.Initialize(*RootState, false);
    Manager.Properties.Apply(Properties);
}

}  // namespace Tallow
