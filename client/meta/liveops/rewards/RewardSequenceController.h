#pragma once

#include <optional>

#include "client/meta/liveops/rewards/UnclaimedRewardsDataSource.h"

namespace Tallow {

// Holds the reward moment that the reward screen shows. It stays here when its rewards are claimed.
class RewardSequenceController final : public Larkhill::Object {
  public:
    Larkhill::Event<> RewardMomentToShowUpdated;

    const std::optional<RewardMomentInfo>& RewardMomentToShow() const { return _rewardMomentToShow; }
    void SetRewardMomentToShow(std::optional<RewardMomentInfo> moment) {
        _rewardMomentToShow = std::move(moment);
        RewardMomentToShowUpdated();
    }

  private:
    std::optional<RewardMomentInfo> _rewardMomentToShow;
};

}  // namespace Tallow
