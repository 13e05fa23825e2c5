#pragma once

#include <functional>
#include <utility>

#include "client/foundation/util/IRetryableObject.h"

namespace Tallow {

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
