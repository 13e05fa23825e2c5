#include "client/combat/objects/CombatAssetPreloader.h"

#include "client/combat/objects/CombatResourceListBuilder.h"
#include "client/content/gameassets/IAssetManager.h"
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

}  // namespace Tallow
