#include "client/meta/liveops/rewards/RewardsApi.h"

#include "client/meta/economy/PlayerInventoryDataManager.h"
#include "client/persistence/records/FakeServerState.h"

namespace Tallow {

INJECT_FIELDS(RewardsApi, Larkhill::Object, _inventory, _unclaimedRewards, _persister, _rewardCache)

UnclaimedRewardsGameState RewardsApi::CreateRewardsGameStateDto(
    const std::vector<RewardMomentNova*>& moments) {
    UnclaimedRewardsGameState state;
    for (const RewardMomentNova* moment : moments)
        state.UnclaimedRewards.push_back(*moment);
    return state;
}

void RewardsApi::ClaimRewardMoment(std::string rewardMomentId) {
    // The grant reaches the disk first: a kill between the two writes pays twice, and never loses the reward.
    if (const RewardMomentNova* moment = _rewardCache->FindRewardMoment(rewardMomentId))
        GrantRewardsImmediately(RewardMomentNova(*moment));
    _rewardCache->RemoveRewardMoment(rewardMomentId);
    _persister->WriteAllCacheData();
    _unclaimedRewards->UpdateFromDto(CreateRewardsGameStateDto(_rewardCache->GetAllUnclaimedRewards()));
}

void RewardsApi::ClaimRewardMoments(const std::vector<std::string>& rewardMomentIds) {
    for (const std::string& id : rewardMomentIds)
        ClaimRewardMoment(id);
}

void RewardsApi::GrantRewardsImmediately(const RewardMomentNova& rewardMoment) {
    for (const RewardDefinitionNova& reward : rewardMoment.Contents().Rewards()) {
        if (reward.HasCoins()) {
            _inventory->AddCoins(reward.Coins().Count(),
                                 {BackendResourceChangeType::Earn, BackendResourceChangeSource::EventReward});
        } else if (reward.HasBoost()) {
            _inventory->AddBoost(reward.Boost().PlantId(), reward.Boost().Count());
        }
    }
}

}  // namespace Tallow
