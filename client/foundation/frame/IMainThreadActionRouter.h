#pragma once

#include "client/foundation/events/Callback.h"

namespace Tallow {

class IMainThreadActionRouter {
  public:
    virtual bool WasInitialized() const = 0;

    // Can be called on any thread. On the main thread, the action runs at once. Actions from other threads
    // run at the beginning of the next frame, in the order of the calls. Actions that come before Initialize
    // wait for it, and those that come after a reset are dropped.
    virtual void RunActionOnMainThread(Larkhill::Callback<> action) = 0;
};

}  // namespace Tallow
