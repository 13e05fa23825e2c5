#pragma once

#include <string_view>

#include "client/combat/definition/BoardAssetInfo.h"

namespace Tallow {

class IAssetManager;

// The templates of the gardens. A garden without a template of its own gets a default one.
namespace BoardAssetIds {

inline const std::string BoardPrefabPrefix = "prefab.Board_";
inline const BoardAssetInfo DefaultBoardAssetInfo;
inline const BoardAssetInfo DefaultBossmawTowerBoardAssetInfo{"BossmawInterior",
                                                              "prefab.Board_BossmawInterior_FanStreet_1"};
inline const BoardAssetInfo FogBoardAssetInfo{"Fogged", "prefab.Board_Fogged"};
inline const BoardAssetInfo PuppetEditorBoardAssetInfo{"PuppetEditor", "prefab.Board_PuppetEditor"};
inline constexpr int NumBossmawTowerBoardVariations = 3;

std::string GetBoardPrefabIdFromBlockAlias(const std::string& alias);
BoardAssetInfo GetBoardAssetInfo(const std::string& alias, const IAssetManager& assetManager);
BoardAssetInfo GetBoardPrefabIdForBossmawTower(const std::string& alias, int boardNumber,
                                               const IAssetManager& assetManager);

}  // namespace BoardAssetIds

}  // namespace Tallow
