#pragma once

#include <utility>

#include "client/foundation/events/Action.h"
#include "client/foundation/util/IRetryableObject.h"

namespace Tallow {

// One that is written as a function.
class RetryCallbackWrapper final : public Larkhill::Object, public IRetryableObject {
  public:
    using Action = Larkhill::Action<Larkhill::Callback<>>;  // gets what to call when the retry is complete

    explicit RetryCallbackWrapper(Action onRetryInvoked) : _onRetryInvoked(std::move(onRetryInvoked)) {}
    void Retry(Larkhill::Callback<> onRetryComplete, const TallowError&) override {
        _onRetryInvoked(std::move(onRetryComplete));
    }

  private:
    Action _onRetryInvoked;
};

}  // namespace Tallow
