#include "client/combat/board/BoardAssetIds.h"

#include <fmt/format.h>

#include "client/content/gameassets/IAssetManager.h"

namespace Tallow::BoardAssetIds {

std::string GetBoardPrefabIdFromBlockAlias(const std::string& alias) { return BoardPrefabPrefix + alias; }

BoardAssetInfo GetBoardAssetInfo(const std::string& alias, const IAssetManager& assetManager) {
    const std::string id = GetBoardPrefabIdFromBlockAlias(alias);
    return assetManager.DoesAssetExist(id) ? BoardAssetInfo{alias, id} : DefaultBoardAssetInfo;
}

BoardAssetInfo GetBoardPrefabIdForBossmawTower(const std::string& alias, int boardNumber,
                                               const IAssetManager& assetManager) {
    const std::string id = fmt::format("{0}BossmawInterior_{1}_{2}", BoardPrefabPrefix, alias, boardNumber);
    return assetManager.DoesAssetExist(id) ? BoardAssetInfo{"BossmawInterior", id}
                                           : DefaultBossmawTowerBoardAssetInfo;
}

}  // namespace Tallow::BoardAssetIds
