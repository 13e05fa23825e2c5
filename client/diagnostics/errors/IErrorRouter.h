#pragma once

#include "client/diagnostics/errors/TallowError.h"

namespace Tallow {

// The one door for failures that the player may have to see: the error is logged, reported, and shown in the
// dialog that suits it. One that carries neither a retryable nor an ignorable object is fatal.
class IErrorRouter {
  public:
    virtual void OnError(const TallowError& error) = 0;  // on the main thread
};

}  // namespace Tallow
