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

// Returns where the assets of a key are stored. The key is an address or the name of an asset set. An unknown
// key is logged, and has no locations.
Locations ProvideResourceLocationsForKey(std::string_view key);

// A request for assets, with its callbacks. The object stays the same through all retries.
class AssetRequest {
  public:
    AssetRequest& AddAsset(std::string_view address);

    bool IsDone() const { return _isDone; }
    bool IsCanceled() const;  // also true if the owner of the callbacks is destroyed
    void Cancel();

    // These two functions end the request and call back. They do nothing if the request has ended already.
    void FinalizeRequest(const ResourceCollection& collection);
    void FailRequest(const ResourceError& error);

    const uint32_t Id = ++_assetRequestUniqueId;
    Locations AssetsToRequest;
    Larkhill::Callback<ResourceCollection> CompleteCallback;
    // Used in place of CompleteCallback if only one asset is wanted.
    Larkhill::Callback<ResourceHandle> FirstHandleCallback;
    Larkhill::Callback<const ResourceError&> ErrorCallback;
    ResourceCollection Collection;

    // These two fields are only set for AssetRequestType::Get.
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

// Observes the requests of the asset system. If a request is tried again, each attempt is reported.
// NotifyAssetRequestCompleted is called before the request's own callback.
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

// Passes each notice on to all observers, in the order in which they were added.
class AssetSystemCentralObserver {
  public:
    void AddObserver(std::shared_ptr<IActiveAssetRequestObserver> observer) {
        _observers.push_back(std::move(observer));
    }

    template <class... Parameters, class... Arguments>
    void Notify(void (IActiveAssetRequestObserver::*notice)(Parameters...), Arguments&&... arguments) const {
        for (const auto& observer : _observers)
            (*observer.*notice)(arguments...);
    }

    // Ends the requests that report to this object: from now on, they ignore the results of their operations.
    void OnSoftReset() {
        _isReset = true;
        _observers.clear();  // breaks a cycle: observers hold requests, which hold this object
    }
    bool IsReset() const { return _isReset; }

  private:
    std::vector<std::shared_ptr<IActiveAssetRequestObserver>> _observers;
    bool _isReset = false;
};

// One attempt at a request. The attempt ends when all of its operations are done, or as soon as one of them
// has failed. Until then, the listeners of the operations keep the attempt alive.
class ActiveAssetRequest : public std::enable_shared_from_this<ActiveAssetRequest> {
  public:
    ActiveAssetRequest(std::shared_ptr<AssetRequest> request, AssetRequestType type,
                       ResourcePriority priority, std::shared_ptr<const AssetSystemCentralObserver> observer);

    // Starts the attempt. `operations` fetch the assets: there is one operation for each location, or a
    // single one for a whole download. The attempt may complete before this function returns.
    void Process(std::vector<OperationPointer> operations);
    void NotifyProgress();

    uint32_t Id() const { return Request->Id; }
    bool Canceled() const { return Request->IsCanceled(); }
    const Locations& RequestedLocations() const { return Request->AssetsToRequest; }
    size_t NumRequestsToComplete() const { return _operations.size(); }
    size_t CompletedRequestsCount() const { return _completedCount; }
    float NormalizedRequestProgress() const;
    const FailedHandleData& MostRecentlyFailedHandle() const { return _failure; }

    void OnRequestCannotBeRecovered();  // calls the ErrorCallback of the request

    const std::shared_ptr<AssetRequest> Request;
    const AssetRequestType RequestType;
    const ResourcePriority Priority;
    const int64_t DownloadSizeBytes;  // measured when the attempt began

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
