#pragma once

#include "client/meta/liveops/interstitials/InterstitialMoment.h"

namespace Tallow {

class RewardsApi;
class UnclaimedRewardsDataSource;

// Claims, without showing them, the rewards that no reward screen has claimed.
class ClaimMissedRewardsMoment final : public InterstitialMoment {
    INJECTABLE();

  public:
    ClaimMissedRewardsMoment() : InterstitialMoment(InterstitialMomentId::ClaimMissedRewards) {}

    bool ShouldTrigger(InterstitialPlacementId) override;

  private:
    void Execute(InterstitialPlacementId) override;

    const UnclaimedRewardsDataSource* _unclaimedRewards = nullptr;
    RewardsApi* _rewardsApi = nullptr;
};

}  // namespace Tallow
