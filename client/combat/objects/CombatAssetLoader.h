#pragma once

#include <vector>

#include "client/combat/objects/CombatResourceListBuilder.h"
#include "client/content/gameassets/IAssetManager.h"
#include "client/diagnostics/errors/TallowError.h"
#include "client/foundation/events/Event.h"

namespace Tallow {

class ICombatObjectLifeCycleManager;

// Loads all that a battle can show, and whatever that names in turn; hands the templates to the object
// manager, and gives everything back at the end.
class CombatAssetLoader final : public Larkhill::Object {
  public:
    Larkhill::Event<> OnCombatLoadComplete;
    Larkhill::Event<const TallowError&> OnCombatLoadError;  // once; nothing completes after it
    Larkhill::Event<> OnCheatLoadComplete;

    CombatAssetLoader(IAssetManager& assetManager, const CombatDefinitionData& combatDefinitionData,
                      ICombatObjectLifeCycleManager& pooledObjectManager)
        : _assetManager(assetManager),
          _combatDefinitionData(combatDefinitionData),
          _pooledObjectManager(pooledObjectManager) {}

    // What the definition needs now. For a next stage that is only what the first one lacked.
    void LoadCombatAssets(ResourceIds furtherIds = {});
    void CleanUp();

    bool IsIdle() const;  // no request is on its way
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
