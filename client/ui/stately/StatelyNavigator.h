#pragma once

#include <deque>
#include <map>

#include "client/foundation/injection/New.h"
#include "client/ui/core/Listeners.h"
#include "client/ui/stately/StatelyState.h"

namespace Tallow {

// A behaviour that shows panels.
class IDesiredPanels {
  public:
    virtual std::vector<std::string> GetDesiredPanelsToLoad() const = 0;
    virtual std::vector<std::string> GetDesiredPanelsToUnload() const = 0;

    // Before the state is loaded: shows them over the screen that still stands, or takes them back if the
    // navigation goes elsewhere.
    virtual void ShowAhead() = 0;
    virtual bool IsInSight() const = 0;
    virtual void Withdraw() = 0;
};

// Knows, before any state is left, which panels the states of a navigation will want.
class PanelMasterListProvider {
  public:
    void RequestAllPanelsForSequence(const std::deque<Engine::Ref<StatelyState>>& statesToEnter);
    const std::vector<std::string>& PanelsToLoad() const { return _panelsToLoad; }

  private:
    std::vector<std::string> _panelsToLoad;
};

// Brings panels into memory before they are shown.
class IPanelsAhead {
  public:
    virtual void Load(const std::vector<std::string>& panelIds) = 0;  // in place of those before
    virtual bool IsLoading() const = 0;
};

// Moves one tree to another state: leaves states one by one from the innermost outwards, then loads and
// enters from the outermost inwards, down to a leaf. What needs no waiting happens within the call. A
// navigation that a hook or a listener asks for takes over as soon as that has returned.
//
// A screen is left when the next one is in sight, and goes while that comes: between them nothing is bare. Only
// where the tree changes to another of its main branches, the next screen waits until the old one has gone.
class StatelyNavigator {
  public:
    // Each before the state's own hook.
    Listeners<StatelyState&> StateStartLoading, StateEntered, StateStartUnloading, StateUnloaded;
    Listeners<StatelyState&> NavigationComplete;

    StatelyStateMachine* Root() const { return _root; }
    StatelyState* CurrentState() const { return _currentState; }  // that it works on, or has come to
    bool IsTransitioning() const {
        return _destination || !_statesToLeave.empty() || !_statesToEnter.empty();
    }
    const PanelMasterListProvider& PanelFilterList() const { return _panelFilterList; }
    // For the main branches: no state with panels is left before those of the next ones are in memory.
    void SetPanelsAhead(Larkhill::Owned<IPanelsAhead> panels) { _panelsAhead = std::move(panels); }

    StatelyState* GetTransitionDestination(std::string_view transitionName) const;
    void NavigateTo(StatelyState& destination);  // the current state is left and entered again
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
    Engine::Ref<StatelyState> _destination;  // of a navigation that is not planned yet
    std::deque<Engine::Ref<StatelyState>> _statesToEnter, _statesToLeave;
    std::deque<Engine::Ref<StatelyState>> _statesAhead;  // those to enter that are shown already
    std::map<std::string, Engine::Ref<StatelyState>, std::less<>> _paths;
    PanelMasterListProvider _panelFilterList;
    Larkhill::Owned<IPanelsAhead> _panelsAhead;
    bool _isAdvancing = false, _awaitsNext = false;
};

enum class StatelyHistoryType { StartLoading, Entered, StartUnloading, Unloaded };

// Writes down what a navigator does, for diagnostics.
class StatelyNavigationHistory final : public Larkhill::Object {
  public:
    struct StatelyHistoryEvent {
        Engine::Ref<StatelyState> State;
        StatelyHistoryType Type;
    };

    explicit StatelyNavigationHistory(StatelyNavigator& navigator);

    const std::vector<StatelyHistoryEvent>& ReadonlyEvents() const { return _events; }
    std::string Print() const;  // a line for each: "store - Entered"
    void Clear() { _events.clear(); }

  private:
    template <StatelyHistoryType type>
    void Record(StatelyState& state) {
        _events.push_back({state, type});
    }

    std::vector<StatelyHistoryEvent> _events;
};

}  // namespace Tallow
