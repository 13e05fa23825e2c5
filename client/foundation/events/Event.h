#pragma once

#include <cstddef>
#include <vector>

#include "client/foundation/injection/Object.h"

namespace Larkhill {

// Something to call on an object. Equal for the same object and method.
struct Delegate {
    ObjectHandle owner;        // its Visit
    void* object = nullptr;    // the owner, as the class of the method
    void (*call)() = nullptr;  // in truth it takes the object, and the arguments of the event
    bool operator==(const Delegate&) const = default;
};

// What all events have in common. Whoever listens when an event is raised hears it to the end, also one that
// unsubscribes meanwhile, and a newcomer waits for the next time; but a listener that is destroyed, a screen
// that has closed and a state that was left are never called.
class EventBase {
  public:
    EventBase() = default;
    EventBase(const EventBase&) = delete;
    EventBase& operator=(const EventBase&) = delete;
    ~EventBase() { Clear(); }

    void Add(const Delegate& listener);     // twice is called twice
    void Remove(const Delegate& listener);  // the last of its kind
    void Clear();

  protected:
    struct List;

    static void LogException(const Delegate& listener);

    // The listeners as they are now, one after the other.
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

// A list of listeners that an object offers to others:
//
//     Event<const PlantInfo&> PlantUpgraded;  // in the one that raises it: PlantUpgraded(plant);
//     Subscribe<&CollectionPanel::OnUpgraded>(_plants->PlantUpgraded, this);
//
// Listeners may come and go from any thread; raising it is for the main thread.
template <class... Arguments>
class Event : public EventBase {
  public:
    void operator()(Arguments... arguments) const {
        Walk walk(*this);
        while (const Delegate* listener = walk.Next())
            Call(*listener, arguments...);
    }

    // What a listener throws is logged here, and the others hear it all the same.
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
Class* ClassOf(Signature Class::*method);

template <auto Method, class Owner, class... Arguments>
Delegate MakeDelegate(const Event<Arguments...>&, Owner* owner) {
    using Class = decltype(ClassOf(Method));  // of the method, so that a base class makes an equal delegate
    void (*call)(void*, Arguments...) = [](void* object, Arguments... arguments) {
        (static_cast<Class>(object)->*Method)(arguments...);
    };
    return {owner->Visit(), static_cast<Class>(owner), reinterpret_cast<void (*)()>(call)};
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
