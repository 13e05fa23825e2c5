#pragma once

#include "client/meta/liveops/rewards/UnclaimedRewardsDataSource.h"

namespace Tallow {

class FakeServerPersister;
class IPlayerInventoryDataManager;
class ServerRewardDboCache;

// Stores earned rewards until they are claimed, and then adds them to the inventory. No server takes part.
class RewardsApi final : public Larkhill::Object {
    INJECTABLE();

  public:
    static UnclaimedRewardsGameState CreateRewardsGameStateDto(const std::vector<RewardMomentNova*>& moments);

    // Stores the coins that a battle has earned, and returns the id for ClaimRewardMoment. If no screen
    // claims them, the ClaimMissedRewardsMoment does, when the player is next in the hub.
    std::string OweCoinsOfBattle(int32_t battleId, int32_t coins);
    // Grants the unclaimed rewards with this id, if there are any. The id is passed by value, because a
    // reference might refer to the id in the reward moment, which is deleted here.
    void ClaimRewardMoment(std::string rewardMomentId);
    void ClaimRewardMoments(const std::vector<std::string>& rewardMomentIds);
    void GrantRewardsImmediately(const RewardMomentNova& rewardMoment);

  private:
    void StoreRewards();

    IPlayerInventoryDataManager* _inventory = nullptr;
    UnclaimedRewardsDataSource* _unclaimedRewards = nullptr;
    FakeServerPersister* _persister = nullptr;
    ServerRewardDboCache* _rewardCache = nullptr;
};

}  // namespace Tallow
