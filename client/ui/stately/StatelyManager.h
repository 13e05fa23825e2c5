#pragma once

#include <memory>

#include "client/ui/stately/StatelyNavigator.h"

namespace Tallow {

// Runs one tree of states: follows named transitions, remembers the previous states, and updates the active
// states in each frame.
class StatelyManager final : public Larkhill::Object {
  public:
    PropertyBlock Properties;

    // Builds the tree and starts loading its root.
    void Initialize(StatelyStateMachine& root, bool isBacktrackingEnabled);

    StatelyNavigator& Navigator() { return _navigator; }
    StatelyState* Active() const;
    // Returns the states to which GoToPreviousState can return, the latest first.
    std::vector<StatelyState*> PreviousStateArray() const;

    bool CanProcessTransition(std::string_view transitionName) const {
        return _navigator.GetTransitionDestination(transitionName);
    }
    // Despite its name, starts the transition at once. Logs an error if the current state knows no transition
    // with this name.
    void QueueTransition(std::string_view transitionName);
    // Lets the next StateUpdate return to the previous state. Works only with isBacktrackingEnabled.
    void GoToPreviousState() { _gotoPreviousState = true; }
    void StateUpdate(float deltaTime);

  private:
    void StorePreviousState(const StatelyState& destination);

    StatelyNavigator _navigator;
    std::vector<Engine::Ref<StatelyState>> _previousStateStack;
    bool _gotoPreviousState = false;
    bool _canBacktrack = false;
};

// Runs a tree of states that doesn't belong to the navigation between screens.
class StateMachineRunner final : public Larkhill::GameComponent {
  public:
    Engine::Ref<StatelyStateMachine> RootState;
    // Applied only after the call of Manager.Initialize. States that start to load in that call, such as the
    // root, don't get these values.
    PropertyBlock Properties;
    StatelyManager Manager;
    StatelyNavigationHistory History{Manager.Navigator()};

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("RootState", &T::RootState)("PropertyBlock", &T::Properties);
    }

    void OnStart() override;
    void OnFrame(float dt) override { Manager.StateUpdate(dt); }
};

}  // namespace Tallow
