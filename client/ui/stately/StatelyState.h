#pragma once

#include "client/ui/core/ActionParams.h"
#include "client/ui/core/WeakRef.h"
#include "client/ui/stately/PropertyBlock.h"

namespace Tallow {

class StatelyBehaviour;
class StatelyManager;
class StatelyState;
class StatelyStateMachine;

enum class StatelyStateMode { Inactive, Loading, Active, Unloading };

// Says to which state the transition with this name leads. In JSON: ["@store", "enter_store"].
struct StateTransition {
    Engine::Ref<StatelyState> Target;
    std::string TransitionName;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("Target", &T::Target)("TransitionName", &T::TransitionName);
    }
};

// A state of the navigation, such as a screen or a group of screens. The states form the same tree as their
// objects. What a state does is defined by the behaviours on its object. Only the navigator changes the Mode
// of a state.
class StatelyState : public InjectableBehaviour {
  public:
    // The transitions that can start from this state and from all states below it. If several transitions
    // have the same name, the one of the nearest state is used.
    std::vector<StateTransition> Transitions;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("Transitions", &T::Transitions);
    }

    const std::string& Name() const;
    const std::string& Path() const { return _path; }
    StatelyStateMode Mode() const { return _mode; }
    StatelyStateMachine* StateMachine() const { return _stateMachine; }  // the parent
    StatelyManager* Manager() const { return _manager; }
    virtual StatelyStateMachine* AsMachine() { return nullptr; }  // itself, if it has states below it

    template <class T>
    T* GetBehaviour() const;

    const StateTransition* GetLocalTransition(std::string_view transitionName) const;
    StatelyState* GetTransitionDestination(std::string_view transitionName) const;
    // Returns the transitions of all states above this one, those of the nearest state first.
    std::vector<StateTransition> GetInheritedTransitions() const;

    // Offers the event to the behaviours of this state, then to those of the states above it.
    bool HandleStateEvent(int32_t eventId, ActionParams eventParameters = {});
    bool NeedsReenter() const;

  protected:
    friend class StatelyManager;
    friend class StatelyNavigator;
    friend class StatelyStateMachine;

    virtual void Initialize(StatelyManager& manager, StatelyStateMachine* parent);
    virtual void StateUpdate(float deltaTime);
    virtual void OnStateLeave();

  private:
    void StartLoading();
    void OnStateEnter();
    void StartUnloading();
    bool IsDoneLoading() const;
    bool IsDoneUnloading() const;
    template <class... Arguments>
    void Tell(void (StatelyBehaviour::*hook)(Arguments...), Arguments... arguments);

    std::string _path;
    StatelyStateMachine* _stateMachine = nullptr;
    WeakRef<StatelyManager> _manager;
    std::vector<StatelyBehaviour*> _behaviours;
    StatelyStateMode _mode = StatelyStateMode::Inactive;
};

// A state that may have child states, one of which is active. The child states are on the objects directly
// below this state's object. Without child states, this state is a leaf.
class StatelyStateMachine : public StatelyState {
  public:
    Engine::Ref<StatelyState> DefaultState;
    // True for the copy of a state machine that a StateMachineReference contains. The name of such a copy is
    // left out of paths.
    bool IsReferenceInstance = false;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        StatelyState::Fields(f);
        f("DefaultState", &T::DefaultState);
    }

    StatelyStateMachine* AsMachine() override { return _hasChildren ? this : nullptr; }
    // Returns the child state to enter if a navigation leads only to this machine: the one that a behaviour
    // chooses, or else DefaultState.
    StatelyState* ChooseDefaultState() const;
    // Returns the deepest active state below this machine. But if this machine, or one on the way down, is
    // loading or unloading, returns that machine.
    StatelyState* Active();

  protected:
    void Initialize(StatelyManager& manager, StatelyStateMachine* parent) override;
    void StateUpdate(float deltaTime) override;
    void OnStateLeave() override;

  private:
    friend class StatelyManager;
    friend class StatelyNavigator;

    Engine::Ref<StatelyState> _active;
    bool _hasChildren = false;
};

// Contains a copy of another machine, so that one flow can be used in several places.
class StateMachineReference final : public StatelyStateMachine {
  public:
    Engine::Ref<StatelyStateMachine> Reference;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        StatelyState::Fields(f);
        f("Reference", &T::Reference);
    }

  private:
    void Initialize(StatelyManager& manager, StatelyStateMachine* parent) override;
};

// Defines what a state does. Its services are injected when the tree is built. Hooks need not call their
// base.
class StatelyBehaviour : public InjectableBehaviour {
  public:
    StatelyState& State() const { return *_state; }
    const std::string& Name() const { return _state->Name(); }
    const std::string& Path() const { return _state->Path(); }

    virtual void OnStateStartLoading() {}
    virtual void OnStateLoadingUpdate([[maybe_unused]] float deltaTime) {}
    virtual bool IsDoneLoading() const { return true; }
    virtual void OnStateEnter() {}
    virtual void OnStateUpdate([[maybe_unused]] float deltaTime) {}
    virtual void OnStateStartUnloading() {}  // also for a state that was still loading
    virtual void OnStateUnloadingUpdate([[maybe_unused]] float deltaTime) {}
    virtual bool IsDoneUnloading() const { return true; }
    virtual void OnStateLeave() {}

    virtual bool HandleStateEvent([[maybe_unused]] int32_t eventId,
                                  [[maybe_unused]] ActionParams eventParameters) {
        return false;
    }
    virtual bool NeedsReenter() const;
    // Returns the name of the transition to the child state that should be entered if a navigation leads only
    // to this state. If the name is empty, the default state is entered.
    virtual std::string_view ChooseDefault() { return {}; }

  protected:
    // Starts a transition of this state's own tree at once. A request to the INavigationService would wait
    // until all navigation spaces are at rest.
    void QueueTransition(std::string_view transitionName);

  private:
    friend class StatelyState;
    StatelyState* _state = nullptr;
};

// Starts a transition as soon as its state is entered.
class StatelyAutoTransition final : public StatelyBehaviour {
  public:
    std::string TransitionName;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("TransitionName", &T::TransitionName);
    }

    void OnStateEnter() override { QueueTransition(TransitionName); }
};

template <class T>
T* StatelyState::GetBehaviour() const {
    for (StatelyBehaviour* behaviour : _behaviours)
        if (T* found = dynamic_cast<T*>(behaviour)) return found;
    return nullptr;
}

}  // namespace Tallow
