#pragma once

#include <memory>
#include <string>

#include "client/foundation/steps/IInitializable.h"

namespace Vantor::LocatablesAssets {
class IActiveAssetRequestObserver;
}

// What telemetry binds to hear of downloads.
namespace Tallow {

class IAssetRequestTelemetry {
  public:
    virtual std::shared_ptr<Vantor::LocatablesAssets::IActiveAssetRequestObserver> MakeObserver() = 0;
};

// Hears of each attempt to fetch a bundle. The assets' step starts it.
class IBundleTransferObserver : public IInitializable {
  public:
    virtual void OnTransferStarted(const std::string& address) = 0;
    virtual void OnTransferEnded(const std::string& address, bool hasSucceeded) = 0;
};

}  // namespace Tallow
