#include "client/ui/stately/NavigationManager.h"

#include <algorithm>

namespace Tallow {

StatelyManager& NavigationManager::AddNavspace(std::string navspaceId, StatelyStateMachine& layerStateMachine,
                                               int32_t eventPriority, bool allowsBacktracking) {
    auto navspace = std::make_unique<Navspace>();
    navspace->ID = std::move(navspaceId);
    navspace->EventPriority = eventPriority;
    StatelyManager& manager = navspace->Manager;
    manager.Initialize(layerStateMachine, allowsBacktracking);
    Subscribe<&NavigationManager::OnNavigationComplete>(manager.Navigator().NavigationComplete, this);
    _navspaces.insert(std::ranges::upper_bound(_navspaces, eventPriority, {}, &Navspace::EventPriority),
                      std::move(navspace));
    return manager;
}

bool NavigationManager::CanProcessTransition(std::string_view transitionName) const {
    return std::ranges::any_of(
        _navspaces, [&](auto& space) { return space->Manager.CanProcessTransition(transitionName); });
}

bool NavigationManager::HandleNavigationRequest(std::string_view transitionName) {
    if (!CanProcessTransition(transitionName)) return true;
    std::string request(transitionName);
    _isInTransition = true;
    NavTransitionBegin.RaiseForEach(request);
    _requestQueue.push_back(std::move(request));
    _isInTransition = true;  // set again: a listener may have made its own request, whose end resets it
    ProcessQueue();
    return true;
}

void NavigationManager::ProcessQueue() {
    auto isMoving = [](auto& space) { return space->Manager.Navigator().IsTransitioning(); };
    if (_requestQueue.empty() || std::ranges::any_of(_navspaces, isMoving)) return;
    const std::string request = std::move(_requestQueue.front());
    _requestQueue.pop_front();
    // The states may have changed since the request was accepted. If no navigation space can handle it any
    // more, it is dropped. CompleteTransition then reports the end of the previous navigation, which was not
    // reported while this request was waiting.
    if (!CanProcessTransition(request)) return CompleteTransition();
    for (size_t i = 0; i < _navspaces.size(); ++i)
        if (_navspaces[i]->Manager.CanProcessTransition(request))
            _navspaces[i]->Manager.QueueTransition(request);
}

void NavigationManager::OnNavigationComplete(StatelyState& state) {
    _lastEntered = state.Name();
    CompleteTransition();
}

void NavigationManager::CompleteTransition() {
    if (!_requestQueue.empty()) return;
    _isInTransition = false;
    NavTransitionComplete.RaiseForEach(std::string(_lastEntered));
}

void NavigationManager::Update(float deltaTime) {
    ProcessQueue();
    for (size_t i = 0; i < _navspaces.size(); ++i) {
        Navspace& space = *_navspaces[i];
        space.Manager.StateUpdate(deltaTime);
        StatelyState* active = space.GetCurrentState();
        StatelyState* previous = std::exchange(space.LastActiveState, active);
        if (previous != active) NavspaceStateChanged.RaiseForEach(space.ID, previous, active);
    }
}

bool NavigationManager::DispatchStateEvent(int32_t eventId, ActionParams eventParameters) {
    for (size_t i = _navspaces.size(); i-- > 0;) {
        StatelyState* active = _navspaces[i]->GetCurrentState();
        if (active && active->HandleStateEvent(eventId, eventParameters)) return true;
    }
    return false;
}

Navspace* NavigationManager::GetNavspace(std::string_view navspaceId) const {
    for (size_t i = _navspaces.size(); i-- > 0;)
        if (_navspaces[i]->ID == navspaceId) return _navspaces[i].get();
    return nullptr;
}

StatelyState* NavigationManager::GetCurrentState(std::string_view navspaceId) const {
    auto found = std::ranges::find(_navspaces, navspaceId, &Navspace::ID);
    return found == _navspaces.end() ? nullptr : (*found)->GetCurrentState();
}

std::string NavigationManager::GetStatelyInfo() const {
    std::string text;
    for (const auto& space : _navspaces)
        text += (space->GetCurrentState() ? space->GetCurrentState()->Path() : "") + '\n';
    return text;
}

}  // namespace Tallow
