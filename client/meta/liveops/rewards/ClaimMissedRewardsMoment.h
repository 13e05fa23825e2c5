#pragma once

#include "client/meta/liveops/interstitials/InterstitialMoment.h"

namespace Tallow {

class RewardsApi;
class ServerRewardDboCache;

// Claims the rewards that no reward screen has claimed. Nothing is shown.
class ClaimMissedRewardsMoment final : public InterstitialMoment {
    INJECTABLE();

  public:
    ClaimMissedRewardsMoment() : InterstitialMoment(InterstitialMomentId::ClaimMissedRewards) {}

    bool ShouldTrigger(InterstitialPlacementId) override;

  private:
    void Execute(InterstitialPlacementId) override;

    const ServerRewardDboCache* _rewardCache = nullptr;
    RewardsApi* _rewardsApi = nullptr;
};

}  // namespace Tallow
