#pragma once

#include <optional>

#include "client/meta/liveops/rewards/UnclaimedRewardsDataSource.h"

namespace Tallow {

// Remembers the reward moment (a group of rewards) that the reward screen shows, even after the rewards have
// been claimed.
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
