#pragma once

#include <functional>
#include <utility>

#include "client/foundation/events/Callback.h"

namespace Tallow {

class TallowError;

// What an error carries that the player may try to get over.
class IRetryableObject {
  public:
    // Calls back when the repeated attempt has ended, whatever came of it.
    virtual void Retry(Larkhill::Callback<> onRetryComplete, const TallowError& error) = 0;
};

// One that is written as a function.
class RetryCallbackWrapper final : public Larkhill::Object, public IRetryableObject {
  public:
    using Action = std::function<void(Larkhill::Callback<> onRetryComplete)>;

    explicit RetryCallbackWrapper(Action onRetryInvoked) : _onRetryInvoked(std::move(onRetryInvoked)) {}
    void Retry(Larkhill::Callback<> onRetryComplete, const TallowError&) override {
        _onRetryInvoked(std::move(onRetryComplete));
    }

  private:
    Action _onRetryInvoked;
};

}  // namespace Tallow
