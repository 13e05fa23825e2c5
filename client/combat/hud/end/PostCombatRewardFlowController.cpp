#include "client/combat/hud/end/PostCombatRewardFlowController.h"

#include "client/meta/economy/CoinConfigDefinitionProvider.h"
#include "client/meta/liveops/rewards/RewardsApi.h"

namespace Tallow {

INJECT_FIELDS(PostCombatRewardFlowController, Larkhill::Object, _coinConfig, _rewardsApi)

void PostCombatRewardFlowController::InitializeFlow(int32_t battleId) {
    _battleId = battleId;
    _coinRewards = _coinConfig->BaseEarnedForBattleWin();
    _rewardMomentId = _rewardsApi->OweCoinsOfBattle(battleId, _coinRewards);
}

void PostCombatRewardFlowController::ClaimRewards() {
    _rewardsApi->ClaimRewardMoment(_rewardMomentId);
    _coinRewards = 0;
}

}  // namespace Tallow
