#include "client/content/assets/AssetRequest.h"

#include "client/foundation/log/TallowLog.h"
#include "engine/content/Installation.h"
#include "engine/content/Operation.h"
#include "engine/core/SceneObject.h"

namespace Vantor::LocatablesAssets {

using Engine::Content::Operation;

Locations ProvideResourceLocationsForKey(std::string_view key) {
    if (auto locations = Engine::Content::Locate(key)) return std::move(*locations);
    Tallow::TallowLog::Error(Tallow::LogCategory::Assets,
                             "Can't load resource locations, Error: There is no asset " + std::string(key));
    return {};
}

AssetRequest& AssetRequest::AddAsset(std::string_view address) {
    for (auto& location : ProvideResourceLocationsForKey(address))
        AssetsToRequest.push_back(std::move(location));
    return *this;
}

bool AssetRequest::IsCanceled() const {
    return _isCanceled || CompleteCallback.IsSilenced() || FirstHandleCallback.IsSilenced();
}

void AssetRequest::Cancel() {
    if (!std::exchange(_isDone, true)) _isCanceled = true;
}

void AssetRequest::FinalizeRequest(const ResourceCollection& collection) {
    if (_isDone) return;
    Collection = collection;
    for (const auto& [address, handles] : std::vector(collection.Entries()))
        for (const ResourceHandle& handle : handles)
            if (Engine::SceneObject* instance = handle.GO())
                instance->SetActive(ActiveStateForAssetsToSetOnComplete);

    // Activating the instances may have run code that cancelled this request.
    if (IsCanceled()) Collection.ReleaseAll();
    if (std::exchange(_isDone, true)) return;
    if (!Collection.IsNullOrEmpty()) FirstHandleCallback(Collection.begin()->second.front());
    CompleteCallback(Collection);
}

void AssetRequest::FailRequest(const ResourceError& error) {
    if (!std::exchange(_isDone, true)) ErrorCallback(error);
}

ActiveAssetRequest::ActiveAssetRequest(std::shared_ptr<AssetRequest> request, AssetRequestType type,
                                       ResourcePriority priority,
                                       std::shared_ptr<const AssetSystemCentralObserver> observer)
    : Request(std::move(request)),
      RequestType(type),
      Priority(priority),
      DownloadSizeBytes(Engine::Content::DownloadSize(Request->AssetsToRequest)),
      _observer(std::move(observer)) {}

void ActiveAssetRequest::Process(std::vector<OperationPointer> operations) {
    _operations = std::move(operations);
    _observer->Notify(&IActiveAssetRequestObserver::NotifyAssetRequestCreated, *this);
    for (const OperationPointer& operation : _operations) {
        if (operation->IsDone())
            OnLoadComplete(*operation);
        else if (operation->IsValid())
            operation->Listen(
                [self = shared_from_this(), done = operation.get()] { self->OnLoadComplete(*done); });
    }
}

void ActiveAssetRequest::NotifyProgress() {
    _observer->Notify(&IActiveAssetRequestObserver::NotifyAssetRequestProgress, *this);
}

float ActiveAssetRequest::NormalizedRequestProgress() const {
    if (_completedCount == _operations.size()) return 1;
    float sum = 0;
    for (const OperationPointer& operation : _operations)
        if (operation->IsValid() && !operation->HasFailed()) sum += operation->PercentComplete();
    return sum / _operations.size();
}

// The preload store may release an operation before it is loaded. Such an operation counts as complete, or
// else its request would wait for ever.
void ActiveAssetRequest::OnLoadComplete(const Operation& operation) {
    if (!_isProcessing || _observer->IsReset()) return;
    if (operation.HasFailed()) return FailRequest(operation);
    ++_completedCount;
    NotifyProgress();
    if (_completedCount == _operations.size()) FinalizeRequest();
}

void ActiveAssetRequest::FinalizeRequest() {
    _isProcessing = false;
    _observer->Notify(&IActiveAssetRequestObserver::NotifyAssetRequestCompleted, *this);

    ResourceCollection collection;
    if (RequestType == AssetRequestType::Download) ReleaseAllOps();
    if (RequestType == AssetRequestType::Get)
        for (const OperationPointer& operation : _operations)
            collection.Add(operation->GetLocation()->address, operation);

    if (Canceled()) {
        Request->Cancel();
        collection.ReleaseAll();
    } else {
        Request->FinalizeRequest(collection);
    }
}

void ActiveAssetRequest::FailRequest(const Operation& operation) {
    _isProcessing = false;
    _failure = {operation.DebugName(), operation.Error()};
    if (RequestType == AssetRequestType::Preload) {
        // Without an ErrorCallback, a failed preload is ignored: the next request for the asset loads it
        // again, and asks the player to retry if that fails too.
        if (Request->ErrorCallback)
            OnRequestCannotBeRecovered();
        else
            Request->FinalizeRequest({});
        return;
    }
    ReleaseAllOps();
    _observer->Notify(&IActiveAssetRequestObserver::NotifyAssetRequestFailed, *this);
    if (Priority == ResourcePriority::Low) OnRequestCannotBeRecovered();
}

void ActiveAssetRequest::ReleaseAllOps() {
    for (const OperationPointer& operation : _operations)
        operation->Release();
}

void ActiveAssetRequest::OnRequestCannotBeRecovered() {
    Request->FailRequest({.ResourceName = _failure.Name, .ErrorMessage = _failure.OperationException});
}

}  // namespace Vantor::LocatablesAssets
