#pragma once

#include "client/content/assets/AssetEvents.h"
#include "client/content/gameassets/IAssetManager.h"
#include "client/foundation/injection/ILifecycleAware.h"
#include "client/foundation/steps/IInitializable.h"

namespace Vantor::LocatablesAssets {
class AssetManager;
}

namespace Tallow {

class IFrameEventNotifierSystem;
class TallowAssetSystemContextProvider;

// Starts the asset system of a boot, and passes the game's requests on to it. After the reset, all requests
// are ignored.
class TallowAssetManager final : public Larkhill::Object,
                                 public IAssetManager,
                                 public IInitializable,
                                 public Larkhill::ILifecycleAware {
    INJECTABLE();

  public:
    TallowAssetManager();
    ~TallowAssetManager() override;

    void Initialize(Larkhill::Callback<> onInitialized) override;
    void OnAppReset() override;

    bool DoesAssetExist(std::string_view assetName) const override;
    ResourceLoadRequest GetAsset(const std::string& assetName, OnHandle onLoaded, OnError onError,
                                 bool enabled, Engine::SceneObject* parent) override;
    ResourceLoadRequest GetAssets(const AssetRequest& request, OnCollection onLoaded, OnError onError,
                                  bool enabled, Engine::SceneObject* parent) override;
    ResourceLoadRequest GetAssetsBlocking(const AssetRequest& request, OnCollection onLoaded, OnError onError,
                                          bool enabled, Engine::SceneObject* parent) override;
    ResourceLoadRequest PreloadAssets(const AssetRequest& request, TallowGameStateId registeredOwner,
                                      bool includeDownloads, Larkhill::Callback<> onDone,
                                      OnError onError) override;
    void DownloadAssetsBlocking(const AssetRequest& request, Larkhill::Callback<> onDone) override;
    void DownloadAssetsNonBlocking(AssetSet set, Larkhill::Callback<> onDone) override;
    void SetBackgroundDownloadingActive(bool isActive) override;
    bool IsProcessingDownloadsOfPriority(ResourcePriority priority) const override;
    int64_t CalculateSizeOfAssetsRemainingToDownload() override;
    Vantor::LocatablesAssets::AssetEvents& Events() override { return _events; }
    void CheckForAssetCatalogVersionUpdate(
        const Vantor::LocatablesAssets::CatalogVersionUpdateArgs& args) override;

  private:
    Vantor::LocatablesAssets::AssetManager& Package() const;
    ResourceLoadRequest Get(const AssetRequest& request, OnCollection onCollection, OnHandle onHandle,
                            OnError onError, bool enabled, Engine::SceneObject* parent,
                            ResourcePriority priority);

    TallowAssetSystemContextProvider* _contextProvider = nullptr;
    IFrameEventNotifierSystem* _frames = nullptr;
    Vantor::LocatablesAssets::AssetEvents _events;
    std::unique_ptr<Vantor::LocatablesAssets::AssetManager> _package;
    bool _isReset = false;
};

}  // namespace Tallow
