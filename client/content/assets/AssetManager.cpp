#include "client/content/assets/AssetManager.h"

#include "client/content/assets/DownloadProgress.h"
#include "client/foundation/log/TallowLog.h"
#include "client/foundation/util/SceneObjectPool.h"
#include "engine/content/Downloads.h"
#include "engine/content/Installation.h"
#include "engine/content/Operation.h"
#include "engine/core/SceneObject.h"

namespace Vantor::LocatablesAssets {

using Engine::Content::Operation;
using Tallow::LogCategory;

namespace {

void LogFailedOperation(const Operation& operation) {
    Tallow::TallowLog::Error(LogCategory::Assets, "ContentError encountered in operation " +
                                                      operation.DebugName() + ": " + operation.Error());
}

}  // namespace

AssetManager::AssetManager(AssetManagementContext context, AssetEvents& events)
    : _context(std::move(context)) {
    if (_current) _current->SoftReset();
    _current = this;

    auto& progress = events.OnBackgroundDownloadProgressUpdated;
    auto& status = events.OnBackgroundDownloadStatusChanged;
    if (_context.BatchesBackgroundDownloads) {
        _batcher.emplace(_context.NvsContext->AssetBundleMaxParallelBackgroundRequests(), *_observer,
                         [this](RequestPointer batch) { DownloadAssetsAsync(batch, ResourcePriority::Low); });
        _observer->AddObserver(
            std::make_shared<BackgroundDownloadProgressObserver>(ResourcePriority::Low, progress, status));
    } else {
        _observer->AddObserver(
            std::make_shared<AssetDownloadProgressObserver>(ResourcePriority::Low, progress, status));
    }
    _observer->AddObserver(std::make_shared<AssetDownloadProgressObserver>(
        ResourcePriority::VeryHigh, events.OnBlockingLoadProgressUpdated,
        events.OnBlockingLoadStatusChanged));
    for (const auto& observer : _context.CustomAssetSystemObservers)
        _observer->AddObserver(observer);

    Larkhill::Subscribe<&AssetManager::OnNvsValueChanged>(_context.NvsContext->OnValuesChanged, this);
    OnNvsValueChanged();
    Engine::Content::OpenInstalled(_context.CacheFolder);
    Operation::SetObserver(
        {LogFailedOperation, [reporter = _context.AllocationReporter](const auto& location, bool isMade) {
             if (isMade)
                 reporter->ReportMemoryAllocated(location.address, true);
             else
                 reporter->ReportMemoryFreed(location.address, true);
         }});
}

void AssetManager::OnNvsValueChanged() {
    Engine::Content::Downloads::SetParallelLimit(
        _context.NvsContext->AssetBundleMaxParallelBackgroundRequests());
}

void AssetManager::ReleaseHandle(const OperationPointer& operation) {
    AssetCacheStore* cache = _current ? _current->_context.AssetCache : nullptr;
    Engine::SceneObject* instance = operation->Instance();
    if (!cache || !instance) return operation->Release();

    instance->SetActive(false);
    instance->SetParent(nullptr);
    // SetParent does nothing if the instance is being destroyed. Then the instance still has its parent, and
    // can't be used again.
    if (instance->Parent()) return operation->Release();
    cache->RegisterAssetResource(AssetManagementContext::DefaultBucketId, operation);
}

// Creates an attempt at the request, and sets the priority, the automatic retries and the time-out of its
// bundles. Requests of the type Download have no automatic retries and no time-out.
std::shared_ptr<ActiveAssetRequest> AssetManager::Begin(RequestPointer request, AssetRequestType type,
                                                        ResourcePriority priority) {
    if (request->AssetsToRequest.empty())
        throw std::invalid_argument(
            "Empty Asset Request was sent to the asset system. This is not supported and doesn't make "
            "sense.");

    const bool isDownload = type == AssetRequestType::Download;
    const IAssetSystemNvsContext& values = *_context.NvsContext;
    for (const auto& location : request->AssetsToRequest) {
        location->priority = std::max(location->priority, int32_t(priority));
        for (const auto& bundle : location->bundles) {
            bundle->priority = std::max(bundle->priority, int32_t(priority));
            bundle->retryCount = isDownload ? 0 : values.BundleRetryCount();
            bundle->redirectLimit = isDownload ? 0 : values.BundleRedirectLimit();
            bundle->timeoutInSeconds = isDownload ? 0 : values.DownloadTimeoutInSeconds();
        }
    }
    return std::make_shared<ActiveAssetRequest>(std::move(request), type, priority, _observer);
}

OperationPointer AssetManager::Start(const std::shared_ptr<Engine::Content::Location>& location,
                                     const ActiveAssetRequest& request) const {
    AssetCacheStore* preloads =
        request.RequestType == AssetRequestType::Get ? _context.AssetPreloader : nullptr;
    for (AssetCacheStore* cache : {_context.AssetCache, preloads})
        if (auto ready = cache ? cache->WithdrawHandleForActiveState(*location) : nullptr) return ready;
    return Operation::Load(location, request.Request->Parent);
}

void AssetManager::GetAssetsAsync(RequestPointer request, ResourcePriority priority) {
    auto active = Begin(request, AssetRequestType::Get, priority);
    std::vector<OperationPointer> operations;
    for (const auto& location : request->AssetsToRequest)
        operations.push_back(Start(location, *active));
    active->Process(std::move(operations));
}

void AssetManager::PreloadAssetsAsync(RequestPointer request, int32_t registeredOwner,
                                      bool includeDownloads) {
    if (!_context.AssetPreloader)
        throw std::logic_error("Unable to preload assets without a preload controller");
    if (!includeDownloads)
        std::erase_if(request->AssetsToRequest,
                      [](const auto& location) { return Engine::Content::DownloadSize({location}) > 0; });
    if (request->AssetsToRequest.empty()) return request->FinalizeRequest({});

    auto active = Begin(request, AssetRequestType::Preload, ResourcePriority::Medium);
    std::vector<OperationPointer> operations;
    for (const auto& location : request->AssetsToRequest)
        _context.AssetPreloader->RegisterAssetResource(registeredOwner,
                                                       operations.emplace_back(Start(location, *active)));
    active->Process(std::move(operations));
}

void AssetManager::DownloadAssetsAsync(RequestPointer request, ResourcePriority priority) {
    auto active = Begin(request, AssetRequestType::Download, priority);
    active->Process({Operation::Download(request->AssetsToRequest, [active] { active->NotifyProgress(); })});
}

void AssetManager::DownloadAssetsBackgroundAsync(RequestPointer request) {
    if (_batcher)
        _batcher->DownloadAssetsInBackground(std::move(request));
    else
        DownloadAssetsAsync(std::move(request), ResourcePriority::Low);
}

void AssetManager::RetryRequest(const ActiveAssetRequest& failed) {
    const auto priority =
        failed.Priority == ResourcePriority::VeryHigh ? failed.Priority : ResourcePriority::Medium;
    if (failed.RequestType == AssetRequestType::Download)
        DownloadAssetsAsync(failed.Request, priority);
    else if (failed.RequestType == AssetRequestType::Get)
        GetAssetsAsync(failed.Request, priority);
    else
        Tallow::TallowLog::Error(LogCategory::Assets, "Encountered an unfamiliar request type: Preload");
}

void AssetManager::SetBackgroundDownloadingActive(bool isActive) {
    Engine::Content::Downloads::SetPaused(int32_t(ResourcePriority::Low), !isActive);
    _observer->Notify(&IActiveAssetRequestObserver::NotifyDownloadQueueStateChanged, ResourcePriority::Low,
                      isActive);
}

int64_t AssetManager::CalculateSizeOfAssetsRemainingToDownload(std::string_view label) {
    const auto locations = Engine::Content::Locate(label);
    if (!locations) {
        Tallow::TallowLog::Exception(
            LogCategory::Assets,
            std::logic_error("Unable to get download size of assets with label: " + std::string(label)));
        return -1;
    }
    return Engine::Content::DownloadSize(*locations);
}

void AssetManager::SoftReset() {
    if (_current != this) return;
    _current = nullptr;
    _observer->OnSoftReset();
    Operation::SetObserver({});
    Engine::Content::Downloads::Reset();
    Operation::ReleaseAll();
}

}  // namespace Vantor::LocatablesAssets
