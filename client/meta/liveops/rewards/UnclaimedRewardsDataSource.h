#pragma once

#include <vector>

#include "client/FakeServerPersistence.proto.h"
#include "client/foundation/events/Event.h"

namespace Tallow {

// A copy of a reward moment. Claiming deletes the original, but the screen still has to show its rewards.
struct RewardMomentInfo {
    RewardMomentNova RewardMoment;
};

struct UnclaimedRewardsGameState {
    std::vector<RewardMomentNova> UnclaimedRewards;
};

// Keeps the rewards that the player has earned, but not claimed yet.
class UnclaimedRewardsDataSource final : public Larkhill::Object {
  public:
    Larkhill::Event<> RewardsUpdated;

    const std::vector<RewardMomentInfo>& AllRewardMoments() const { return _allRewardMoments; }
    const std::vector<RewardMomentInfo>& EventRewardMoments() const { return _eventRewardMoments; }
    void UpdateFromDto(const UnclaimedRewardsGameState& state);

  private:
    std::vector<RewardMomentInfo> _allRewardMoments, _eventRewardMoments;
};

}  // namespace Tallow
