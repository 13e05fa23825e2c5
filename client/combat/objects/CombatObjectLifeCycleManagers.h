#pragma once

#include <string_view>
#include <unordered_map>

#include "client/combat/objects/ICombatObjectLifeCycleManager.h"
#include "client/foundation/util/SceneObjectPool.h"

namespace Tallow {

namespace CombatPoolAllocationSettings {
int DeterminePoolAllocationSize(std::string_view prefabName);
}

// Keeps a pool for each template, so that a running battle seldom has to create an object.
class PooledCombatObjectLifeCycleManager final : public ICombatObjectLifeCycleManager {
  public:
    PooledCombatObjectLifeCycleManager(Engine::SceneObject& combatSceneRoot,
                                       IExternalAllocationReporter& externalAllocationReporter)
        : _combatSceneRoot(combatSceneRoot), _externalAllocationReporter(externalAllocationReporter) {}

    Engine::SceneObject& Create(const std::string& assetId) override;
    // Returns the object to its pool. Throws if the object is not in use, or comes from elsewhere.
    void Destroy(Engine::SceneObject& object) override;
    bool CanCreateAsset(const std::string& assetId) const override { return _pools.contains(assetId); }
    void AddTemplate(const Engine::SceneObject& source) override;
    void AddTemplate(const Engine::SceneObject& source, int poolSize);
    void DecrementReportedAllocationsAfterSceneCleanup() override;

  private:
    Engine::Ref<Engine::SceneObject> _combatSceneRoot;
    IExternalAllocationReporter& _externalAllocationReporter;
    std::unordered_map<std::string, SceneObjectPool> _pools;
    std::unordered_map<int32_t, SceneObjectPool*> _instanceToAssetMap;  // the key is the object's id
};

// Clones a template for each object, and destroys the clone after use. The game's battles use pools instead.
class NonPoolingCombatObjectLifeCycleManager final : public ICombatObjectLifeCycleManager {
  public:
    explicit NonPoolingCombatObjectLifeCycleManager(Engine::SceneObject& combatSceneRoot)
        : _combatSceneRoot(combatSceneRoot) {}

    Engine::SceneObject& Create(const std::string& assetId) override;
    void Destroy(Engine::SceneObject& object) override;
    bool CanCreateAsset(const std::string& assetId) const override {
        return _prefabMapping.contains(assetId);
    }
    void AddTemplate(const Engine::SceneObject& source) override;
    void DecrementReportedAllocationsAfterSceneCleanup() override {}

  private:
    Engine::Ref<Engine::SceneObject> _combatSceneRoot;
    std::unordered_map<std::string, Engine::Ref<const Engine::SceneObject>> _prefabMapping;
};

}  // namespace Tallow
