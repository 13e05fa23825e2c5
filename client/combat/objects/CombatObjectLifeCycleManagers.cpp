#include "client/combat/objects/CombatObjectLifeCycleManagers.h"

#include <strings.h>

#include "client/foundation/log/TallowLog.h"

namespace Tallow {

namespace {

void CleanUpInstance(Engine::SceneObject& object) {
    if (auto* managed = object.Get<ICombatManagedObject>()) managed->OnReturnToPool();
}

template <class Map>
auto& TemplateEntry(Map& entries, const std::string& assetId) {
    const auto found = entries.find(assetId);
    if (found == entries.end()) throw std::out_of_range(assetId + " not preloaded.");
    return found->second;
}

}  // namespace

int CombatPoolAllocationSettings::DeterminePoolAllocationSize(std::string_view prefabName) {
    constexpr std::string_view board = "prefab.Board_";
    const bool isBoard =
        prefabName.size() >= board.size() && strncasecmp(prefabName.data(), board.data(), board.size()) == 0;
    return isBoard || prefabName == "prefab.CombatCamera" ? 1 : 10;
}

Engine::SceneObject& PooledCombatObjectLifeCycleManager::Create(const std::string& assetId) {
    SceneObjectPool& pool = TemplateEntry(_pools, assetId);
    Engine::SceneObject& object = *pool.Fetch();
    _instanceToAssetMap[object.Id()] = &pool;
    object.SetName(assetId);
    return object;
}

void PooledCombatObjectLifeCycleManager::Destroy(Engine::SceneObject& object) {
    CleanUpInstance(object);
    const auto entry = _instanceToAssetMap.extract(object.Id());
    if (!entry) throw std::out_of_range(object.Path() + " is not out of a pool of this battle");
    entry.mapped()->Release(&object);
}

void PooledCombatObjectLifeCycleManager::AddTemplate(const Engine::SceneObject& source) {
    AddTemplate(source, CombatPoolAllocationSettings::DeterminePoolAllocationSize(source.Name()));
}

void PooledCombatObjectLifeCycleManager::AddTemplate(const Engine::SceneObject& source, int poolSize) {
    const PoolOptions options{.initialPoolSize = poolSize,
                              .allocationSize = poolSize,
                              .container = _combatSceneRoot,
                              .activateOnCreate = false};
    if (!_pools.try_emplace(source.Name(), source, _externalAllocationReporter, options).second)
        TallowLog::Error(LogCategory::System, "Attempted to AddTemplate for existing key: " + source.Name());
}

void PooledCombatObjectLifeCycleManager::DecrementReportedAllocationsAfterSceneCleanup() {
    for (auto& [assetId, pool] : _pools)
        pool.DecrementAllReportedAllocations();
}

Engine::SceneObject& NonPoolingCombatObjectLifeCycleManager::Create(const std::string& assetId) {
    Engine::SceneObject& object = *Instantiate(*TemplateEntry(_prefabMapping, assetId), _combatSceneRoot);
    object.SetActive(true);
    object.SetName(assetId);
    return object;
}

void NonPoolingCombatObjectLifeCycleManager::Destroy(Engine::SceneObject& object) {
    CleanUpInstance(object);
    Engine::Destroy(object);
}

void NonPoolingCombatObjectLifeCycleManager::AddTemplate(const Engine::SceneObject& source) {
    _prefabMapping.try_emplace(source.Name(), source);
}

}  // namespace Tallow
