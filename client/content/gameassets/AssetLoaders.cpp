#include "client/content/gameassets/AssetLoaders.h"

#include "client/foundation/log/TallowLog.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/Assets.h"

namespace Tallow {
namespace {

void LogUnableToLoad(const ResourceError& error) {
    TallowLog::Error(LogCategory::Gameplay,
                     "Unable to load '" + error.ResourceName + "': " + error.ErrorMessage);
}

}  // namespace

void BinderSingleAssetLoader::LoadAsset(const std::string& assetId, IAssetManager::OnHandle onLoaded,
                                        bool enableAsset, Larkhill::Callback<> onFailure) {
    if (!IsPrefabValid(assetId) || !_assetManager) {
        TallowLog::Error(LogCategory::Gameplay, "Unable to load '" + assetId + "': Invalid asset id");
        return onFailure();
    }
    _onLoaded = std::move(onLoaded);
    _onFailure = std::move(onFailure);
    _request.Cancel();
    auto request =
        _assetManager->GetAsset(assetId, {this, &BinderSingleAssetLoader::ResourceLoadRequestComplete},
                                {this, &BinderSingleAssetLoader::ResourceLoadRequestFailed}, enableAsset);
    if (!request.IsDone()) _request = request;
}

void BinderSingleAssetLoader::LoadAssetWithoutReload(const std::string& assetId,
                                                     IAssetManager::OnHandle onLoaded, bool enableAsset,
                                                     Larkhill::Callback<> onFailure) {
    if (!_handle || Engine::FoldAddress(_handle.Name()) != Engine::FoldAddress(assetId))
        return LoadAsset(assetId, std::move(onLoaded), enableAsset, std::move(onFailure));
    _request.Cancel();  // or else an asset that is still being loaded would replace this one
    onLoaded(_handle);
}

void BinderSingleAssetLoader::ResourceLoadRequestComplete(ResourceHandle resource) {
    std::exchange(_handle, resource).Release();
    _onLoaded(resource);
}

void BinderSingleAssetLoader::ResourceLoadRequestFailed(const ResourceError& error) {
    LogUnableToLoad(error);
    _onFailure();
}

void BinderSingleAssetLoader::CancelAndReleaseAll() {
    _request.Cancel();
    std::exchange(_handle, {}).Release();
}

void BinderSingleUnitAssetLoader::LoadUnit(const std::string& unitPrefab,
                                           Larkhill::Callback<Engine::SceneObject*> onLoaded,
                                           bool enableAsset, Larkhill::Callback<> onError) {
    if (!_assetManager->DoesAssetExist(unitPrefab)) {
        TallowLog::Error(LogCategory::Assets,
                         "Unable to load unit prefab " + unitPrefab + ": Asset does not exist");
        return onError();
    }
    _onLoaded = std::move(onLoaded);
    _onError = std::move(onError);
    _enableAsset = enableAsset;
    _request.Cancel();
    Keep(_assetManager->GetAsset(unitPrefab, {this, &BinderSingleUnitAssetLoader::OnUnitLoaded},
                                 {this, &BinderSingleUnitAssetLoader::OnLoadError}, enableAsset));
}

void BinderSingleUnitAssetLoader::Keep(ResourceLoadRequest request) {
    if (!request.IsDone()) _request = std::move(request);
}

void BinderSingleUnitAssetLoader::OnUnitLoaded(ResourceHandle unit) {
    std::exchange(_unit, unit).Release();
    if (unit.GO())
        for (const auto* source : unit.GO()->GetAllBelow<IPuppetResourceSource>(Engine::Include::Inactive))
            source->AddResourceIds(_additionalAssetIds);
    if (_additionalAssetIds.empty()) return OnAdditionalAssetsLoaded({});

    const AssetRequest request(std::vector(_additionalAssetIds.begin(), _additionalAssetIds.end()));
    Keep(_assetManager->GetAssets(request, {this, &BinderSingleUnitAssetLoader::OnAdditionalAssetsLoaded},
                                  {this, &BinderSingleUnitAssetLoader::OnLoadError}, _enableAsset));
}

void BinderSingleUnitAssetLoader::OnAdditionalAssetsLoaded(ResourceCollection assets) {
    std::exchange(_additionalAssets, assets).ReleaseAll();
    _onLoaded(_unit.GO());
}

void BinderSingleUnitAssetLoader::OnLoadError(const ResourceError& error) {
    TallowLog::Error(LogCategory::Assets,
                     "Unable to load asset " + error.ResourceName + ": " + error.ErrorMessage);
    auto onError = std::move(_onError);
    CancelAndReleaseAll();
    onError();
}

void BinderSingleUnitAssetLoader::CancelAndReleaseAll() {
    _onLoaded = {};
    _onError = {};
    _request.Cancel();
    _unit.Release();
    _additionalAssets.ReleaseAll();
}

void MultipleAssetLoader::LoadAssets(const AssetRequest& request, IAssetManager::OnCollection onLoaded,
                                     Larkhill::Callback<> onFailure) {
    auto keep = [this, onLoaded = std::move(onLoaded)](ResourceCollection collection) mutable {
        _collections.push_back(collection);
        onLoaded(collection);
    };
    auto fail = [onFailure = std::move(onFailure)](const ResourceError& error) mutable {
        LogUnableToLoad(error);
        onFailure();
    };
    _requests.push_back(
        _assetManager->GetAssets(request, {this, std::move(keep)}, {this, std::move(fail)}, false));
}

void MultipleAssetLoader::CancelAndReleaseAll() {
    for (ResourceLoadRequest& request : std::exchange(_requests, {}))
        request.Cancel();
    for (ResourceCollection& collection : std::exchange(_collections, {}))
        collection.ReleaseAll();
}

}  // namespace Tallow
