#include "client/meta/liveops/rewards/ClaimMissedRewardsMoment.h"

#include "client/meta/liveops/rewards/RewardsApi.h"
#include "client/persistence/records/FakeServerState.h"

namespace Tallow {

INJECT_FIELDS(ClaimMissedRewardsMoment, InterstitialMoment, _rewardCache, _rewardsApi)

bool ClaimMissedRewardsMoment::ShouldTrigger(InterstitialPlacementId) {
    return !_rewardCache->GetAllUnclaimedRewards().empty();
}

void ClaimMissedRewardsMoment::Execute(InterstitialPlacementId) {
    std::vector<std::string> ids;
    for (const RewardMomentNova* moment : _rewardCache->GetAllUnclaimedRewards())
        ids.push_back(moment->Id());
    _rewardsApi->ClaimRewardMoments(ids);
    OnComplete(false);
}

}  // namespace Tallow
