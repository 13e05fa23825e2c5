#include "client/content/assets/BackgroundDownloadBatcher.h"

#include "engine/content/Installation.h"

namespace Vantor::LocatablesAssets {

void BackgroundDownloadBatcher::DownloadAssetsInBackground(std::shared_ptr<AssetRequest> request) {
    if (_batchSize <= 0) return;
    if (_requestsInProgress++ == 0)
        _observer.Notify(&IActiveAssetRequestObserver::NotifyDownloadBatchProcessingStateChanged, true,
                         Engine::Content::DownloadSize(Engine::Content::CurrentCatalog().All()));
    ProcessNextBatch(std::move(request), 0);
}

void BackgroundDownloadBatcher::ProcessNextBatch(std::shared_ptr<AssetRequest> request, size_t index) {
    const Locations& all = request->AssetsToRequest;
    while (index < all.size()) {
        const size_t end = std::min(index + _batchSize, all.size());
        Locations locations(all.begin() + index, all.begin() + end);
        index = end;
        if (Engine::Content::DownloadSize(locations) == 0) continue;

        auto batch = std::make_shared<AssetRequest>();
        batch->AssetsToRequest = std::move(locations);
        batch->CompleteCallback = [this, request, index](ResourceCollection) {
            ProcessNextBatch(request, index);
        };
        batch->ErrorCallback = [this](const ResourceError&) { EndRequest(); };
        return _download(std::move(batch));
    }
    request->FinalizeRequest({});
    EndRequest();
}

void BackgroundDownloadBatcher::EndRequest() {
    if (--_requestsInProgress == 0)
        _observer.Notify(&IActiveAssetRequestObserver::NotifyDownloadBatchProcessingStateChanged, false,
                         int64_t{0});
}

}  // namespace Vantor::LocatablesAssets
