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

// In a file: ["@store", "enter_store"].
struct StateTransition {
    Engine::Ref<StatelyState> Target;
    std::string TransitionName;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("Target", &T::Target)("TransitionName", &T::TransitionName);
    }
};

// A place in the navigation. The tree of states is that of their objects, and all that a state does is done
// by the behaviours on its object. Only the navigator changes its mode.
class StatelyState : public InjectableBehaviour {
  public:
    std::vector<StateTransition> Transitions;  // they hold below it, too; the nearest of a name wins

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
    std::vector<StateTransition> GetInheritedTransitions() const;  // the nearest first

    // Offers it to its behaviours, then to those above it.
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

// A state with states on the objects directly below it, of which one is active. Without any it is a leaf.
class StatelyStateMachine : public StatelyState {
  public:
    Engine::Ref<StatelyState> DefaultState;
    bool IsReferenceInstance = false;  // then it adds nothing to paths

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        StatelyState::Fields(f);
        f("DefaultState", &T::DefaultState);
    }

    StatelyStateMachine* AsMachine() override { return _hasChildren ? this : nullptr; }
    // What is entered now where a navigation names none of them; the behaviours may know better than the file.
    StatelyState* ChooseDefaultState() const;
    // The deepest active state; a machine that is loading or unloading counts as that.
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

// Stands for a copy of another machine, so that one flow serves at several places.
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

// What a state does. Its injected fields are filled when the tree is built; hooks need not call their base.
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
    // The transition to the state below that a navigation to this one shall open; none for its default state.
    virtual std::string_view ChooseDefault() { return {}; }

  protected:
    void QueueTransition(std::string_view transitionName);  // in its own tree, past the navigation's queue

  private:
    friend class StatelyState;
    StatelyState* _state = nullptr;
};

// Moves on as soon as its state is entered.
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
