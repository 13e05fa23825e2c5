#pragma once

#include <functional>
#include <memory>
#include <utility>
#include <vector>

#include "engine/fields/AuthoredCall.h"

namespace Engine {

// The calls that a content file lists for an event:
//
//     "_onClick": [ {"target": "@popup", "call": "SetActive", "value": false}, {"target": "@shop:Shop",
//     "call": "Open"} ]
//
// The call is one that the target's type lists in its Fields; an object has SetActive, each component
// SetEnabled. Where there is no "value", the call gets the event's own argument.
class AuthoredCalls {
  public:
    void Read(const AuthoredValue& value, const std::type_info* eventArgument);
    void CloneFrom(const AuthoredCalls& from, const CloneMap& clones);
    void Run(const void* eventArgument) const;

  private:
    std::vector<std::unique_ptr<AuthoredCall>> _calls;
};

// What happens on an event with at most one argument: first the authored calls, then the listeners that were
// added at run time. Clones take over the calls, never the listeners.
template <class... Argument>
class EventList {
    static_assert(sizeof...(Argument) <= 1);

  public:
    using Listener = std::function<void(Argument...)>;

    // The number ends it.
    int Listen(Listener listener) {
        _listeners.emplace_back(++_lastNumber, std::move(listener));
        return _lastNumber;
    }
    void StopListening(int number) {
        std::erase_if(_listeners, [&](const auto& entry) { return entry.first == number; });
    }
    void StopAllListening() { _listeners.clear(); }

    // Runs those that listen now: changes on the way count from the next time.
    void Raise(Argument... argument) const {
        const void* pointers[] = {&argument..., nullptr};
        _calls.Run(pointers[0]);
        for (const auto& [number, listener] : std::vector(_listeners))
            listener(argument...);
    }

    void ReadFrom(const AuthoredValue& value) {
        const std::type_info* types[] = {&typeid(Argument)..., nullptr};
        _calls.Read(value, types[0]);
    }
    void CloneFrom(const EventList& from, const CloneMap& clones) { _calls.CloneFrom(from._calls, clones); }

  private:
    AuthoredCalls _calls;
    std::vector<std::pair<int, Listener>> _listeners;
    int _lastNumber = 0;
};

}  // namespace Engine
