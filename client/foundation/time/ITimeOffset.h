#pragma once

#include "client/foundation/time/DateTime.h"

namespace Tallow {

// Tells how far the MutableTimeProvider is ahead of the server. Only the development program binds an
// ITimeOffset.
class ITimeOffset {
  public:
    virtual TimeSpan Offset() const = 0;
};

}  // namespace Tallow
