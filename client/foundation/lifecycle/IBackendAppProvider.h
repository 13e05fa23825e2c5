#pragma once

namespace Tallow {

// Tells whether the mobile backend has started. Do not use the backend's services unless it has.
class IBackendAppProvider {
  public:
    virtual bool IsAvailable() const = 0;
};

}  // namespace Tallow
