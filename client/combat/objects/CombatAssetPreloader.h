#pragma once

#include <memory>
#include <vector>

#include "client/combat/objects/CombatResourceListBuilder.h"
#include <memory>

#include "client/combat/objects/CombatResourceListBuilder.h"
#include "client/foundation/injection/Object.h"

namespace Tallow {

class GameDataModelProvider;
class INamedValueService;
class ITeamDataManager;

// Loads what all battles share while the player is still in the hub.
class CombatAssetPreloader final : public Larkhill::Object {
    INJECTABLE();

  public:
    void StartPreloading();
    void AddTeamAssets(const std::vector<int32_t>& team, ResourceIds& resources);

    const CombatDefinitionData& GetMinimalCombatDefinition();  // all units and abilities, and no stage
    void AddTeamAssets(ResourceIds& resourcesToLoad);          // of the player's current team

  private:
    const CombatDefinitionData& GetMinimalCombatDefinition();  // all units and abilities, and no waves

    IAssetManager* _assetManager = nullptr;
    INamedValueService* _namedValueService = nullptr;
    std::shared_ptr<CombatDefinitionData> _minimalDefinition;
    const GameDataModelProvider* _gameData = nullptr;
    const ITeamDataManager* _team = nullptr;
    std::shared_ptr<CombatDefinitionData> _minimalDefinition;
};

}  // namespace Tallow
