#pragma once

#include "client/foundation/events/Callback.h"

namespace Tallow {

class TallowError;

// An error with such an object lets the player retry whatever has failed.
class IRetryableObject {
  public:
    // Calls back when the repeated attempt has ended, whatever came of it.
    virtual void Retry(Larkhill::Callback<> onRetryComplete, const TallowError& error) = 0;
};

}  // namespace Tallow
