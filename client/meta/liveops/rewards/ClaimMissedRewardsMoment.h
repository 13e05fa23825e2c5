#pragma once

#include "client/meta/liveops/interstitials/InterstitialMoment.h"

namespace Tallow {

class GameDataModelProvider;
class RewardsApi;
class ToastController;
class ServerRewardDboCache;

// Claims the rewards that no reward screen has claimed, and shows them in a toast.
class ClaimMissedRewardsMoment final : public InterstitialMoment {
    INJECTABLE();

  public:
    ClaimMissedRewardsMoment() : InterstitialMoment(InterstitialMomentId::ClaimMissedRewards) {}

    bool ShouldTrigger(InterstitialPlacementId) override;

  private:
    void Execute(InterstitialPlacementId) override;

    const ServerRewardDboCache* _rewardCache = nullptr;
    RewardsApi* _rewardsApi = nullptr;
    const GameDataModelProvider* _gameData = nullptr;
    ToastController* _toasts = nullptr;
};

}  // namespace Tallow
