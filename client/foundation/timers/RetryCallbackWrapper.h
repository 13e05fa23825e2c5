#pragma once

#include <utility>

#include "client/foundation/events/Action.h"
#include "client/foundation/util/IRetryableObject.h"

namespace Tallow {

// Lets the player retry a failed action. The retry calls the function that is passed to the constructor.
class RetryCallbackWrapper final : public Larkhill::Object, public IRetryableObject {
  public:
    // The function that repeats the failed action. It gets a callback, which it must call when the repeated
    // action has ended.
    using Action = Larkhill::Action<Larkhill::Callback<>>;

    explicit RetryCallbackWrapper(Action onRetryInvoked) : _onRetryInvoked(std::move(onRetryInvoked)) {}
    void Retry(Larkhill::Callback<> onRetryComplete, const TallowError&) override {
        _onRetryInvoked(std::move(onRetryComplete));
    }

  private:
    Action _onRetryInvoked;
};

}  // namespace Tallow
