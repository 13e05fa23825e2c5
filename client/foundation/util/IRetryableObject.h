#pragma once

#include "client/foundation/events/Callback.h"

namespace Tallow {

class TallowError;

// If an error has an IRetryableObject, the player can retry the action that has failed.
class IRetryableObject {
  public:
    // Repeats the action, and calls back when it has ended. Calls back early if the action must wait for
    // another server call, because the player may have to retry that call first.
    virtual void Retry(Larkhill::Callback<> onRetryComplete, const TallowError& error) = 0;
};

}  // namespace Tallow
