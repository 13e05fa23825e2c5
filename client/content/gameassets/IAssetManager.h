#pragma once

#include "client/content/assets/ResourceHandle.h"
#include "client/content/gameassets/AssetSet.h"
#include "client/foundation/events/Callback.h"

namespace Vantor::LocatablesAssets {
class AssetRequest;
struct AssetEvents;
struct CatalogVersionUpdateArgs;
}  // namespace Vantor::LocatablesAssets

namespace Tallow {

enum class TallowGameStateId : int32_t;

// Lists the assets and asset sets that a caller wants from the asset manager. If an address is added twice,
// the caller gets two instances.
class AssetRequest {
  public:
    AssetRequest() = default;
    AssetRequest(AssetSet set) { AddAssetSet(set); }
    explicit AssetRequest(std::vector<std::string> addresses) : _assetsToRequest(std::move(addresses)) {}

    AssetRequest& AddAsset(const std::string& assetName, uint32_t instanceQuantity = 1);  // 0 counts as 1
    AssetRequest& AddAssets(const std::vector<std::string>& assetNames);
    AssetRequest& AddAssetSet(AssetSet set);
    AssetRequest& AddAssetSets(const std::vector<AssetSet>& sets);

    const std::vector<std::string>& AssetsToRequest() const { return _assetsToRequest; }

  private:
    std::vector<std::string> _assetsToRequest;
};

// A handle to a request. It may be kept after the request is done. An empty handle counts as done.
class ResourceLoadRequest {
  public:
    ResourceLoadRequest() = default;
    explicit ResourceLoadRequest(std::shared_ptr<Vantor::LocatablesAssets::AssetRequest> request)
        : _request(std::move(request)) {}

    bool IsDone() const;  // true if the request has called back or was cancelled
    // Prevents the callback, and releases the assets unless they were only preloaded. Does nothing if the
    // request is done.
    void Cancel();
    ResourceCollection Collection() const;  // empty until the request is done

  private:
    std::shared_ptr<Vantor::LocatablesAssets::AssetRequest> _request;
};

// Loads assets. For a template, the result is a new instance; for everything else, it is the shared asset:
//
//     _load = _assets->GetAsset("prefab.ui_Shop", {this, [this](ResourceHandle shop) { _shop = shop; }});
//     ...
//     _load.Cancel();
//     _shop.Release();
//
// The callback is usually called at the start of the next frame, but may be called before the function
// returns. If an earlier instance was released, it is used again as it was left, and is not put under
// `parent`. If the owner of the callback is destroyed, the assets are released. If a load fails, the player
// is asked to retry. `onError` is called when too many retries have failed, or at once if none of the
// requested addresses exists.
class IAssetManager {
  public:
    using OnHandle = Larkhill::Callback<ResourceHandle>;
    using OnCollection = Larkhill::Callback<ResourceCollection>;
    using OnError = Larkhill::Callback<const ResourceError&>;

    virtual bool DoesAssetExist(std::string_view assetName) const = 0;

    virtual ResourceLoadRequest GetAsset(const std::string& assetName, OnHandle onLoaded,
                                         OnError onError = {}, bool enabled = true,
                                         Engine::SceneObject* parent = nullptr) = 0;
    virtual ResourceLoadRequest GetAssets(const AssetRequest& request, OnCollection onLoaded,
                                          OnError onError = {}, bool enabled = true,
                                          Engine::SceneObject* parent = nullptr) = 0;
    // Like GetAssets, but goes ahead of all other requests. Use it while a loading screen is shown.
    virtual ResourceLoadRequest GetAssetsBlocking(const AssetRequest& request, OnCollection onLoaded,
                                                  OnError onError = {}, bool enabled = true,
                                                  Engine::SceneObject* parent = nullptr) = 0;

    // Loads assets before they are needed in the game state `registeredOwner`. Requests during that state get
    // the assets at once. When the state is exited, the assets that were not requested are released.
    virtual ResourceLoadRequest PreloadAssets(const AssetRequest& request, TallowGameStateId registeredOwner,
                                              bool includeDownloads, Larkhill::Callback<> onDone,
                                              OnError onError = {}) = 0;

    // ---- Bringing bundles to the device, without loading anything

    virtual void DownloadAssetsBlocking(const AssetRequest& request, Larkhill::Callback<> onDone) = 0;
    virtual void DownloadAssetsNonBlocking(AssetSet set, Larkhill::Callback<> onDone) = 0;
    virtual void SetBackgroundDownloadingActive(bool isActive) = 0;
    virtual bool IsProcessingDownloadsOfPriority(ResourcePriority priority) const = 0;
    virtual int64_t CalculateSizeOfAssetsRemainingToDownload() = 0;  // in bytes
    virtual Vantor::LocatablesAssets::AssetEvents& Events() = 0;

    virtual void CheckForAssetCatalogVersionUpdate(
        const Vantor::LocatablesAssets::CatalogVersionUpdateArgs& args) = 0;
};

}  // namespace Tallow
