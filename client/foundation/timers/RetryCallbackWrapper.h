#pragma once

#include <utility>

#include "client/foundation/events/Action.h"
#include "client/foundation/util/IRetryableObject.h"

namespace Tallow {

// A retryable object that consists of one function.
class RetryCallbackWrapper final : public Larkhill::Object, public IRetryableObject {
  public:
    using Action = Larkhill::Action<Larkhill::Callback<>>;  // calls its argument when the retry is complete

    explicit RetryCallbackWrapper(Action onRetryInvoked) : _onRetryInvoked(std::move(onRetryInvoked)) {}
    void Retry(Larkhill::Callback<> onRetryComplete, const TallowError&) override {
        _onRetryInvoked(std::move(onRetryComplete));
    }

  private:
    Action _onRetryInvoked;
};

}  // namespace Tallow
