#pragma once

#include <string>

#include "client/foundation/injection/Object.h"

namespace Tallow {

class ICoinConfigDefinitionProvider;
class RewardsApi;

// Registers the coins of a won battle as owed, and pays them when the player claims them.
class PostCombatRewardFlowController final : public Larkhill::Object {
    INJECTABLE();

  public:
    void InitializeFlow(int32_t battleId);
    void ClaimRewards();
    void Reset() { _coinRewards = 0; }

    int32_t CoinRewards() const { return _coinRewards; }
    int32_t BattleId() const { return _battleId; }

  private:
    ICoinConfigDefinitionProvider* _coinConfig = nullptr;
    RewardsApi* _rewardsApi = nullptr;
    int32_t _coinRewards = 0, _battleId = 0;
    std::string _rewardMomentId;
};

}  // namespace Tallow
