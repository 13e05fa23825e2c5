#pragma once

#include "client/meta/liveops/rewards/UnclaimedRewardsDataSource.h"

namespace Tallow {

class FakeServerPersister;
class IPlayerInventoryDataManager;
class ServerRewardDboCache;

// Pays what was earned into the inventory. Nothing of it leaves the device.
class RewardsApi final : public Larkhill::Object {
    INJECTABLE();

  public:
    static UnclaimedRewardsGameState CreateRewardsGameStateDto(const std::vector<RewardMomentNova*>& moments);

    // An id that is not unclaimed pays nothing. It is a copy because the claim deletes the moment.
    void ClaimRewardMoment(std::string rewardMomentId);
    void ClaimRewardMoments(const std::vector<std::string>& rewardMomentIds);
    void GrantRewardsImmediately(const RewardMomentNova& rewardMoment);

  private:
    IPlayerInventoryDataManager* _inventory = nullptr;
    UnclaimedRewardsDataSource* _unclaimedRewards = nullptr;
    FakeServerPersister* _persister = nullptr;
    ServerRewardDboCache* _rewardCache = nullptr;
};

}  // namespace Tallow
