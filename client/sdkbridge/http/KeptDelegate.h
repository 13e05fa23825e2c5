#pragma once

#include <stdexcept>

#include "client/sdkbridge/core/KestrelBridge_CallbackHelper.h"

namespace Tallow {

// Returns the delegate that Keep has stored. `data` is the callback data that the SDK passes to the callback.
// Throws if it is unknown, or has been disposed of.
template <class Delegate>
Delegate KeptDelegate(void* data) {
    const std::shared_ptr<void> kept = KestrelBridge_CallbackHelper::GetData(data);
    if (!kept) throw std::invalid_argument("The SDK holds no such callback");
    return *static_cast<Delegate*>(kept.get());
}

}  // namespace Tallow
