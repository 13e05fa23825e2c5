#pragma once

#include <optional>

#include "client/content/assets/AssetCacheStore.h"
#include "client/content/assets/AssetEvents.h"
#include "client/content/assets/BackgroundDownloadBatcher.h"

namespace Tallow {
class IExternalAllocationReporter;
}

namespace Vantor::LocatablesAssets {

// The settings of the asset system, which may change at any time.
class IAssetSystemNvsContext {
  public:
    Larkhill::Event<> OnValuesChanged;  // raised when AssetBundleMaxParallelBackgroundRequests changes

    virtual int32_t DownloadTimeoutInSeconds() const = 0;
    virtual int32_t BundleRedirectLimit() const = 0;
    virtual int32_t BundleRetryCount() const = 0;
    virtual int32_t AssetBundleMaxParallelBackgroundRequests() const = 0;
};

// Tells the asset system which settings, caches and observers of the game it uses. The objects behind the
// pointers must live until SoftReset.
struct AssetManagementContext {
    static constexpr int32_t DefaultBucketId = 0;  // the only bucket of AssetCache

    IAssetSystemNvsContext* NvsContext = nullptr;
    AssetCacheStore* AssetPreloader = nullptr;  // keeps the preloaded assets of each game state
    AssetCacheStore* AssetCache = nullptr;      // keeps released instances; null: destroys them
    Tallow::IExternalAllocationReporter* AllocationReporter = nullptr;
    bool BatchesBackgroundDownloads = true;
    std::vector<std::shared_ptr<IActiveAssetRequestObserver>> CustomAssetSystemObservers;
    std::string CacheFolder;  // the folder for downloads
};

// The asset system of one boot. It loads assets through the engine's catalog, or serves them from its caches.
// GetAssetsAsync and DownloadAssetsAsync throw if the request has no locations. The game itself uses
// IAssetManager.
class AssetManager final : public Larkhill::Object {
  public:
    using RequestPointer = std::shared_ptr<AssetRequest>;

    AssetManager(AssetManagementContext context, AssetEvents& events);
    ~AssetManager() override { SoftReset(); }

    static AssetManager* Current() { return _current; }  // null between a reset and the next boot
    static void ReleaseHandle(const OperationPointer& operation);

    void GetAssetsAsync(RequestPointer request, ResourcePriority priority);
    void PreloadAssetsAsync(RequestPointer request, int32_t registeredOwner, bool includeDownloads);
    void DownloadAssetsAsync(RequestPointer request, ResourcePriority priority);
    void DownloadAssetsBackgroundAsync(RequestPointer request);
    void RetryRequest(const ActiveAssetRequest& failed);

    void SetBackgroundDownloadingActive(bool isActive);
    int64_t CalculateSizeOfAssetsRemainingToDownload(std::string_view label);  // -1 if the label is unknown

    // Ends the asset system of this boot. Releases all assets, even those that the game still uses. Requests
    // that are in progress never call back.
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
