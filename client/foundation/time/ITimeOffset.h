#pragma once

#include "client/foundation/time/DateTime.h"

namespace Tallow {

// How far the MutableTimeProvider is ahead of the server. Only the development program binds one.
class ITimeOffset {
  public:
    virtual TimeSpan Offset() const = 0;
};

}  // namespace Tallow
