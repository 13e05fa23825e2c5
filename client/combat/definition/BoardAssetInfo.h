#pragma once

#include <string>

namespace Tallow {

// The garden in which a battle is shown.
struct BoardAssetInfo {
    std::string BlockVisualAlias = "LawnDemo";
    std::string PrefabId = "prefab.Board_LawnDemo";

    bool operator==(const BoardAssetInfo&) const = default;
};

}  // namespace Tallow
