#include "client/combat/objects/CombatAssetPreloader.h"

#include "client/combat/definition/CombatDefinitionData.h"
#include "client/config/gamedata/GameDataModelProvider.h"
#include "client/content/gameassets/IAssetManager.h"
#include "client/foundation/injection/Injector.h"
#include "client/foundation/lifecycle/TallowGameStateId.h"
#include "client/foundation/log/TallowLog.h"
#include "client/namedvalues/INamedValueService.h"

namespace Tallow {

INJECT_FIELDS(CombatAssetPreloader, Larkhill::Object, _assetManager, _namedValueService)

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

}  // namespace Tallow
