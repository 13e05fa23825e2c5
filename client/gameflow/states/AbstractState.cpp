#include "client/gameflow/states/AbstractState.h"

#include <fmt/format.h>

#include <algorithm>
#include <stdexcept>

#include "engine/core/TypeName.h"

namespace Tallow {
namespace {

constexpr StateEventId kNoId = 0;  // stands for a transition on completion, which has no id

}  // namespace

void StateEventArgs::CheckEventArgs(StateEventId id, const std::type_info& expected) const {
    if (*_type != expected)
        throw std::logic_error(
            fmt::format("Could not invoke event \"{}\" with argument of type {}. Expected {}", id.value,
                        Engine::TypeName(*_type), Engine::TypeName(expected)));
}

std::string_view AbstractState::ActiveLeafName() const {
    const AbstractState* leaf = this;
    while (leaf->_activeChild)
        leaf = leaf->_activeChild;
    return leaf->Name().empty() ? Name() : leaf->Name();
}

// ---- Building the tree

void AbstractState::Adopt(AbstractState& child) {
    if (std::ranges::count(_children, child.Name(), &AbstractState::Name))
        throw std::logic_error(
            fmt::format("State with name \"{}\" already exists in list of children.", child.Name()));
    _children.push_back(&child);
    std::erase_if(child._parents, [](Larkhill::ObjectHandle parent) { return !parent.Get(); });
    child._parents.push_back(Handle());
}

void AbstractState::AddTransition(const Transition& transition) {
    if (FindTarget(transition.from, transition.id, transition.previous))
        throw std::logic_error(
            fmt::format("State \"{}\" has transition {} twice", Name(), transition.id.value));
    _transitions.push_back(transition);
}

void AbstractState::RegisterTransitionFromSelfToChild(StateEventId id, AbstractState& state) {
    AddTransition({From::Self, id, nullptr, &state});
}

void AbstractState::RegisterTransitionFromAnyChildToChild(StateEventId id, AbstractState& newState) {
    AddTransition({From::AnyChild, id, nullptr, &newState});
}

void AbstractState::RegisterTransitionFromChildToChild(StateEventId id, AbstractState& previousState,
                                                       AbstractState& newState) {
    AddTransition({From::Child, id, &previousState, &newState});
}

void AbstractState::RegisterTransitionFromChildOnCompleteToChild(AbstractState& previousState,
                                                                 AbstractState& newState) {
    std::erase_if(_transitions, [&](const Transition& transition) {
        return transition.from == From::CompletedChild && transition.previous == &previousState;
    });
    AddTransition({From::CompletedChild, kNoId, &previousState, &newState});
}

void AbstractState::AddHandler(StateEventId id, std::function<void(StateEventArgs)> handle) {
    if (std::ranges::count(_events, id, &EventHandler::id))
        throw std::logic_error(fmt::format("State \"{}\" has event {} twice", Name(), id.value));
    _events.push_back(std::make_unique<EventHandler>(EventHandler{id, std::move(handle)}));
}

void AbstractState::RegisterEvent(StateEventId id, std::function<void()> handler) {
    AddHandler(id, [handler = std::move(handler)](StateEventArgs) { handler(); });
}

void AbstractState::SetCondition(std::function<bool()> predicate, std::function<void()> action) {
    _conditions.push_back(std::make_unique<Condition>(Condition{std::move(predicate), std::move(action)}));
}

// ---- Running it

void AbstractState::Enter() {
    _isActive = true;
    OnEnter();
    // Enters no child if OnEnter has already led to this state's exit.
    if (_isActive) HandleTransition(ReservedEventIds::OnEnter);
}

void AbstractState::Exit() {
    PopState();
    _activeHandle.End();
    OnExit();
    _isActive = false;
}

void AbstractState::Update(float deltaTime) {
    if (_activeChild) _activeChild->Update(deltaTime);
    OnUpdate(deltaTime);
    for (size_t i = 0; i < _conditions.size(); ++i)
        if (Condition& condition = *_conditions[i]; condition.predicate()) condition.action();
}

void AbstractState::PushState(AbstractState& target) {
    if (!std::ranges::count(_children, &target))
        throw std::logic_error(fmt::format(
            "Tried to change to state \"{}\", but it is not in the list of children.", target.Name()));
    _activeChild = &target;
    target.Enter();
}

void AbstractState::PopState() {
    if (!_activeChild) return;
    _activeChild->Exit();
    _activeChild = nullptr;
}

void AbstractState::ChangeState(AbstractState& target) {
    if (!_activeChild) throw std::logic_error("PopState called on state with no active children to pop.");
    PopState();
    PushState(target);
}

void AbstractState::NotifySelfComplete() {
    for (size_t i = 0; i < _parents.size(); ++i) {
        auto* parent = static_cast<AbstractState*>(_parents[i].Get());
        if (!parent) continue;
        if (AbstractState* next = parent->FindTarget(From::CompletedChild, kNoId, this))
            parent->ChangeState(*next);
    }
    OnCompletedEvent();
}

// ---- Transitions

AbstractState* AbstractState::FindTarget(From from, StateEventId id, const AbstractState* previous) const {
    for (const Transition& transition : _transitions)
        if (transition.from == from && transition.id == id && transition.previous == previous)
            return transition.target;
    return nullptr;
}

AbstractState* AbstractState::TargetOf(StateEventId id) const {
    if (!_activeChild) return FindTarget(From::Self, id);
    if (AbstractState* target = FindTarget(From::Child, id, _activeChild)) return target;
    AbstractState* target = FindTarget(From::AnyChild, id);
    return target == _activeChild ? nullptr : target;
}

bool AbstractState::HandleTransition(StateEventId id) {
    AbstractState* target = TargetOf(id);
    if (!target) return false;
    PopState();
    PushState(*target);
    return true;
}

bool AbstractState::TriggerTransition(StateEventId id) {
    return (_activeChild && _activeChild->TriggerTransition(id)) || HandleTransition(id);
}

bool AbstractState::CanCurrentlyHandleTransition(StateEventId id) const {
    return (_activeChild && _activeChild->CanCurrentlyHandleTransition(id)) || TargetOf(id);
}

bool AbstractState::CanCurrentlyHandleTransitionNonReentrant(StateEventId id) const {
    if (_activeChild && _activeChild->CanCurrentlyHandleTransition(id)) return true;
    AbstractState* target = TargetOf(id);
    return target && target != _activeChild;
}

bool AbstractState::ContainsTransitionFromSelfToChild(StateEventId id) const {
    return FindTarget(From::Self, id) != nullptr;
}

// ---- Events

void AbstractState::TriggerEvent(StateEventId id, StateEventArgs args) {
    TriggerEventOnChildren(id, args);
    auto handler = std::ranges::find(_events, id, &EventHandler::id);
    if (handler != _events.end()) (*handler)->handle(args);
}

void AbstractState::TriggerEventOnChildren(StateEventId id, StateEventArgs args) {
    if (_activeChild) _activeChild->TriggerEvent(id, args);
}

bool AbstractState::CanHandleEvent(StateEventId id) const {
    return (_activeChild && _activeChild->CanHandleEvent(id)) ||
           std::ranges::count(_events, id, &EventHandler::id);
}

}  // namespace Tallow
