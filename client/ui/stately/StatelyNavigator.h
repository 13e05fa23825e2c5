#pragma once

#include <deque>
#include <map>

#include "client/foundation/injection/New.h"
#include "client/ui/core/Listeners.h"
#include "client/ui/stately/StatelyState.h"

namespace Tallow {

// A behaviour that shows panels while its state is active. The navigator asks it which panels it needs.
class IDesiredPanels {
  public:
    virtual std::vector<std::string> GetDesiredPanelsToLoad() const = 0;
    virtual std::vector<std::string> GetDesiredPanelsToUnload() const = 0;

    // ShowAhead shows the state's panels over the old screen, before the state is loaded. If the navigation
    // then goes elsewhere, Withdraw removes these panels again.
    virtual void ShowAhead() = 0;
    virtual bool IsInSight() const = 0;
    virtual void Withdraw() = 0;
};

// Lists the panels that the next states of a navigation will show. The list is complete before any state is
// left.
class PanelMasterListProvider {
  public:
    void RequestAllPanelsForSequence(const std::deque<Engine::Ref<StatelyState>>& statesToEnter);
    const std::vector<std::string>& PanelsToLoad() const { return _panelsToLoad; }

  private:
    std::vector<std::string> _panelsToLoad;
};

// Moves one tree to another state:
// 1. Shows the screens of the new states, and waits until the player can see them.
// 2. Leaves the old states one by one, from the innermost outwards. This hides their screens.
// 3. Loads and enters the new states from the outermost inwards, down to a leaf.
//
// If a state is left and entered again, step 1 is skipped, because the state's screen has to close before it can
// open again.
//
// Steps that need no waiting are done before NavigateTo returns. If a hook or a listener requests another
// navigation, the new navigation replaces the old one as soon as the hook or the listener has returned.
class StatelyNavigator {
  public:
    // These events are raised before the state's own hook is called.
    Listeners<StatelyState&> StateStartLoading, StateEntered, StateStartUnloading, StateUnloaded;
    Listeners<StatelyState&> NavigationComplete;

    StatelyStateMachine* Root() const { return _root; }
    // The state that is being left or entered. After a navigation, this is the state that was reached.
    StatelyState* CurrentState() const { return _currentState; }
    bool IsTransitioning() const {
        return _destination || !_statesToLeave.empty() || !_statesToEnter.empty();
    }
    const PanelMasterListProvider& PanelFilterList() const { return _panelFilterList; }

    StatelyState* GetTransitionDestination(std::string_view transitionName) const;
    // If the destination is the current state, this state is left and entered again.
    void NavigateTo(StatelyState& destination);
    void NavigateToPath(std::string_view path);

  private:
    friend class StatelyManager;
    friend class StatelyState;

    void RegisterStatePath(StatelyState& state, const std::string& path) { _paths[path] = state; }
    void Initialize(StatelyStateMachine& root);
    void Advance();
    void Plan(StatelyState& destination);
    void ShowAhead();
    bool HasToWait();
    bool StepLeaving(StatelyState& state);
    bool StepEntering(StatelyState& state);

    Engine::Ref<StatelyStateMachine> _root;
    Engine::Ref<StatelyState> _currentState;
    // The state that was requested last, until Plan has found the way to this state.
    Engine::Ref<StatelyState> _destination;
    std::deque<Engine::Ref<StatelyState>> _statesToEnter, _statesToLeave;
    std::deque<Engine::Ref<StatelyState>> _statesAhead;  // states to enter whose panels are already shown
    std::map<std::string, Engine::Ref<StatelyState>, std::less<>> _paths;
    PanelMasterListProvider _panelFilterList;
    bool _isAdvancing = false, _awaitsNext = false;
};

enum class StatelyHistoryType { StartLoading, Entered, StartUnloading, Unloaded };

// Records which states a navigator has loaded, entered and left, so that faults of the navigation can be
// found.
class StatelyNavigationHistory final : public Larkhill::Object {
  public:
    struct StatelyHistoryEvent {
        Engine::Ref<StatelyState> State;
        StatelyHistoryType Type;
    };

    explicit StatelyNavigationHistory(StatelyNavigator& navigator);

    const std::vector<StatelyHistoryEvent>& ReadonlyEvents() const { return _events; }
    std::string Print() const;  // a line for each event: "store - Entered"
    void Clear() { _events.clear(); }

  private:
    template <StatelyHistoryType type>
    void Record(StatelyState& state) {
        _events.push_back({state, type});
    }

    std::vector<StatelyHistoryEvent> _events;
};

}  // namespace Tallow
