#pragma once

#include "client/foundation/events/Event.h"

namespace Tallow {

// What all lists of listeners have in common. It takes no memory until somebody listens.
class ListenersBase {
  public:
    ListenersBase() = default;
    ListenersBase(const ListenersBase&) = delete;
    ListenersBase& operator=(const ListenersBase&) = delete;
    ~ListenersBase();

    void Add(const Larkhill::Delegate& listener);     // twice is called twice
    void Remove(const Larkhill::Delegate& listener);  // the last one takes its place in the order
    bool Contains(const Larkhill::Delegate& listener) const;
    bool IsEmpty() const;

  protected:
    void RemoveKeepingOrder(const Larkhill::Delegate& listener);

    // Calls `call(context, listener)` for each.
    void Walk(void (*call)(void*, const Larkhill::Delegate&), void* context, bool isGuarded) const;

  private:
    struct List;
    List* _list = nullptr;
};

// An event of the screens. Unlike Larkhill::Event it never calls a listener that has left meanwhile, as a
// binder does when the one before it switches a part of the screen off. A newcomer waits for the next time.
//
//     Subscribe<&Shelf::OnChanged>(model->PropertyChanged, this);
template <class... Arguments>
class Listeners : public ListenersBase {
  public:
    void operator()(Arguments... arguments) const { Raise(false, arguments...); }
    // What a listener throws is logged, and the others hear it all the same.
    void RaiseForEach(Arguments... arguments) const { Raise(true, arguments...); }

    template <auto Method, class Owner>
    static Larkhill::Delegate DelegateOf(Owner* owner) {
        using Class = decltype(Larkhill::ClassOf(Method));
        void (*call)(void*, Arguments...) = [](void* object, [[maybe_unused]] Arguments... arguments) {
            Class listener = static_cast<Class>(object);
            if constexpr (requires { (listener->*Method)(); })
                (listener->*Method)();  // it need not take what it has no use for
            else
                (listener->*Method)(arguments...);
        };
        return {owner->Visit(), static_cast<Class>(owner), reinterpret_cast<void (*)()>(call)};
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

// The same where the order of the listeners must outlast the leaving of one.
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
