#pragma once

#include <stdexcept>

#include "client/sdkbridge/core/KestrelBridge_CallbackHelper.h"

namespace Tallow {

// The delegate behind callback data that the SDK hands back. Throws if there is none, or none any more.
template <class Delegate>
Delegate KeptDelegate(void* data) {
    const std::shared_ptr<void> kept = KestrelBridge_CallbackHelper::GetData(data);
    if (!kept) throw std::invalid_argument("The SDK holds no such callback");
    return *static_cast<Delegate*>(kept.get());
}

}  // namespace Tallow
