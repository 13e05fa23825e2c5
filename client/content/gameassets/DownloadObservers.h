#pragma once

#include <memory>
#include <string>

#include "client/foundation/steps/IInitializable.h"

namespace Vantor::LocatablesAssets {
class IActiveAssetRequestObserver;
}

// Interfaces that telemetry implements to observe downloads.
namespace Tallow {

class IAssetRequestTelemetry {
  public:
    virtual std::shared_ptr<Vantor::LocatablesAssets::IActiveAssetRequestObserver> MakeObserver() = 0;
};

// Is notified of each attempt to download a bundle. AssetInitialization initializes it.
class IBundleTransferObserver : public IInitializable {
  public:
    virtual void OnTransferStarted(const std::string& address) = 0;
    virtual void OnTransferEnded(const std::string& address, bool hasSucceeded) = 0;
};

}  // namespace Tallow
