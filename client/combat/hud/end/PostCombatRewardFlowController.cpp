#include "client/combat/hud/end/PostCombatRewardFlowController.h"

#include <utility>

#include "client/meta/economy/CoinConfigDefinitionProvider.h"
#include "client/meta/economy/PlayerInventoryDataManager.h"

namespace Tallow {

INJECT_FIELDS(PostCombatRewardFlowController, Larkhill::Object, _coinConfig, _inventory)

void PostCombatRewardFlowController::InitializeFlow(int32_t battleId) {
    _battleId = battleId;
    _coinRewards = _coinConfig->BaseEarnedForBattleWin();
}

void PostCombatRewardFlowController::ClaimRewards() {
    _inventory->AddCoins(std::exchange(_coinRewards, 0),
                         {BackendResourceChangeType::Earn, BackendResourceChangeSource::BattleReward, "",
                          std::to_string(_battleId)});
}

}  // namespace Tallow
