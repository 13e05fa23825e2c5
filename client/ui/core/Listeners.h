#pragma once

#include "client/foundation/events/Event.h"

namespace Tallow {

// The part of Listeners that is the same for all types of arguments. It allocates nothing until the first
// listener is added.
class ListenersBase {
  public:
    ListenersBase() = default;
    ListenersBase(const ListenersBase&) = delete;
    ListenersBase& operator=(const ListenersBase&) = delete;
    ~ListenersBase();

    void Add(const Larkhill::Delegate& listener);     // a listener that is added twice is called twice
    void Remove(const Larkhill::Delegate& listener);  // moves the last listener to the free place
    bool Contains(const Larkhill::Delegate& listener) const;
    bool IsEmpty() const;

  protected:
    void RemoveKeepingOrder(const Larkhill::Delegate& listener);

    // Calls `call(context, listener)` for each listener. If `isGuarded`, exceptions are logged, not passed
    // on.
    void Walk(void (*call)(void*, const Larkhill::Delegate&), void* context, bool isGuarded) const;

  private:
    struct List;
    List* _list = nullptr;
};

// An event of the UI. Unlike Larkhill::Event, it never calls a listener that an earlier listener has just
// removed: a binder may disable the part of the screen that contains the next binder. Listeners that are
// added during a call are called from the next time on.
//
//     Subscribe<&Shelf::OnChanged>(model->PropertyChanged, this);
template <class... Arguments>
class Listeners : public ListenersBase {
  public:
    void operator()(Arguments... arguments) const { Raise(false, arguments...); }
    // Raises the event. If a listener throws, the exception is logged, and the other listeners are still
    // called.
    void RaiseForEach(Arguments... arguments) const { Raise(true, arguments...); }

    template <auto Method, class Owner>
    static Larkhill::Delegate DelegateOf(Owner* owner) {
        using Class = decltype(Larkhill::ClassOf(Method));
        void (*call)(void*, Arguments...) = [](void* object, [[maybe_unused]] Arguments... arguments) {
            Class listener = static_cast<Class>(object);
            if constexpr (requires { (listener->*Method)(); })
                (listener->*Method)();  // a listener may leave out the arguments
            else
                (listener->*Method)(arguments...);
        };
        return {owner->ActiveHandle(), static_cast<Class>(owner), reinterpret_cast<void (*)()>(call)};
    }

  private:
    void Raise(bool isGuarded, Arguments... arguments) const {
        auto call = [&](const Larkhill::Delegate& listener) {
            reinterpret_cast<void (*)(void*, Arguments...)>(listener.call)(listener.object, arguments...);
        };
        Walk([](void* context,
                const Larkhill::Delegate& listener) { (*static_cast<decltype(call)*>(context))(listener); },
             &call, isGuarded);
    }
};

// An event whose listeners keep their order when one of them is removed.
template <class... Arguments>
class OrderedListeners : public Listeners<Arguments...> {
  public:
    void Remove(const Larkhill::Delegate& listener) { this->RemoveKeepingOrder(listener); }
};

template <auto Method, std::derived_from<ListenersBase> List, class Owner>
void Subscribe(List& listeners, Owner* owner) {
    listeners.Add(List::template DelegateOf<Method>(owner));
}

template <auto Method, std::derived_from<ListenersBase> List, class Owner>
void Unsubscribe(List& listeners, Owner* owner) {
    listeners.Remove(List::template DelegateOf<Method>(owner));
}

}  // namespace Tallow
