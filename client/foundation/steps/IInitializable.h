#pragma once

#include "client/foundation/events/Callback.h"

namespace Tallow {

// A service that has to do something before others may use it: at once, or over many frames.
class IInitializable {
  public:
    // Calls back when the service is ready. If it can't get ready, it reports an error instead, and never
    // calls back.
    virtual void Initialize(Larkhill::Callback<> onInitialized) = 0;
};

}  // namespace Tallow
