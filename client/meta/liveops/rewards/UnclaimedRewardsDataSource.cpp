#include "client/meta/liveops/rewards/UnclaimedRewardsDataSource.h"

namespace Tallow {

void UnclaimedRewardsDataSource::UpdateFromDto(const UnclaimedRewardsGameState& state) {
    _allRewardMoments.clear();
    _eventRewardMoments.clear();
    for (const RewardMomentNova& moment : state.UnclaimedRewards) {
        if (moment.Cause().HasEventMilestone()) _eventRewardMoments.push_back({moment});
        _allRewardMoments.push_back({moment});
    }
    RewardsUpdated();
}

}  // namespace Tallow
