#pragma once

#include "client/foundation/events/Callback.h"

namespace Tallow {

class TallowError;

// If an error has an IRetryableObject, the player can retry the action that has failed.
class IRetryableObject {
  public:
    // Repeats the action. Calls back when the action has ended, or has to wait for another server call.
    virtual void Retry(Larkhill::Callback<> onRetryComplete, const TallowError& error) = 0;
};

}  // namespace Tallow
