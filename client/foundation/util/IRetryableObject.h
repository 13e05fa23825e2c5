#pragma once

#include "client/foundation/events/Callback.h"

namespace Tallow {

class TallowError;

// What an error carries that the player may try to get over.
class IRetryableObject {
  public:
    // Calls back when the repeated attempt has ended, whatever came of it.
    virtual void Retry(Larkhill::Callback<> onRetryComplete, const TallowError& error) = 0;
};

}  // namespace Tallow
