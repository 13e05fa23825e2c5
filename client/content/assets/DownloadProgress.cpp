#include "client/content/assets/DownloadProgress.h"

#include "engine/content/Installation.h"

namespace Vantor::LocatablesAssets {

bool DownloadObserverBase::Counts(const ActiveAssetRequest& request) const {
    return request.RequestType == AssetRequestType::Download && request.Priority == _priorityToListenFor &&
           request.DownloadSizeBytes > 0;
}

void DownloadObserverBase::BroadcastStatus(AssetDownloadStatus status) {
    _data.Status = status;
    _statusEvent(_data);
}

void DownloadObserverBase::NotifyAssetRequestCreated(ActiveAssetRequest& request) {
    if (!Counts(request)) return;
    if (_activeRequests.empty()) {
        _data.NormalizedPercentComplete = 0;
        BroadcastStatus(AssetDownloadStatus::Active);
        _progressEvent(_data);
    }
    _activeRequests.try_emplace(request.Id(), request.shared_from_this());
}

void DownloadObserverBase::NotifyDownloadQueueStateChanged(ResourcePriority priority, bool isActive) {
    if (priority == _priorityToListenFor)
        BroadcastStatus(isActive ? AssetDownloadStatus::Active : AssetDownloadStatus::Paused);
}

void AssetDownloadProgressObserver::NotifyAssetRequestCreated(ActiveAssetRequest& request) {
    if (!Counts(request) || IsObserved(request)) return;
    _data.BytesToDownload += request.DownloadSizeBytes;
    _data.Status = AssetDownloadStatus::Active;
    ++_unfinishedRequestsCount;
    DownloadObserverBase::NotifyAssetRequestCreated(request);
}

void AssetDownloadProgressObserver::NotifyAssetRequestProgress(ActiveAssetRequest& request) {
    if (!IsObserved(request)) return;
    RecomputeProgress();
    _progressEvent(_data);
}

void AssetDownloadProgressObserver::NotifyAssetRequestCompleted(ActiveAssetRequest& request) {
    if (!IsObserved(request)) return;
    RecomputeProgress();
    CountFinished();
}

void AssetDownloadProgressObserver::NotifyAssetRequestFailed(ActiveAssetRequest& request) {
    if (!IsObserved(request)) return;
    _data.BytesToDownload -= request.DownloadSizeBytes;
    _activeRequests.erase(request.Id());
    CountFinished();
}

void AssetDownloadProgressObserver::RecomputeProgress() {
    float sum = 0;
    for (const auto& [id, request] : _activeRequests)
        sum += request->NormalizedRequestProgress();
    _data.NormalizedPercentComplete = sum / _activeRequests.size();
}

void AssetDownloadProgressObserver::CountFinished() {
    if (--_unfinishedRequestsCount > 0) return;
    _activeRequests.clear();
    BroadcastStatus(AssetDownloadStatus::Complete);
}

void BackgroundDownloadProgressObserver::NotifyAssetRequestCompleted(ActiveAssetRequest& request) {
    if (!IsObserved(request)) return;
    const int64_t missing = Engine::Content::DownloadSize(Engine::Content::CurrentCatalog().All());
    _data.NormalizedPercentComplete = 1 - float(missing) / _data.BytesToDownload;
    _progressEvent(_data);
}

void BackgroundDownloadProgressObserver::NotifyDownloadQueueStateChanged(ResourcePriority priority,
                                                                         bool isActive) {
    if (_data.Status != AssetDownloadStatus::Complete)
        DownloadObserverBase::NotifyDownloadQueueStateChanged(priority, isActive);
}

void BackgroundDownloadProgressObserver::NotifyDownloadBatchProcessingStateChanged(bool isActive,
                                                                                   int64_t bytes) {
    _data.BytesToDownload = bytes;
    if (!isActive) _activeRequests.clear();
    BroadcastStatus(isActive ? AssetDownloadStatus::Active : AssetDownloadStatus::Complete);
}

}  // namespace Vantor::LocatablesAssets
