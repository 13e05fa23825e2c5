#pragma once

#include <vector>

#include "client/combat/objects/CombatResourceListBuilder.h"
#include "client/content/gameassets/IAssetManager.h"
#include "client/diagnostics/errors/TallowError.h"
#include "client/foundation/events/Event.h"

namespace Tallow {

class ICombatObjectLifeCycleManager;

// Loads all assets that a battle can show, and the assets that these assets name in turn. Hands the templates
// to the object manager. CleanUp releases everything.
class CombatAssetLoader final : public Larkhill::Object {
  public:
    Larkhill::Event<> OnCombatLoadComplete;
    Larkhill::Event<const TallowError&> OnCombatLoadError;  // raised in place of either other event
    Larkhill::Event<> OnCheatLoadComplete;

    CombatAssetLoader(IAssetManager& assetManager, const CombatDefinitionData& combatDefinitionData,
                      ICombatObjectLifeCycleManager& pooledObjectManager)
        : _assetManager(assetManager),
          _combatDefinitionData(combatDefinitionData),
          _pooledObjectManager(pooledObjectManager) {}

    // Loads everything that the definition needs and that is not loaded yet. Call it again for the next
    // stage.
    void LoadCombatAssets(ResourceIds furtherIds = {});
    void CleanUp();

    bool IsIdle() const;  // true if no request is running
    bool IsAssetLoaded(const std::string& assetId) const { return _assetsLoaded.contains(assetId); }
    const ResourceHandle& GenericVisualConfig() const { return _genericVisualConfig; }

    bool CheatAreUnitAssetsLoaded(int32_t unitId) const;
    void LoadCheatUnitAssets(const std::vector<int32_t>& unitIds);

  private:
    void Load(ResourceIds ids, Larkhill::Callback<> onComplete);
    void Store(const ResourceCollection& collection);
    void Fail(const ResourceError& error);

    IAssetManager& _assetManager;
    const CombatDefinitionData& _combatDefinitionData;
    ICombatObjectLifeCycleManager& _pooledObjectManager;
    ResourceIds _assetsMarkedForLoad, _assetsLoaded;
    std::vector<ResourceLoadRequest> _activeLoadRequests;
    std::vector<ResourceCollection> _loadedResources;
    ResourceHandle _genericVisualConfig;
};

}  // namespace Tallow
