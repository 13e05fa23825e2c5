#pragma once

#include "client/diagnostics/errors/TallowError.h"

namespace Tallow {

// Takes all errors that the player may have to see: logs and reports each error, and shows the dialog that
// suits it. An error that can be neither retried nor ignored is fatal.
class IErrorRouter {
  public:
    virtual void OnError(const TallowError& error) = 0;  // call it on the main thread
};

}  // namespace Tallow
