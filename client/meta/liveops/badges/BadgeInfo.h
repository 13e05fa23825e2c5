#pragma once

#include "client/ui/database/BadgeMetaData.h"

namespace Tallow {

// The marker on a menu button that tells of something new. BadgeInfoUtil makes it; the game events of
// GameEvents::Badge raise and clear it.
struct BadgeInfo {
    BadgeKey Key;
    int32_t BadgeCount = 0;  // 0 shows no number
    bool IsBadgeActive = false, IsSpecialBadgeActive = false;
    BadgePriority Priority = BadgePriority::Low;

    bool operator==(const BadgeInfo&) const = default;
    std::string ToString() const { return "Badge Key : " + Key.ToString(); }
};

}  // namespace Tallow
