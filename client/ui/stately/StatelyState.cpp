#include "client/ui/stately/StatelyState.h"

#include <algorithm>

#include "client/foundation/injection/New.h"
#include "client/ui/stately/StatelyManager.h"
#include "engine/core/Log.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

AUTHORED(StatelyState);
AUTHORED(StatelyStateMachine);
AUTHORED(StateMachineReference);
AUTHORED(StatelyAutoTransition);

const std::string& StatelyState::Name() const { return Object().Name(); }

void StatelyState::Initialize(StatelyManager& manager, StatelyStateMachine* parent) {
    _manager = &manager;
    _stateMachine = parent;
    const auto* machine = dynamic_cast<StatelyStateMachine*>(this);
    if (parent && machine && machine->IsReferenceInstance)
        _path = parent->Path();
    else
        _path = parent ? parent->Path() + '/' + Name() : Name();
    manager.Navigator().RegisterStatePath(*this, _path);

    _behaviours = Object().GetAll<StatelyBehaviour>();
    for (StatelyBehaviour* behaviour : _behaviours) {
        behaviour->_state = this;
        Larkhill::Inject(*behaviour);
    }
}

// ---- Transitions and events

const StateTransition* StatelyState::GetLocalTransition(std::string_view transitionName) const {
    auto found = std::ranges::find(Transitions, transitionName, &StateTransition::TransitionName);
    return found == Transitions.end() ? nullptr : &*found;
}

StatelyState* StatelyState::GetTransitionDestination(std::string_view transitionName) const {
    if (const StateTransition* local = GetLocalTransition(transitionName)) return local->Target;
    return _stateMachine ? _stateMachine->GetTransitionDestination(transitionName) : nullptr;
}

std::vector<StateTransition> StatelyState::GetInheritedTransitions() const {
    std::vector<StateTransition> inherited;
    for (const StatelyState* above = _stateMachine; above; above = above->_stateMachine)
        inherited.insert(inherited.end(), above->Transitions.begin(), above->Transitions.end());
    return inherited;
}

bool StatelyState::HandleStateEvent(int32_t eventId, ActionParams eventParameters) {
    for (StatelyBehaviour* behaviour : _behaviours)
        if (behaviour->HandleStateEvent(eventId, eventParameters)) return true;
    return _stateMachine && _stateMachine->HandleStateEvent(eventId, eventParameters);
}

bool StatelyState::NeedsReenter() const {
    return IsInjectedPropertyDifferent(_manager->Properties) ||
           std::ranges::any_of(_behaviours, &StatelyBehaviour::NeedsReenter);
}

// ---- The hooks

// Calls a hook of all behaviours. As with the engine's hooks, exceptions are logged, and the navigation goes
// on.
template <class... Arguments>
void StatelyState::Tell(void (StatelyBehaviour::*hook)(Arguments...), Arguments... arguments) {
    for (StatelyBehaviour* behaviour : _behaviours) {
        try {
            (behaviour->*hook)(arguments...);
        } catch (...) {
            Engine::Log::CurrentException(behaviour->TypeName() + " of the state " + _path);
        }
    }
}

void StatelyState::StartLoading() {
    _mode = StatelyStateMode::Loading;
    Inject(_manager->Properties);
    for (StatelyBehaviour* behaviour : _behaviours)
        behaviour->Inject(_manager->Properties);
    Tell(&StatelyBehaviour::OnStateStartLoading);
}

void StatelyState::OnStateEnter() {
    _mode = StatelyStateMode::Active;
    Tell(&StatelyBehaviour::OnStateEnter);
}

void StatelyState::StartUnloading() {
    _mode = StatelyStateMode::Unloading;
    Tell(&StatelyBehaviour::OnStateStartUnloading);
}

void StatelyState::OnStateLeave() {
    _mode = StatelyStateMode::Inactive;
    Tell(&StatelyBehaviour::OnStateLeave);
}

void StatelyState::StateUpdate(float deltaTime) {
    if (_mode == StatelyStateMode::Loading)
        Tell(&StatelyBehaviour::OnStateLoadingUpdate, deltaTime);
    else if (_mode == StatelyStateMode::Active)
        Tell(&StatelyBehaviour::OnStateUpdate, deltaTime);
    else if (_mode == StatelyStateMode::Unloading)
        Tell(&StatelyBehaviour::OnStateUnloadingUpdate, deltaTime);
}

bool StatelyState::IsDoneLoading() const {
    return std::ranges::all_of(_behaviours, &StatelyBehaviour::IsDoneLoading);
}

bool StatelyState::IsDoneUnloading() const {
    return std::ranges::all_of(_behaviours, &StatelyBehaviour::IsDoneUnloading);
}

// ---- Machines

void StatelyStateMachine::Initialize(StatelyManager& manager, StatelyStateMachine* parent) {
    StatelyState::Initialize(manager, parent);
    for (Engine::SceneObject* child : Object().Children()) {
        auto* state = child->Get<StatelyState>();
        if (!state) continue;
        _hasChildren = true;
        state->Initialize(manager, this);
    }
}

StatelyState* StatelyStateMachine::ChooseDefaultState() const {
    for (StatelyBehaviour* behaviour : _behaviours)
        if (const std::string_view chosen = behaviour->ChooseDefault(); !chosen.empty())
            return GetTransitionDestination(chosen);
    return DefaultState;
}

StatelyState* StatelyStateMachine::Active() {
    if (!_hasChildren || Mode() == StatelyStateMode::Loading || Mode() == StatelyStateMode::Unloading)
        return this;
    StatelyStateMachine* machine = _active ? _active->AsMachine() : nullptr;
    return machine ? machine->Active() : _active.Get();
}

void StatelyStateMachine::StateUpdate(float deltaTime) {
    StatelyState::StateUpdate(deltaTime);
    if (Mode() == StatelyStateMode::Active && _active) _active->StateUpdate(deltaTime);
}

void StatelyStateMachine::OnStateLeave() {
    StatelyState::OnStateLeave();
    _active = nullptr;
}

// Creates the copy of `Reference` here and not in OnCreated, because the tree may be built while its objects
// are inactive.
void StateMachineReference::Initialize(StatelyManager& manager, StatelyStateMachine* parent) {
    if (!DefaultState) {
        Engine::Ref<StatelyStateMachine> copy = Engine::Instantiate(*Reference, &Object());
        copy->IsReferenceInstance = true;
        DefaultState = copy;
    }
    StatelyStateMachine::Initialize(manager, parent);
}

// ---- Behaviours

bool StatelyBehaviour::NeedsReenter() const {
    return IsInjectedPropertyDifferent(_state->Manager()->Properties);
}

void StatelyBehaviour::QueueTransition(std::string_view transitionName) {
    _state->Manager()->QueueTransition(transitionName);
}

}  // namespace Tallow
