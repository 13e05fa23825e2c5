#pragma once

#include <cstddef>
#include <vector>

#include "client/foundation/injection/Object.h"

namespace Larkhill {

// A listener of an event: an object, and the method to call on it. Two delegates are equal if the owner's
// handle, the object and the method are the same.
struct Delegate {
    ObjectHandle owner;      // the object's ActiveHandle(); in a GameEventManager, its Handle()
    void* object = nullptr;  // the owner, cast to the method's class
    // The function that calls the method. It takes `object` and the event's arguments. Its type is left out
    // here, so that Delegate is the same for all events.
    void (*call)() = nullptr;
    bool operator==(const Delegate&) const = default;
};

// The part of Event that is the same for all types of arguments. A raised event calls the listeners that it
// has at that moment: a listener that is unsubscribed meanwhile is still called, and a new one is not. The
// event never calls a listener that is destroyed, a screen that has closed or a state that was left.
class EventBase {
  public:
    EventBase() = default;
    EventBase(const EventBase&) = delete;
    EventBase& operator=(const EventBase&) = delete;
    ~EventBase() { Clear(); }

    void Add(const Delegate& listener);     // a listener that is added twice is called twice
    void Remove(const Delegate& listener);  // if the listener was added twice, removes the last one
    void Clear();

  protected:
    struct List;

    static void LogException(const Delegate& listener);

    // Goes through the listeners that the event has when the Walk is created.
    class Walk {
      public:
        explicit Walk(const EventBase& event);
        ~Walk();
        const Delegate* Next();

      private:
        List* _list;
        size_t _next = 0;
    };

  private:
    std::vector<Delegate>& Change();
    static void Drop(List* list);

    List* _list = nullptr;
};

// An event that an object offers to others:
//
//     Event<const PlantInfo&> PlantUpgraded;  // its owner raises it with PlantUpgraded(plant);
//     Subscribe<&CollectionPanel::OnUpgraded>(_plants->PlantUpgraded, this);
//
// Any thread may subscribe and unsubscribe, but only the main thread may raise the event.
template <class... Arguments>
class Event : public EventBase {
  public:
    void operator()(Arguments... arguments) const {
        Walk walk(*this);
        while (const Delegate* listener = walk.Next())
            Call(*listener, arguments...);
    }

    // Raises the event, logs the exceptions of listeners, and goes on with the next listener.
    void RaiseForEach(Arguments... arguments) const {
        Walk walk(*this);
        while (const Delegate* listener = walk.Next()) {
            try {
                Call(*listener, arguments...);
            } catch (...) {
                LogException(*listener);
            }
        }
    }

  private:
    static void Call(const Delegate& listener, Arguments... arguments) {
        reinterpret_cast<void (*)(void*, Arguments...)>(listener.call)(listener.object, arguments...);
    }
};

template <class Signature, class Class>
Class* ClassOf(Signature Class::* method);

// `Class` is the class that declares `Method`. Don't replace this parameter by ClassOf(Method), or else GCC
// mixes up private classes of the same name.
template <class Class, auto Method, class... Arguments>
void CallMethod(void* object, Arguments... arguments) {
    (static_cast<Class>(object)->*Method)(arguments...);
}

template <auto Method, class Owner, class... Arguments>
Delegate MakeDelegate(const Event<Arguments...>&, Owner* owner) {
    using Class = decltype(ClassOf(Method));  // not Owner, which may differ between Subscribe and Unsubscribe
    return {owner->ActiveHandle(), static_cast<Class>(owner),
            reinterpret_cast<void (*)()>(&CallMethod<Class, Method, Arguments...>)};
}

template <auto Method, class Owner, class... Arguments>
void Subscribe(Event<Arguments...>& event, Owner* owner) {
    event.Add(MakeDelegate<Method>(event, owner));
}

template <auto Method, class Owner, class... Arguments>
void Unsubscribe(Event<Arguments...>& event, Owner* owner) {
    event.Remove(MakeDelegate<Method>(event, owner));
}

}  // namespace Larkhill
