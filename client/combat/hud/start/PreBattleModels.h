#pragma once

#include "client/ui/models/PrimitiveModels.h"

namespace Tallow {

// A row of the list of levels.
class RegularBattleModel final : public TallowModelBase {
  public:
    RegularBattleModel(int32_t battleId, std::string_view levelName, bool wasJustPlayed)
        : BattleId(battleId) {
        AddModel(StringModel::Create("LevelName", levelName));
        AddModel(IntModel::Create("BattleId", battleId));
        AddModel(BoolModel::Create("WasJustPlayed", wasJustPlayed));
    }

    const int32_t BattleId;
};

}  // namespace Tallow
