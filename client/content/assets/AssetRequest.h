#pragma once

#include <functional>

#include "client/content/assets/ResourceHandle.h"
#include "client/foundation/events/Callback.h"
#include "engine/content/Catalog.h"
#include "engine/core/Ref.h"

namespace Vantor::LocatablesAssets {

using Engine::Content::Locations;
using Tallow::ResourceCollection;
using Tallow::ResourceError;
using Tallow::ResourceHandle;
using Tallow::ResourcePriority;
using OperationPointer = std::shared_ptr<Engine::Content::Operation>;

// The locations of an address or a set. A key that is neither is logged, and has none.
Locations ProvideResourceLocationsForKey(std::string_view key);

// What somebody wants, and how to answer. It stays the same through all retries.
class AssetRequest {
  public:
    AssetRequest& AddAsset(std::string_view address);

    bool IsDone() const { return _isDone; }
    bool IsCanceled() const;  // or nobody is left to hear of it
    void Cancel();

    // Each answers only if neither has.
    void FinalizeRequest(const ResourceCollection& collection);
    void FailRequest(const ResourceError& error);

    const uint32_t Id = ++_assetRequestUniqueId;
    Locations AssetsToRequest;
    Larkhill::Callback<ResourceCollection> CompleteCallback;
    Larkhill::Callback<ResourceHandle> FirstHandleCallback;  // in its place, for a request of one asset
    Larkhill::Callback<const ResourceError&> ErrorCallback;
    ResourceCollection Collection;

    // For gets.
    Engine::Ref<Engine::SceneObject> Parent;
    bool ActiveStateForAssetsToSetOnComplete = true;

  private:
    static inline uint32_t _assetRequestUniqueId = 0;

    bool _isDone = false, _isCanceled = false;
};

enum class AssetRequestType : int32_t { Download, Get, Preload };

struct FailedHandleData {
    std::string Name;
    std::string OperationException;
};

class ActiveAssetRequest;

// Hears of each attempt at each request; of its completion before the one who made it.
class IActiveAssetRequestObserver {
  public:
    virtual ~IActiveAssetRequestObserver() = default;

    virtual void NotifyAssetRequestCreated(ActiveAssetRequest&) {}
    virtual void NotifyAssetRequestProgress(ActiveAssetRequest&) {}
    virtual void NotifyAssetRequestCompleted(ActiveAssetRequest&) {}
    virtual void NotifyAssetRequestFailed(ActiveAssetRequest&) {}
    virtual void NotifyDownloadQueueStateChanged(ResourcePriority, [[maybe_unused]] bool isActive) {}
    virtual void NotifyDownloadBatchProcessingStateChanged([[maybe_unused]] bool isActive,
                                                           [[maybe_unused]] int64_t bytes) {}
};

// Passes each notice on to all observers, in the order in which they came.
class AssetSystemCentralObserver {
  public:
    void AddObserver(std::shared_ptr<IActiveAssetRequestObserver> observer) {
        _observers.push_back(std::move(observer));
    }

    template <class... Parameters, class... Arguments>
    void Notify(void (IActiveAssetRequestObserver::*notice)(Parameters...), Arguments&&... arguments) const {
        for (size_t i = 0; i < _observers.size(); ++i)
            (*std::shared_ptr(_observers[i]).*notice)(arguments...);  // a copy: it may bring about the reset
    }

    // From now on no request that reports here goes on.
    void OnSoftReset() {
        _isReset = true;
        _observers.clear();  // they hold requests, which hold this
    }
    bool IsReset() const { return _isReset; }

  private:
    std::vector<std::shared_ptr<IActiveAssetRequestObserver>> _observers;
    bool _isReset = false;
};

// One attempt at a request: follows its operations to their end. Their listeners keep it alive.
class ActiveAssetRequest : public std::enable_shared_from_this<ActiveAssetRequest> {
  public:
    ActiveAssetRequest(std::shared_ptr<AssetRequest> request, AssetRequestType type,
                       ResourcePriority priority, std::shared_ptr<const AssetSystemCentralObserver> observer);

    // One operation for each location, or one for a whole download. It may complete before this returns.
    void Process(std::vector<OperationPointer> operations);
    void NotifyProgress();

    uint32_t Id() const { return Request->Id; }
    bool Canceled() const { return Request->IsCanceled(); }
    const Locations& RequestedLocations() const { return Request->AssetsToRequest; }
    size_t NumRequestsToComplete() const { return _operations.size(); }
    size_t CompletedRequestsCount() const { return _completedCount; }
    float NormalizedRequestProgress() const;
    const FailedHandleData& MostRecentlyFailedHandle() const { return _failure; }

    void OnRequestCannotBeRecovered();  // tells the one who made it

    const std::shared_ptr<AssetRequest> Request;
    const AssetRequestType RequestType;
    const ResourcePriority Priority;
    const int64_t DownloadSizeBytes;  // as it began

  private:
    void OnLoadComplete(const Engine::Content::Operation& operation);
    void FinalizeRequest();
    void FailRequest(const Engine::Content::Operation& operation);
    void ReleaseAllOps();

    std::shared_ptr<const AssetSystemCentralObserver> _observer;
    std::vector<OperationPointer> _operations;
    size_t _completedCount = 0;
    bool _isProcessing = true;
    FailedHandleData _failure;
};

}  // namespace Vantor::LocatablesAssets
