#include "client/combat/hud/end/PostCombatRewardFlowController.h"

#include ""
#include "client/config/gamedata/GameDataModelProvider.h"

namespace Tallow {

INJECT_FIELDS(PostCombatRewardFlowController, Larkhill::Object, _gameData)

void PostCombatRewardFlowController::InitializeFlow(int32_t battleId) {
    _battleId = battleId;
    _coinRewards = _gameData->Model().CoinsConfig->BaseEarnedForBattleWin();
}

void PostCombatRewardFlowController::ClaimRewards() { Reset(); }

}  // namespace Tallow
