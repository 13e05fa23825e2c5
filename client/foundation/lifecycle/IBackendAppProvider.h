#pragma once

namespace Tallow {

// Whether the mobile backend has started. Until then, and if it never does, its services are not to be used.
class IBackendAppProvider {
  public:
    virtual bool IsAvailable() const = 0;
};

}  // namespace Tallow
