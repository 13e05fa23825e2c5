#pragma once

#include <functional>
#include <list>
#include <memory>
#include <utility>
#include <vector>

#include "engine/fields/AuthoredCall.h"

namespace Engine {

// The calls that a content file lists for an event:
//
//     "_onClick": [ {"target": "@popup", "call": "SetActive", "value": false},
//                   {"target": "@shop:Shop", "call": "Open"} ]
//
// A "call" is a method that the target's type lists in its Fields. Every object has SetActive, and every
// component has SetEnabled. If there is no "value", the method gets the event's own argument.
class AuthoredCalls {
  public:
    void Read(const AuthoredValue& value, const std::type_info* eventArgument);
    void CloneFrom(const AuthoredCalls& from, const CloneMap& clones);
    void Run(const void* eventArgument) const;

  private:
    std::vector<std::unique_ptr<AuthoredCall>> _calls;
};

// The listeners of an event. While the event is raised, listeners may be added and removed, and the event may
// be destroyed.
template <class... Argument>
class EventListeners {
  public:
    struct Entry {
        int number;
        std::function<void(Argument...)> listener;
        Ref<const LiveObject> owner;
        bool hasOwner = false;
        bool isStopped = false;

        bool IsOver() const { return isStopped || (hasOwner && !owner); }
    };

    int Add(Entry entry) {
        Sweep();
        entry.number = ++_lastNumber;
        _entries.push_back(std::move(entry));
        return _lastNumber;
    }

    template <class Matches>
    void Stop(Matches matches) {
        for (Entry& entry : _entries)
            entry.isStopped |= matches(entry);
        Sweep();
    }

    void Call(Argument... argument) {
        struct Calling {
            int& depth;
            ~Calling() { --depth; }
        } calling{++_depth};
        int last = _lastNumber;
        for (const Entry& entry : _entries)
            if (entry.number <= last && !entry.IsOver()) entry.listener(argument...);
    }

  private:
    void Sweep() {
        if (_depth == 0) _entries.remove_if([](const Entry& entry) { return entry.IsOver(); });
    }

    std::list<Entry> _entries;
    int _lastNumber = 0;
    int _depth = 0;  // how many runs of Call are going on
};

// An event with at most one argument. Raise runs the authored calls first, then the listeners that were added
// at run time. Clones copy the authored calls, but never the listeners.
template <class... Argument>
class EventList {
    static_assert(sizeof...(Argument) <= 1);

  public:
    using Listener = std::function<void(Argument...)>;

    // Calls the listener whenever the event is raised, until the owner is destroyed or StopListening gets the
    // returned number or the owner.
    int Listen(const LiveObject& owner, Listener listener) {
        return Listeners().Add({0, std::move(listener), owner, true});
    }
    // Without an owner, the listener must stay valid for as long as this list exists, or be removed in time.
    int Listen(Listener listener) { return Listeners().Add({0, std::move(listener), nullptr}); }

    void StopListening(int number) {
        Listeners().Stop([&](const auto& entry) { return entry.number == number; });
    }
    void StopListening(const LiveObject& owner) {
        Listeners().Stop([&](const auto& entry) { return entry.owner.Get() == &owner; });
    }

    // Raises the event. A listener that another listener adds is first called the next time. A listener that
    // is removed during the calls is not called any more.
    void Raise(Argument... argument) const {
        auto listeners = _listeners;  // kept alive, because a call may destroy this list
        const void* pointers[] = {&argument..., nullptr};
        _calls.Run(pointers[0]);
        if (listeners) listeners->Call(argument...);
    }

    void ReadFrom(const AuthoredValue& value) {
        const std::type_info* types[] = {&typeid(Argument)..., nullptr};
        _calls.Read(value, types[0]);
    }
    void CloneFrom(const EventList& from, const CloneMap& clones) { _calls.CloneFrom(from._calls, clones); }

  private:
    EventListeners<Argument...>& Listeners() {
        if (!_listeners) _listeners = std::make_shared<EventListeners<Argument...>>();
        return *_listeners;
    }

    AuthoredCalls _calls;
    std::shared_ptr<EventListeners<Argument...>> _listeners;
};

}  // namespace Engine
