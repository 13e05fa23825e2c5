#pragma once

#include <memory>
#include <vector>

#include "client/combat/objects/CombatResourceListBuilder.h"
#include "client/foundation/injection/Object.h"

namespace Tallow {

class IAssetManager;
class INamedValueService;

// Preloads the assets that all battles share. The game does not use this: only the older hub, which is never
// entered, calls StartPreloading.
class CombatAssetPreloader final : public Larkhill::Object {
    INJECTABLE();

  public:
    void StartPreloading();
    void AddTeamAssets(const std::vector<int32_t>& team, ResourceIds& resources);

  private:
    const CombatDefinitionData& GetMinimalCombatDefinition();  // has all units and abilities, but no waves

    IAssetManager* _assetManager = nullptr;
    INamedValueService* _namedValueService = nullptr;
    std::shared_ptr<CombatDefinitionData> _minimalDefinition;
};

}  // namespace Tallow
