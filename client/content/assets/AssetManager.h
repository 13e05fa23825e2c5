#pragma once

#include <optional>

#include "client/content/assets/AssetCacheStore.h"
#include "client/content/assets/AssetEvents.h"
#include "client/content/assets/BackgroundDownloadBatcher.h"

namespace Tallow {
class IExternalAllocationReporter;
}

namespace Vantor::LocatablesAssets {

// The tunables of the asset system, as they are at the moment.
class IAssetSystemNvsContext {
  public:
    Larkhill::Event<> OnValuesChanged;  // of the parallel requests

    virtual int32_t DownloadTimeoutInSeconds() const = 0;
    virtual int32_t BundleRedirectLimit() const = 0;
    virtual int32_t BundleRetryCount() const = 0;
    virtual int32_t AssetBundleMaxParallelBackgroundRequests() const = 0;
};

// What the asset system works with. All that it points to outlives the manager's reset.
struct AssetManagementContext {
    static constexpr int32_t DefaultBucketId = 0;  // the one of the AssetCache

    IAssetSystemNvsContext* NvsContext = nullptr;
    AssetCacheStore* AssetPreloader = nullptr;  // by game state
    AssetCacheStore* AssetCache = nullptr;      // for released instances; without it they are destroyed
    Tallow::IExternalAllocationReporter* AllocationReporter = nullptr;
    bool BatchesBackgroundDownloads = true;
    std::vector<std::shared_ptr<IActiveAssetRequestObserver>> CustomAssetSystemObservers;
    std::string CacheFolder;  // for downloads
};

// The asset system of one boot: turns requests into operations of the engine's catalog, or serves them from
// its caches. A request without locations is a mistake, and throws. The game talks to IAssetManager instead.
class AssetManager final : public Larkhill::Object {
  public:
    using RequestPointer = std::shared_ptr<AssetRequest>;

    AssetManager(AssetManagementContext context, AssetEvents& events);
    ~AssetManager() override { SoftReset(); }

    static AssetManager* Current() { return _current; }  // none between a reset and the next boot
    static void ReleaseHandle(const OperationPointer& operation);

    void GetAssetsAsync(RequestPointer request, ResourcePriority priority);
    void PreloadAssetsAsync(RequestPointer request, int32_t registeredOwner, bool includeDownloads);
    void DownloadAssetsAsync(RequestPointer request, ResourcePriority priority);
    void DownloadAssetsBackgroundAsync(RequestPointer request);
    void RetryRequest(const ActiveAssetRequest& failed);

    void SetBackgroundDownloadingActive(bool isActive);
    int64_t CalculateSizeOfAssetsRemainingToDownload(std::string_view label);  // -1 for an unknown one

    // Releases all that was ever loaded, also what the game still holds; no request calls back any more.
    void SoftReset();

  private:
    std::shared_ptr<ActiveAssetRequest> Begin(RequestPointer request, AssetRequestType type,
                                              ResourcePriority priority);
    OperationPointer Start(const std::shared_ptr<Engine::Content::Location>& location,
                           const ActiveAssetRequest& request) const;
    void OnNvsValueChanged();

    static inline AssetManager* _current = nullptr;

    const AssetManagementContext _context;
    const std::shared_ptr<AssetSystemCentralObserver> _observer =
        std::make_shared<AssetSystemCentralObserver>();
    std::optional<BackgroundDownloadBatcher> _batcher;
};

}  // namespace Vantor::LocatablesAssets
