#include "client/meta/liveops/rewards/RewardsApi.h"

#include "client/foundation/util/GuidGenerator.h"
#include "client/meta/economy/PlayerInventoryDataManager.h"
#include "client/persistence/records/FakeServerState.h"

namespace Tallow {

namespace {

// Returns the reason for the rewards, for the analytics. If the reward moment has no cause, its rewards are
// from a battle, and its id begins with the battle's id.
ResourceChangeContext ContextOf(const RewardMomentNova& moment) {
    if (moment.Cause().HasEventMilestone())
        return {BackendResourceChangeType::Earn, BackendResourceChangeSource::EventReward};
    return {BackendResourceChangeType::Earn, BackendResourceChangeSource::BattleReward, "",
            moment.Id().substr(0, moment.Id().find('_'))};
}

}  // namespace

INJECT_FIELDS(RewardsApi, Larkhill::Object, _inventory, _unclaimedRewards, _persister, _rewardCache)

UnclaimedRewardsGameState RewardsApi::CreateRewardsGameStateDto(
    const std::vector<RewardMomentNova*>& moments) {
    UnclaimedRewardsGameState state;
    for (const RewardMomentNova* moment : moments)
        state.UnclaimedRewards.push_back(*moment);
    return state;
}

std::string RewardsApi::OweCoinsOfBattle(int32_t battleId, int32_t coins) {
    RewardMomentNova moment;
    moment.SetId(std::to_string(battleId) + '_' + GuidGenerator().NewGuid());
    moment.MutableContents()->MutableRewards()->Add()->MutableCoins()->SetCount(coins);
    _rewardCache->AddRewardMoment(moment);
    StoreRewards();
    return moment.Id();
}

void RewardsApi::ClaimRewardMoment(std::string rewardMomentId) {
    if (const RewardMomentNova* moment = _rewardCache->FindRewardMoment(rewardMomentId))
        GrantRewardsImmediately(RewardMomentNova(*moment));
    _rewardCache->RemoveRewardMoment(rewardMomentId);
    StoreRewards();
}

void RewardsApi::StoreRewards() {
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
            _inventory->AddCoins(reward.Coins().Count(), ContextOf(rewardMoment));
        } else if (reward.HasBoost()) {
            _inventory->AddBoost(reward.Boost().PlantId(), reward.Boost().Count());
        }
    }
}

}  // namespace Tallow
