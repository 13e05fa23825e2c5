#include "client/meta/liveops/rewards/ClaimMissedRewardsMoment.h"

#include "client/meta/liveops/rewards/RewardsApi.h"
#include "client/meta/liveops/toasts/ToastController.h"

namespace Tallow {

INJECT_FIELDS(ClaimMissedRewardsMoment, InterstitialMoment, _unclaimedRewards, _rewardsApi, _toasts)

bool ClaimMissedRewardsMoment::ShouldTrigger(InterstitialPlacementId) {
    return !_unclaimedRewards->AllRewardMoments().empty();
}

void ClaimMissedRewardsMoment::Execute(InterstitialPlacementId) {
    std::vector<std::string> ids;
    for (const RewardMomentInfo& info : _unclaimedRewards->AllRewardMoments())
        ids.push_back(info.RewardMoment.Id());
    _rewardsApi->ClaimRewardMoments(ids);
    _toasts->AddUniqueToast(ToastType::GiftsArrived);
    OnComplete(false);
}

}  // namespace Tallow
