#pragma once

#include <map>

#include "client/content/assets/AssetEvents.h"
#include "client/content/assets/AssetRequest.h"

namespace Vantor::LocatablesAssets {

// Turns the notices about the downloads of one priority into events. Requests that have nothing to download
// are ignored.
class DownloadObserverBase : public IActiveAssetRequestObserver {
  public:
    DownloadObserverBase(ResourcePriority priority, DownloadEvent& progressEvent, DownloadEvent& statusEvent)
        : _priorityToListenFor(priority), _progressEvent(progressEvent), _statusEvent(statusEvent) {}

    void NotifyAssetRequestCreated(ActiveAssetRequest& request) override;
    void NotifyDownloadQueueStateChanged(ResourcePriority priority, bool isActive) override;

  protected:
    bool Counts(const ActiveAssetRequest& request) const;
    bool IsObserved(const ActiveAssetRequest& request) const {
        return Counts(request) && _activeRequests.contains(request.Id());
    }
    void BroadcastStatus(AssetDownloadStatus status);

    const ResourcePriority _priorityToListenFor;
    DownloadEvent& _progressEvent;
    DownloadEvent& _statusEvent;
    AssetDownloadEventData _data;
    std::map<uint32_t, std::shared_ptr<ActiveAssetRequest>> _activeRequests;
};

// Reports the progress of downloads that are not split into batches: the mean progress of the current
// requests, and the total size of all downloads of this boot.
class AssetDownloadProgressObserver final : public DownloadObserverBase {
  public:
    using DownloadObserverBase::DownloadObserverBase;

    void NotifyAssetRequestCreated(ActiveAssetRequest& request) override;
    void NotifyAssetRequestProgress(ActiveAssetRequest& request) override;
    void NotifyAssetRequestCompleted(ActiveAssetRequest& request) override;
    void NotifyAssetRequestFailed(ActiveAssetRequest& request) override;

  private:
    void RecomputeProgress();
    void CountFinished();

    int _unfinishedRequestsCount = 0;
};

// Reports the progress of downloads that are split into batches: the bytes that have arrived, divided by all
// bytes that were missing at the start.
class BackgroundDownloadProgressObserver final : public DownloadObserverBase {
  public:
    using DownloadObserverBase::DownloadObserverBase;

    void NotifyAssetRequestCompleted(ActiveAssetRequest& request) override;
    void NotifyDownloadQueueStateChanged(ResourcePriority priority, bool isActive) override;
    void NotifyDownloadBatchProcessingStateChanged(bool isActive, int64_t bytes) override;
};

}  // namespace Vantor::LocatablesAssets
