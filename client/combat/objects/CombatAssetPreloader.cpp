#include "client/combat/objects/CombatAssetPreloader.h"

#include "client/combat/definition/CombatDefinitionData.h"
#include "client/config/gamedata/GameDataModelProvider.h"
#include "client/content/gameassets/IAssetManager.h"
#include "client/foundation/injection/Injector.h"
#include "client/foundation/lifecycle/TallowGameStateId.h"
#include "client/foundation/log/TallowLog.h"
#include "client/meta/units/teams/ITeamDataManager.h"
#include "client/namedvalues/INamedValueService.h"
#include "combat/schemas/shared/CompositeGameplayDatabase.pb.h"

namespace Tallow {

INJECT_FIELDS(CombatAssetPreloader, Larkhill::Object, _assetManager, _namedValueService, _gameData, _team)

void CombatAssetPreloader::StartPreloading() {
    if (_namedValueService->IsDisabled(NamedThrottles::CombatAssetPreloadingEnabled)) return;
    ResourceIds ids{"prefab.ui_CombatHud", CombatResourceListBuilder::kMusicBankId};
    CombatResourceListBuilder::AddCommonResources(ids);

    AssetRequest request(std::vector(ids.begin(), ids.end()));
    request.AddAssetSet(AssetSet::CombatPresentationConfigAssetSet);
    _assetManager->PreloadAssets(
        request, TallowGameStateId::Combat, true, [] {},
        [](const ResourceError& error) {
            TallowLog::Error(LogCategory::Gameplay,
                             "Failed to preload combat assets because " + error.ErrorMessage);
        });
}

void CombatAssetPreloader::AddTeamAssets(const std::vector<int32_t>& team, ResourceIds& resources) {
    for (int32_t unitId : team)
        resources.merge(CombatUnitResourceListBuilder::DetermineUnitResourcesToLoadForUnit(
            unitId, GetMinimalCombatDefinition(), *_assetManager));
}

const CombatDefinitionData& CombatAssetPreloader::GetMinimalCombatDefinition() {
    if (!_minimalDefinition)
        _minimalDefinition =
            std::make_shared<CombatDefinitionData>(CombatDefinitionLoader::LoadCombatDefinition(
                Larkhill::Service<GameDataModelProvider>().Model().CombatData,
                std::make_shared<StartCombatConfig>()));
    return *_minimalDefinition;
}

const CombatDefinitionData& CombatAssetPreloader::GetMinimalCombatDefinition() {
    if (!_minimalDefinition) {
        const auto& database = _gameData->GameplayDatabase();
        _minimalDefinition = std::make_shared<CombatDefinitionData>();
        _minimalDefinition->UnitDatabase.SetDefinitions(database.UnitDefinitions().Units());
        _minimalDefinition->AbilityDatabase.SetAbilities(database.AbilityDefinitions().Abilities());
    }
    return *_minimalDefinition;
}

void CombatAssetPreloader::AddTeamAssets(ResourceIds& resourcesToLoad) {
    for (int32_t plantId : _team->CurrentTeam())
        resourcesToLoad.merge(CombatUnitResourceListBuilder::DetermineUnitResourcesToLoadForUnit(
            plantId, GetMinimalCombatDefinition(), *_assetManager));
}

}  // namespace Tallow
