#pragma once

#include <functional>
#include <set>

#include "client/content/gameassets/IAssetManager.h"

namespace Tallow {

// Loads one asset, and keeps it until it is replaced. If another asset is requested, the old one stays until
// the new one is loaded. A load does not call back if a newer load is started before the old one is done. The
// loader's owner must call CancelAndReleaseAll at the end.
class BinderSingleAssetLoader final : public Larkhill::Object {
  public:
    explicit BinderSingleAssetLoader(IAssetManager* assetManager) : _assetManager(assetManager) {}

    void LoadAsset(const std::string& assetId, IAssetManager::OnHandle onLoaded, bool enableAsset = true,
                   Larkhill::Callback<> onFailure = {});
    // Calls back at once if this asset is already loaded.
    void LoadAssetWithoutReload(const std::string& assetId, IAssetManager::OnHandle onLoaded,
                                bool enableAsset = true, Larkhill::Callback<> onFailure = {});
    void CancelAndReleaseAll();

    bool IsLoadingAsset() const { return !_request.IsDone(); }
    static bool IsPrefabValid(std::string_view prefabId) { return !prefabId.empty(); }

  private:
    void ResourceLoadRequestComplete(ResourceHandle resource);
    void ResourceLoadRequestFailed(const ResourceError& error);

    IAssetManager* _assetManager;
    ResourceLoadRequest _request;
    ResourceHandle _handle;
    IAssetManager::OnHandle _onLoaded;
    Larkhill::Callback<> _onFailure;
};

// A component of a unit's template that needs further assets, such as its effects.
class IPuppetResourceSource {
  public:
    virtual void AddResourceIds(std::set<std::string>& ids) const = 0;
};

// Loads an instance of one unit, and all assets that the unit's IPuppetResourceSources name, and keeps them
// together.
class BinderSingleUnitAssetLoader final : public Larkhill::Object {
  public:
    explicit BinderSingleUnitAssetLoader(IAssetManager* assetManager) : _assetManager(assetManager) {}

    void LoadUnit(const std::string& unitPrefab, Larkhill::Callback<Engine::SceneObject*> onLoaded,
                  bool enableAsset = true, Larkhill::Callback<> onError = {});
    void CancelAndReleaseAll();
    bool IsLoading() const { return !_request.IsDone(); }

  private:
    void OnUnitLoaded(ResourceHandle unit);
    void OnAdditionalAssetsLoaded(ResourceCollection assets);
    void OnLoadError(const ResourceError& error);
    void Keep(ResourceLoadRequest request);

    IAssetManager* _assetManager;
    // The additional assets of all units that were loaded so far (see IPuppetResourceSource). All of them are
    // requested again with each new unit.
    std::set<std::string> _additionalAssetIds;
    ResourceLoadRequest _request;
    ResourceHandle _unit;
    ResourceCollection _additionalAssets;
    Larkhill::Callback<Engine::SceneObject*> _onLoaded;
    Larkhill::Callback<> _onError;
    bool _enableAsset = true;
};

// Holds the assets of any number of requests, and releases them together. Instances arrive deactivated.
class MultipleAssetLoader final : public Larkhill::Object {
  public:
    explicit MultipleAssetLoader(IAssetManager* assetManager) : _assetManager(assetManager) {}

    void LoadAssets(const AssetRequest& request, IAssetManager::OnCollection onLoaded,
                    Larkhill::Callback<> onFailure = {});
    void CancelAndReleaseAll();

  private:
    IAssetManager* _assetManager;
    std::vector<ResourceLoadRequest> _requests;
    std::vector<ResourceCollection> _collections;
};

}  // namespace Tallow
