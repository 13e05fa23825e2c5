#pragma once

#include <string>
#include <vector>

#include "client/meta/economy/items/ItemTypes.h"
#include "shared/meta/PlantDetailDefinition.proto.h"
#include "shared/meta/Rewards.proto.h"

// These two structs are for a server that claims rewards. They are unused, because the RewardsApi claims
// rewards on the device.
namespace Tallow {

struct ClaimRewardContext {
    ::RewardCause RewardCause;
};

struct ClaimRewardResults {
    struct RaritySeedResult {
        int32_t Count = 0;
        std::string Id;
        Tallow::Rarity Rarity{};
        int32_t PlantId = 0;
    };

    std::vector<RaritySeedResult> RaritySeedResults;
    std::vector<std::string> PinataIds;
};

}  // namespace Tallow
