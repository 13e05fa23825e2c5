#pragma once

#include <vector>

#include "client/FakeServerPersistence.proto.h"
#include "client/meta/liveops/events/EventSchedules.h"

namespace grovenova {
class Reward;
}

// Converts the rewards of events into the form in which the RewardsApi stores them.
namespace Tallow::EventMilestones {

// Converts one reward. Returns nullopt if the reward is neither coins nor a boost.
std::optional<RewardDefinitionNova> CreateRewardDboFromRewardConfig(const grovenova::Reward& reward);

// Returns a reward moment for each milestone above `before` and up to `after`.
std::vector<RewardMomentNova> GetRewardsForProgress(const EventInstance& instance, int32_t before,
                                                    int32_t after);

}  // namespace Tallow::EventMilestones
