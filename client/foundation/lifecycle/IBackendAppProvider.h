#pragma once

namespace Tallow {

// Tells whether the mobile backend has started. Use the backend's services only if IsAvailable returns true.
class IBackendAppProvider {
  public:
    virtual bool IsAvailable() const = 0;
};

}  // namespace Tallow
