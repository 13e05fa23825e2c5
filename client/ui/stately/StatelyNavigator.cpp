#include "client/ui/stately/StatelyNavigator.h"

#include <algorithm>

#include "engine/core/Lifecycle.h"
#include "engine/core/Log.h"

namespace Tallow {

// The navigator stops a navigation after this many steps, and logs an error. Only a navigation that would
// never end takes so many, because its default states or automatic transitions form a circle.
constexpr int kMostStepsAtOnce = 1000;

static bool ShowsPanels(const StatelyState* state) {
    const auto* desired = state->GetBehaviour<IDesiredPanels>();
    return desired && !desired->GetDesiredPanelsToLoad().empty();
}

static bool IsInactive(const StatelyState* state) { return state->Mode() == StatelyStateMode::Inactive; }

void PanelMasterListProvider::RequestAllPanelsForSequence(
    const std::deque<Engine::Ref<StatelyState>>& statesToEnter) {
    _panelsToLoad.clear();
    for (const StatelyState* state : statesToEnter) {
        const auto* desired = state->GetBehaviour<IDesiredPanels>();
        if (!desired) continue;
        std::ranges::move(desired->GetDesiredPanelsToLoad(), std::back_inserter(_panelsToLoad));
        for (const std::string& panelId : desired->GetDesiredPanelsToUnload())
            if (auto found = std::ranges::find(_panelsToLoad, panelId); found != _panelsToLoad.end())
                _panelsToLoad.erase(found);
    }
}

void StatelyNavigator::Initialize(StatelyStateMachine& root) {
    _root = root;
    _statesToEnter.emplace_back(root);
    Advance();
}

// Usually looks for the transition in the current state. But the screen of the next state may be visible
// before that state is entered, and may already request transitions. Then looks in the next state.
StatelyState* StatelyNavigator::GetTransitionDestination(std::string_view transitionName) const {
    const bool isNextShown =
        !_statesAhead.empty() && _statesAhead.front() && IsInactive(_statesAhead.front());
    const StatelyState* from = isNextShown ? _statesToEnter.back() : _currentState;
    return from ? from->GetTransitionDestination(transitionName) : nullptr;
}

void StatelyNavigator::NavigateTo(StatelyState& destination) {
    _destination = destination;
    Advance();
}

void StatelyNavigator::NavigateToPath(std::string_view path) {
    auto found = _paths.find(path);
    if (found == _paths.end())
        return Engine::Log::Error("Failed to find state for path: " + std::string(path));
    NavigateTo(*found->second);
}

// Continues the navigation until it has to wait for something.
void StatelyNavigator::Advance() {
    if (_isAdvancing || !IsTransitioning()) return;
    const Engine::Lifecycle::Scope scope;  // keeps the tree's memory, since a hook may destroy the tree
    {
        struct Advancing {
            bool& flag;
            ~Advancing() { flag = false; }
        } advancing{_isAdvancing = true};

        for (int steps = 0; _root && IsTransitioning(); ++steps) {
            if (steps == kMostStepsAtOnce) {
                Engine::Log::Error("The navigation goes in a circle at " + _currentState->Path());
                _destination = nullptr;
                _statesToLeave.clear();
                _statesToEnter.clear();
                break;
            }
            if (_destination)
                Plan(*std::exchange(_destination, nullptr));
            else if (HasToWait())
                return;
            else if (!(_statesToLeave.empty() ? StepEntering(*_statesToEnter.front())
                                              : StepLeaving(*_statesToLeave.front())))
                return;
        }
    }
    _statesAhead.clear();
    if (_currentState) NavigationComplete.RaiseForEach(*_currentState);
}

void StatelyNavigator::Plan(StatelyState& destination) {
    // Finds the outermost state that has to be entered. The states above it stay as they are.
    StatelyState* outermost = &destination;
    for (StatelyState* above = destination.StateMachine(); above; above = above->StateMachine()) {
        const bool isGone =
            above->Mode() == StatelyStateMode::Inactive || above->Mode() == StatelyStateMode::Unloading;
        if (isGone || above->NeedsReenter()) outermost = above;
    }
    StatelyState* boundary = outermost->StateMachine();

    _statesToEnter.clear();
    for (StatelyState* state = &destination; state != boundary; state = state->StateMachine())
        _statesToEnter.emplace_front(state);
    if (boundary && boundary->Mode() == StatelyStateMode::Loading) _statesToEnter.emplace_front(boundary);
    for (StatelyStateMachine* machine = destination.AsMachine();
         machine && std::ssize(_statesToEnter) < kMostStepsAtOnce;) {
        StatelyState* next = machine->ChooseDefaultState();
        if (next) _statesToEnter.emplace_back(next);
        machine = next ? next->AsMachine() : nullptr;
    }
    _panelFilterList.RequestAllPanelsForSequence(_statesToEnter);

    _statesToLeave.clear();
    for (StatelyState* state = _currentState; state && state != boundary; state = state->StateMachine())
        if (state->Mode() != StatelyStateMode::Inactive) _statesToLeave.emplace_back(state);

    const std::vector<StatelyState*> toEnter(_statesToEnter.begin(), _statesToEnter.end());
    for (StatelyState* state : std::exchange(_statesAhead, {}))
        if (state && IsInactive(state) && std::ranges::count(toEnter, state) == 0)
            state->GetBehaviour<IDesiredPanels>()->Withdraw();
    _awaitsNext = false;
    if (std::ranges::any_of(_statesToLeave, ShowsPanels) && !_panelFilterList.PanelsToLoad().empty() &&
        std::ranges::all_of(_statesToEnter, IsInactive))
        ShowAhead();
}

void StatelyNavigator::ShowAhead() {
    _awaitsNext = true;
    for (StatelyState* state : _statesToEnter) {
        if (!state->GetBehaviour<IDesiredPanels>()) continue;
        _statesAhead.emplace_back(state);
        state->GetBehaviour<IDesiredPanels>()->ShowAhead();
    }
}

bool StatelyNavigator::HasToWait() {
    if (_awaitsNext)
        _awaitsNext = std::ranges::any_of(_statesAhead, [](const StatelyState* state) {
            return state && !state->GetBehaviour<IDesiredPanels>()->IsInSight();
        });
    return _awaitsNext;
}

// The first call of StepLeaving or StepEntering starts to unload or load the state. Further calls return
// false until that is done, and then finish the step.

bool StatelyNavigator::StepLeaving(StatelyState& state) {
    _currentState = state;
    if (state.Mode() != StatelyStateMode::Unloading) {
        StateStartUnloading.RaiseForEach(state);
        state.StartUnloading();
        return true;
    }
    if (!state.IsDoneUnloading()) return false;
    StateUnloaded.RaiseForEach(state);
    state.OnStateLeave();
    _statesToLeave.pop_front();
    return true;
}

bool StatelyNavigator::StepEntering(StatelyState& state) {
    if (state.Mode() != StatelyStateMode::Loading) {
        StateStartLoading.RaiseForEach(state);
        _currentState = state;
        if (state.StateMachine()) state.StateMachine()->_active = state;
        state.StartLoading();
        return true;
    }
    if (!state.IsDoneLoading()) return false;
    StateEntered.RaiseForEach(state);
    state.OnStateEnter();
    _statesToEnter.pop_front();

    StatelyStateMachine* machine = state.AsMachine();
    if (!machine || IsTransitioning()) return true;
    if (StatelyState* next = machine->ChooseDefaultState())
        _statesToEnter.emplace_back(next);
    else
        Engine::Log::Error("Failed to navigate to next state. " + state.Path() +
                           " is missing the default state");
    return true;
}

StatelyNavigationHistory::StatelyNavigationHistory(StatelyNavigator& navigator) {
    using enum StatelyHistoryType;
    Subscribe<&StatelyNavigationHistory::Record<StartLoading>>(navigator.StateStartLoading, this);
    Subscribe<&StatelyNavigationHistory::Record<Entered>>(navigator.StateEntered, this);
    Subscribe<&StatelyNavigationHistory::Record<StartUnloading>>(navigator.StateStartUnloading, this);
    Subscribe<&StatelyNavigationHistory::Record<Unloaded>>(navigator.StateUnloaded, this);
}

std::string StatelyNavigationHistory::Print() const {
    constexpr const char* kTypeNames[] = {"StartLoading", "Entered", "StartUnloading", "Unloaded"};
    std::string text;
    for (const StatelyHistoryEvent& event : _events)
        text += (event.State ? event.State->Name() : "") + " - " + kTypeNames[static_cast<int>(event.Type)] +
                '\n';
    return text;
}

}  // namespace Tallow
