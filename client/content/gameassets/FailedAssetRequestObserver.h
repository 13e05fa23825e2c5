#pragma once

#include <map>

#include "client/content/assets/AssetRequest.h"

namespace Tallow {

class IErrorRouter;

// Asks the player to retry a failed request, up to three times. After that, the failure is fatal. Background
// downloads are ignored, because nobody waits for them.
class FailedAssetRequestObserver final : public Vantor::LocatablesAssets::IActiveAssetRequestObserver {
  public:
    explicit FailedAssetRequestObserver(IErrorRouter& errorRouter) : _errorRouter(errorRouter) {}

    void NotifyAssetRequestCompleted(Vantor::LocatablesAssets::ActiveAssetRequest& request) override;
    void NotifyAssetRequestFailed(Vantor::LocatablesAssets::ActiveAssetRequest& request) override;

  private:
    struct RetryableRequestExecutor;

    IErrorRouter& _errorRouter;
    std::map<uint32_t, std::shared_ptr<RetryableRequestExecutor>> _retryingRequests;
};

}  // namespace Tallow
