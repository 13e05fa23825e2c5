#include "client/meta/liveops/rewards/ClaimMissedRewardsMoment.h"

#include "client/meta/liveops/rewards/GiftsToastData.h"
#include "client/meta/liveops/rewards/RewardsApi.h"
#include "client/persistence/records/FakeServerState.h"

namespace Tallow {

INJECT_FIELDS(ClaimMissedRewardsMoment, InterstitialMoment, _rewardCache, _rewardsApi, _gameData, _toasts)

bool ClaimMissedRewardsMoment::ShouldTrigger(InterstitialPlacementId) {
    return !_rewardCache->GetAllUnclaimedRewards().empty();
}

void ClaimMissedRewardsMoment::Execute(InterstitialPlacementId) {
    std::vector<std::string> ids;
    const auto gifts = std::make_shared<GiftsToastData>(*_gameData);
    for (const RewardMomentNova* moment : _rewardCache->GetAllUnclaimedRewards()) {
        ids.push_back(moment->Id());
        for (const RewardDefinitionNova& reward : moment->Contents().Rewards())
            gifts->Add(reward);
    }
    _rewardsApi->ClaimRewardMoments(ids);
    // Don't use AddUniqueToast: it would replace an earlier toast that is still waiting, and the player would
    // never see the gifts in that toast.
    if (!gifts->IsEmpty()) _toasts->AddToast(ToastType::GiftsArrived, gifts);
    OnComplete(false);
}

}  // namespace Tallow
