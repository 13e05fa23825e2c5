#pragma once

#include <cstdint>
#include <string>
#include <vector>

enum Faction : int;

namespace Tallow {

// A unit that the player unlocks by reaching a level.
struct UnitUnlockData {
    int32_t UnitId = 0;
    Faction UnitFactionType = {};
};

// A level of the player, as the popup of a level-up shows it.
struct ProgressionLevelInfo {
    int32_t Level = 0;
    int64_t PlayerProgressionPointsRequired = 0;
    std::vector<UnitUnlockData> UnlockRewards = {};

    int CompareTo(const ProgressionLevelInfo* other) const {
        return !other || Level < other->Level ? -1 : Level > other->Level;
    }
};

// The server's reward for a level-up.
struct LevelUpRewardMomentInfo {
    std::string RewardMomentId;
    bool HasUnlockedBlock = false;
};

}  // namespace Tallow
