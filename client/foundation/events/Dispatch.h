#pragma once

#include <functional>
#include <typeindex>
#include <unordered_map>
#include <vector>

namespace Larkhill {

// The base of all events that can be sent through a Dispatch. The class of an event decides which handlers
// get it.
class IDispatchable {
  public:
    virtual ~IDispatchable() = default;
};

// The base of objects that receive events from a Dispatch. It has a function for each class of events that it
// handles. The function for a class does not get events of derived classes.
class DispatchHandler {
  protected:
    template <class T>
    void RegisterTypeHandler(std::function<void(const T&)> handler) {
        _handlerMethods[typeid(T)] = [handler](const IDispatchable& event) {
            handler(static_cast<const T&>(event));
        };
    }

  private:
    friend class Dispatch;

    std::unordered_map<std::type_index, std::function<void(const IDispatchable&)>> _handlerMethods;
};

// Passes events to its handlers, beginning with the one that was registered last. Remove a handler before you
// destroy it.
class Dispatch {
  public:
    // Does nothing if the handler is already registered.
    void RegisterHandler(DispatchHandler& handler);
    void RemoveHandler(DispatchHandler& handler);
    void SendObject(const IDispatchable& event);

  private:
    bool Has(const DispatchHandler* handler) const;

    std::vector<DispatchHandler*> _handlers;
};

}  // namespace Larkhill
