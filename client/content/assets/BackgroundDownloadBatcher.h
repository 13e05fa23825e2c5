#pragma once

#include "client/content/assets/AssetRequest.h"

namespace Vantor::LocatablesAssets {

// Downloads a large request in the background as small batches, one after the other, so that the request
// never fills the download queue. If a batch fails, the rest is not downloaded, and the caller is not told.
class BackgroundDownloadBatcher {
  public:
    using Download = std::function<void(std::shared_ptr<AssetRequest> batch)>;

    BackgroundDownloadBatcher(int32_t batchSize, const AssetSystemCentralObserver& observer,
                              Download download)
        : _batchSize(batchSize), _observer(observer), _download(std::move(download)) {}

    void DownloadAssetsInBackground(std::shared_ptr<AssetRequest> request);

  private:
    void ProcessNextBatch(std::shared_ptr<AssetRequest> request, size_t index);
    void EndRequest();

    const int32_t _batchSize;
    const AssetSystemCentralObserver& _observer;
    const Download _download;
    int _requestsInProgress = 0;
};

}  // namespace Vantor::LocatablesAssets
