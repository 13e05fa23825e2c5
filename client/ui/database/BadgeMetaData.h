#pragma once

#include <cstdint>
#include <string>

#include "client/foundation/util/EnumUtil.h"

namespace Engine {
template <class T>
class FieldList;
}

namespace Tallow {

// The menu button on which a badge appears.
enum class BadgeSource : int32_t {
    Store = 1,
    TeamManager = 3,
    CanRequestSeed = 7,
    SeedRequestCount = 8,
    Club = 9
};
ENUM_NAMES(BadgeSource, Store, TeamManager, CanRequestSeed, SeedRequestCount, Club)

// The reason why a menu button has a badge.
enum class BadgeCondition : int32_t {
    Invalid = -1,
    StoreFreeOffers = 1,
    TeamManagerNewPlants = 3,
    StoreOffersUpdated = 4,
    SeedRequestsUpdated = 8,
    ClubChatUnreadMessages = 9,
    StoreLimitedTime = 10,
};
ENUM_NAMES(BadgeCondition, Invalid, StoreFreeOffers, TeamManagerNewPlants, StoreOffersUpdated,
           SeedRequestsUpdated, ClubChatUnreadMessages, StoreLimitedTime)

enum class BadgePriority : int32_t { Low, Medium, High };
ENUM_NAMES(BadgePriority, Low, Medium, High)

struct BadgeKey {
    BadgeSource Source{};
    BadgeCondition Condition{};

    bool operator==(const BadgeKey&) const = default;
    std::string ToString() const {
        return Larkhill::EnumUtil::ToString(Source) + " | " + Larkhill::EnumUtil::ToString(Condition);
    }

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_source", &T::Source)("_condition", &T::Condition);
    }
};

// Says whether the badge with this key may be shown as a plain badge, as a special one, and with a number.
struct BadgeMetaData {
    BadgeKey Key;
    bool IsBadgeActive = false, IsSpecialBadgeActive = false, IsBadgeCountActive = false;
    BadgePriority Priority = BadgePriority::Low;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_key", &T::Key)("_isBadgeActive", &T::IsBadgeActive);
        f("_isSpecialBadgeActive", &T::IsSpecialBadgeActive);
        f("_isBadgeCountActive", &T::IsBadgeCountActive)("_priority", &T::Priority);
    }
};

}  // namespace Tallow
