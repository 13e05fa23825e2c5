#pragma once

#include <vector>

#include "client/FakeServerPersistence.proto.h"
#include "client/meta/liveops/events/EventSchedules.h"

namespace grovenova {
class Reward;
}

// What an event pays, in the form in which the fake server keeps it.
namespace Tallow::EventMilestones {

// None for a reward without a kind.
std::optional<RewardDefinitionNova> CreateRewardDboFromRewardConfig(const grovenova::Reward& reward);

// A moment for each milestone above `before` and up to `after`.
std::vector<RewardMomentNova> GetRewardsForProgress(const EventInstance& instance, int32_t before,
                                                    int32_t after);

}  // namespace Tallow::EventMilestones
