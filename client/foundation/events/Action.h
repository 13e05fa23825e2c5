#pragma once

#include <memory>

#include "client/foundation/events/Callback.h"

namespace Larkhill {

// A callback that can be copied, and called any number of times. It is constructed like a Callback. Once the
// owner is destroyed or the client is reset, calls do nothing. Copies share one function object.
template <class... Arguments>
class Action {
  public:
    Action() = default;
    Action(std::nullptr_t) {}
    template <class Function>
        requires(!std::is_same_v<Function, Action> && std::is_invocable_v<Function&, Arguments...>)
    Action(Function function) : Action(nullptr, std::move(function)) {}
    template <class Owner, class FunctionOrMethod>
    Action(Owner owner, FunctionOrMethod function)
        : _callback(std::make_shared<Callback<Arguments...>>(owner, std::move(function))) {}

    explicit operator bool() const { return _callback != nullptr; }

    void operator()(Arguments... arguments) const {
        // The copied pointer keeps the function alive while it runs: the function may replace or destroy this
        // action.
        if (auto callback = _callback) callback->CallAndKeep(static_cast<Arguments&&>(arguments)...);
    }

  private:
    std::shared_ptr<Callback<Arguments...>> _callback;
};

}  // namespace Larkhill
