#pragma once

#include "client/foundation/events/Callback.h"

namespace Tallow {

// A service that has to do something before others may use it: at once, or over many frames.
class IInitializable {
  public:
    // Calls back when it is ready. If it never can be, it reports an error instead, and whoever waits goes on
    // waiting.
    virtual void Initialize(Larkhill::Callback<> onInitialized) = 0;
};

}  // namespace Tallow
