#pragma once

#include "client/foundation/injection/Object.h"

namespace Tallow {

class ICoinConfigDefinitionProvider;
class IPlayerInventoryDataManager;

// Holds the coins of a win until the player takes them.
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
    IPlayerInventoryDataManager* _inventory = nullptr;
    int32_t _coinRewards = 0, _battleId = 0;
};

}  // namespace Tallow
