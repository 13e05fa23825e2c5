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

// What to ask the asset manager for: addresses and sets. An address that stands twice asks for two instances.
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

// A request that was made. It may be kept for as long as one likes; an empty one is done.
class ResourceLoadRequest {
  public:
    ResourceLoadRequest() = default;
    explicit ResourceLoadRequest(std::shared_ptr<Vantor::LocatablesAssets::AssetRequest> request)
        : _request(std::move(request)) {}

    bool IsDone() const;  // it has called back, or was cancelled
    void Cancel();        // it never calls back, and what it brings is released; nothing if it is done
    ResourceCollection Collection() const;  // empty until it has come

  private:
    std::shared_ptr<Vantor::LocatablesAssets::AssetRequest> _request;
};

// Loads what the game shows. A template comes as a new instance, everything else as the shared asset:
//
//     _load = _assets->GetAsset("prefab.ui_Shop", {this, [this](ResourceHandle shop) { _shop = shop; }});
//     ...
//     _load.Cancel();
//     _shop.Release();
//
// The answer usually comes at the start of the next frame, but may come before the call returns. An instance
// that was released earlier is handed out again as it was left, and not under `parent`. What comes for an
// owner that is gone is released. A load that fails asks the player to retry; `onError` hears only of the
// last failure, or at once of addresses that are not there.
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
    // The same before all others, for one who waits behind a loading screen.
    virtual ResourceLoadRequest GetAssetsBlocking(const AssetRequest& request, OnCollection onLoaded,
                                                  OnError onError = {}, bool enabled = true,
                                                  Engine::SceneObject* parent = nullptr) = 0;

    // Gets that are made while that state is entered find these ready; the rest goes when it is left.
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
