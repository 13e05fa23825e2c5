#pragma once

#include "client/foundation/events/Callback.h"

namespace Tallow {

// A service that must be initialized before others may use it. The initialization may take many frames.
class IInitializable {
  public:
    // Calls back when the service is ready. If it can't get ready, it reports an error instead, and calls
    // back only if a retry succeeds.
    virtual void Initialize(Larkhill::Callback<> onInitialized) = 0;
};

}  // namespace Tallow
