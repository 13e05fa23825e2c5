#include "client/meta/liveops/events/EventMilestones.h"

#include "event/schemas/shared/EventConfig.proto.h"
#include "store/schemas/shared/StoreConfig.proto.h"

namespace Tallow::EventMilestones {

std::optional<RewardDefinitionNova> CreateRewardDboFromRewardConfig(const grovenova::Reward& reward) {
    RewardDefinitionNova stored;
    if (reward.HasCoins()) {
        stored.MutableCoins()->SetCount(reward.Coins().Quantity());
    } else if (reward.HasBoost()) {
        stored.MutableBoost()->SetPlantId(reward.Boost().BoostId());
        stored.MutableBoost()->SetCount(reward.Boost().Quantity());
    } else {
        return std::nullopt;
    }
    return stored;
}

std::vector<RewardMomentNova> GetRewardsForProgress(const EventInstance& instance, int32_t before,
                                                    int32_t after) {
    std::vector<RewardMomentNova> moments;
    for (const grovenova::EventMilestoneReward& milestone : instance.EventDefinition->Contents().Rewards()) {
        if (milestone.Progress() <= before || milestone.Progress() > after) continue;
        RewardMomentNova& moment = moments.emplace_back();
        moment.SetId(instance.EventInstanceId() + '_' + std::to_string(milestone.Progress()));
        moment.MutableCause()->MutableEventMilestone()->SetEventId(instance.EventDefinition->Id());
        for (const grovenova::Reward& reward : milestone.Rewards())
            if (auto stored = CreateRewardDboFromRewardConfig(reward))
                *moment.MutableContents()->MutableRewards()->Add() = *stored;
    }
    return moments;
}

}  // namespace Tallow::EventMilestones
