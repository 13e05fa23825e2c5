#pragma once

#include "client/foundation/events/Callback.h"

namespace Tallow {

class IMainThreadActionRouter {
  public:
    virtual bool WasInitialized() const = 0;

    // From any thread: at once on the main thread, otherwise at the beginning of the next frame, in the order
    // in which they came. Before the router is initialized they wait for that, and after a reset they are
    // dropped.
    virtual void RunActionOnMainThread(Larkhill::Callback<> action) = 0;
};

}  // namespace Tallow
