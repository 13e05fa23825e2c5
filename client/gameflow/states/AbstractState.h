#pragma once

#include <functional>
#include <memory>
#include <string>
#include <type_traits>
#include <typeinfo>
#include <vector>

#include "client/foundation/events/Event.h"

namespace Tallow {

// The number of a transition or an event. Each state machine has its own enumeration of these numbers.
struct StateEventId {
    constexpr StateEventId(int32_t value) : value(value) {}
    template <class Enum>
        requires std::is_enum_v<Enum>
    constexpr StateEventId(Enum id) : value(static_cast<int32_t>(id)) {}

    bool operator==(const StateEventId&) const = default;

    int32_t value;
};

namespace ReservedEventIds {
// Triggered when a state is entered. To give a state a default child, register a transition with this id from
// the state to that child.
inline constexpr StateEventId OnEnter = -1;
}  // namespace ReservedEventIds

// The argument of an event. It is valid only until the handler returns.
class StateEventArgs {
  public:
    StateEventArgs() = default;
    template <class T>
    StateEventArgs(const T& value) : _value(&value), _type(&typeid(T)) {}

    // Returns the argument. Throws if its type is not T, even if it could be converted to T.
    template <class T>
    const T& As(StateEventId id) const {
        CheckEventArgs(id, typeid(T));
        return *static_cast<const T*>(_value);
    }

  private:
    void CheckEventArgs(StateEventId id, const std::type_info& expected) const;

    const void* _value = nullptr;
    const std::type_info* _type = &typeid(void);
};

// A state that is also the state machine of its children, of which at most one is active. Game states, a
// battle's phases, its input and the puppets' animations are trees of such states. A state does not own its
// children, and may have several parents. OnEnter, OnUpdate and the handlers of events may trigger
// transitions. Exceptions that these functions throw are not caught here.
class AbstractState : public Larkhill::Object {
  public:
    // Raised when this state has completed. By then, its parents have made the transitions that are
    // registered with RegisterTransitionFromChildOnCompleteToChild.
    Larkhill::Event<> OnCompletedEvent;

    virtual std::string_view Name() const = 0;
    bool IsActive() const { return _isActive; }
    // Returns the owner to pass for a subscription or a callback. While the state is active, this owner ends
    // when the state exits. While it is not active, for example in its constructor, this owner is the state
    // object itself.
    Larkhill::ObjectHandle ActiveHandle() const override {
        return _isActive ? _activeHandle.Of(this) : Handle();
    }
    const std::vector<AbstractState*>& Children() const { return _children; }
    std::string_view ActiveLeafName() const;

    // ---- Building the tree

    template <class State>
    State& AddChild(State& newState) {
        Adopt(newState);
        return newState;
    }
    // Registers the transition `id`, which leads to `state` if no child is active.
    void RegisterTransitionFromSelfToChild(StateEventId id, AbstractState& state);
    // Registers the transition `id`, which leads to `newState` from whichever other child is active.
    void RegisterTransitionFromAnyChildToChild(StateEventId id, AbstractState& newState);
    // Registers the transition `id`, which leads from `previousState` to `newState`. It takes precedence over
    // a transition from any child with the same id. If both states are the same, the state is entered again.
    void RegisterTransitionFromChildToChild(StateEventId id, AbstractState& previousState,
                                            AbstractState& newState);
    // Registers a transition that enters `newState` when `previousState` completes. A second call for the
    // same `previousState` replaces the first.
    void RegisterTransitionFromChildOnCompleteToChild(AbstractState& previousState, AbstractState& newState);

    void RegisterEvent(StateEventId id, std::function<void()> handler);
    template <class T, class Handler>
    void RegisterEvent(StateEventId id, Handler handler) {
        AddHandler(id, [id, handler](StateEventArgs args) { handler(args.As<T>(id)); });
    }
    // After each OnUpdate, calls `action` if `predicate` is true.
    void SetCondition(std::function<bool()> predicate, std::function<void()> action);

    // ---- Running it: the root is entered first, and left and updated last

    void Enter();
    void Exit();
    void Update(float deltaTime);

    // Looks for a transition with this id, first in the deepest active state, and makes it. Returns false if
    // there is none.
    bool TriggerTransition(StateEventId id);
    bool CanCurrentlyHandleTransition(StateEventId id) const;
    // Like CanCurrentlyHandleTransition, but returns false if the transition leads to the child that is
    // already active.
    bool CanCurrentlyHandleTransitionNonReentrant(StateEventId id) const;

    // Calls the handlers of all active states, the deepest first.
    void TriggerEvent(StateEventId id, StateEventArgs args = {});
    void TriggerEventOnChildren(StateEventId id, StateEventArgs args = {});
    bool CanHandleEvent(StateEventId id) const;

  protected:
    virtual void OnEnter() {}
    virtual void OnExit() {}
    virtual void OnUpdate([[maybe_unused]] float deltaTime) {}

    AbstractState* ActiveChild() const { return _activeChild; }
    bool ContainsTransitionFromSelfToChild(StateEventId id) const;
    void NotifySelfComplete();

  private:
    enum class From { Self, AnyChild, Child, CompletedChild };

    struct Transition {
        From from;
        StateEventId id;
        const AbstractState* previous;
        AbstractState* target;
    };
    struct EventHandler {
        StateEventId id;
        std::function<void(StateEventArgs)> handle;
    };
    struct Condition {
        std::function<bool()> predicate;
        std::function<void()> action;
    };

    void Adopt(AbstractState& child);
    void AddTransition(const Transition& transition);
    void AddHandler(StateEventId id, std::function<void(StateEventArgs)> handle);
    AbstractState* FindTarget(From from, StateEventId id, const AbstractState* previous = nullptr) const;
    AbstractState* TargetOf(StateEventId id) const;

    bool HandleTransition(StateEventId id);
    void ChangeState(AbstractState& target);
    void PushState(AbstractState& target);
    void PopState();

    mutable Larkhill::HandleSource _activeHandle;
    bool _isActive = false;
    AbstractState* _activeChild = nullptr;
    std::vector<AbstractState*> _children;
    std::vector<Larkhill::ObjectHandle> _parents;
    std::vector<Transition> _transitions;
    // While a handler runs, it may register another handler, and the vector may move its elements. So the
    // vectors hold pointers, which keep the running handler in its place.
    std::vector<std::unique_ptr<EventHandler>> _events;
    std::vector<std::unique_ptr<Condition>> _conditions;
};

// A state that only has a name.
class EmptyGameState : public AbstractState {
  public:
    explicit EmptyGameState(std::string name) : _name(std::move(name)) {}

    std::string_view Name() const override { return _name; }

  private:
    std::string _name;
};

}  // namespace Tallow
