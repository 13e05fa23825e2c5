#pragma once

#include "client/ui/database/BadgeMetaData.h"

namespace Tallow {

// The marker on a menu button that tells of something new. Create it with BadgeInfoUtil, and raise or clear
// it with the game events of GameEvents::Badge.
struct BadgeInfo {
    BadgeKey Key;
    int32_t BadgeCount = 0;  // 0 shows no number
    bool IsBadgeActive = false, IsSpecialBadgeActive = false;
    BadgePriority Priority = BadgePriority::Low;

    bool operator==(const BadgeInfo&) const = default;
    std::string ToString() const { return "Badge Key : " + Key.ToString(); }
};

}  // namespace Tallow
