#pragma once

#include "client/meta/liveops/rewards/UnclaimedRewardsDataSource.h"

namespace Tallow {

class FakeServerPersister;
class IPlayerInventoryDataManager;
class ServerRewardDboCache;

// Keeps what was earned until it is claimed, and pays it into the inventory. Nothing of it leaves the device.
class RewardsApi final : public Larkhill::Object {
    INJECTABLE();

  public:
    static UnclaimedRewardsGameState CreateRewardsGameStateDto(const std::vector<RewardMomentNova*>& moments);

    // Gives the id to claim them by. If no screen does, the next hub pays.
    std::string OweCoinsOfBattle(int32_t battleId, int32_t coins);
    // An id that is not unclaimed pays nothing. It is a copy because the claim deletes the moment.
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
