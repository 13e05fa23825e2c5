#include "client/combat/objects/CombatAssetLoader.h"

#include "client/combat/definition/CombatDefinitionData.h"
#include "client/combat/objects/ICombatObjectLifeCycleManager.h"
#include "client/diagnostics/metrics/Metrics.h"
#include "combat/schemas/shared/UnitDefinition.proto.h"
#include "engine/core/SceneObject.h"

namespace Tallow {

void CombatAssetLoader::LoadCombatAssets(ResourceIds furtherIds) {
    Larkhill::Metrics::Start("LoadCombatAssets");
    ResourceIds ids =
        CombatResourceListBuilder::DetermineResourcesToLoad(_combatDefinitionData, _assetManager);
    ids.insert(CombatResourceListBuilder::kMusicBankId);
    ids.merge(furtherIds);
    Load(std::move(ids), [this] {
        Larkhill::Metrics::End("LoadCombatAssets");
        OnCombatLoadComplete();
    });
}

// Loads the given assets, then the assets to which these refer, and so on.
void CombatAssetLoader::Load(ResourceIds ids, Larkhill::Callback<> onComplete) {
    std::vector<std::string> missing;
    for (const std::string& id : ids)
        if (!id.empty() && _assetsMarkedForLoad.insert(id).second) missing.push_back(id);
    if (missing.empty()) return onComplete();
    // Fail here, because the asset manager would only log a missing asset and load the rest.
    for (const std::string& id : missing)
        if (!_assetManager.DoesAssetExist(id))
            return Fail({.ResourceName = id, .ErrorMessage = "there is no such asset"});

    auto onLoaded = [this, onComplete = std::move(onComplete)](ResourceCollection collection) mutable {
        Store(collection);
        Load(CombatUnitResourceListBuilder::DetermineAdditionalResourcesToLoad(collection),
             std::move(onComplete));
    };
    ResourceLoadRequest request =
        _assetManager.GetAssets(AssetRequest(std::move(missing)), {this, std::move(onLoaded)},
                                {this, &CombatAssetLoader::Fail}, false);
    _activeLoadRequests.push_back(std::move(request));
}

void CombatAssetLoader::Store(const ResourceCollection& collection) {
    _loadedResources.push_back(collection);
    // Use the ids as they were requested: the catalog ignores their letter case, but the pools do not.
    for (const std::string& id : _assetsMarkedForLoad) {
        const ResourceHandle handle = collection.GetFirst(id);
        if (!handle || !_assetsLoaded.insert(id).second) continue;
        if (id == CombatResourceListBuilder::kPresentationConfigId) _genericVisualConfig = handle;
        if (Engine::SceneObject* source = handle.GO()) {
            source->SetActive(false);
            source->SetName(id);
            _pooledObjectManager.AddTemplate(*source);
        }
    }
}

void CombatAssetLoader::Fail(const ResourceError& error) {
    for (ResourceLoadRequest& request : std::exchange(_activeLoadRequests, {}))
        request.Cancel();
    OnCombatLoadError(TallowError::Builder(
        ClientErrorCode::MissingAssets,
        "A battle's asset could not be loaded: " + error.ResourceName + ": " + error.ErrorMessage));
}

bool CombatAssetLoader::IsIdle() const {
    return std::ranges::all_of(_activeLoadRequests, &ResourceLoadRequest::IsDone);
}

void CombatAssetLoader::CleanUp() {
    _assetsMarkedForLoad.clear();
    _assetsLoaded.clear();
    for (ResourceLoadRequest& request : std::exchange(_activeLoadRequests, {}))
        request.Cancel();
    for (ResourceCollection& collection : std::exchange(_loadedResources, {}))
        collection.ReleaseAll();
}

bool CombatAssetLoader::CheatAreUnitAssetsLoaded(int32_t unitId) const {
    const UnitDefinition& unit = _combatDefinitionData.GetUnit(unitId);
    const std::string& alternative = unit.AlternativePrefabName();
    return _pooledObjectManager.CanCreateAsset(unit.PrefabName()) &&
           (alternative.empty() || _pooledObjectManager.CanCreateAsset(alternative));
}

void CombatAssetLoader::LoadCheatUnitAssets(const std::vector<int32_t>& unitIds) {
    ResourceIds ids;
    for (int32_t unitId : unitIds)
        ids.merge(CombatUnitResourceListBuilder::DetermineUnitResourcesToLoadForUnit(
            unitId, _combatDefinitionData, _assetManager));
    Load(std::move(ids), [this] { OnCheatLoadComplete(); });
}

}  // namespace Tallow
