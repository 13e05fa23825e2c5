#pragma once

#include <functional>
#include <typeindex>
#include <unordered_map>
#include <vector>

namespace Larkhill {

// An event that is told from others by its class.
class IDispatchable {
  public:
    virtual ~IDispatchable() = default;
};

// Has a function for each class of events that it cares about; that of a base class does not count.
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

// Hands events to its handlers, the last that was registered first. They leave before they are destroyed.
class Dispatch {
  public:
    void RegisterHandler(DispatchHandler& handler);  // once, however often it is asked
    void RemoveHandler(DispatchHandler& handler);
    void SendObject(const IDispatchable& event);

  private:
    bool Has(const DispatchHandler* handler) const;

    std::vector<DispatchHandler*> _handlers;
};

}  // namespace Larkhill
