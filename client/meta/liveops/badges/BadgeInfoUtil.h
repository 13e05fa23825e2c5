#pragma once

#include "client/foundation/injection/Object.h"
#include "client/meta/liveops/badges/BadgeInfo.h"

namespace Tallow {

class UIDatabaseProvider;

// Creates badges. For each badge key, the UI database defines what the badge may show, such as a count.
class BadgeInfoUtil final : public Larkhill::Object {
    INJECTABLE();

  public:
    BadgeInfo CreateBadge(BadgeKey key, int32_t displayBadgeCount, bool isEnabled) const;
    BadgeInfo CreateBadgeInfoWithCount(BadgeKey key, int32_t count) const {
        return CreateBadge(key, count, count > 0);
    }
    BadgeInfo CreateBadgeInfoWithoutCount(BadgeKey key, bool isEnabled) const {
        return CreateBadge(key, 0, isEnabled);
    }
    BadgeInfo CreateDefaultHiddenBadge(BadgeSource source) const {
        return CreateBadge({source, BadgeCondition::Invalid}, 0, false);
    }

    void UpdateCount(BadgeInfo& badge, int32_t displayBadgeCount) const {
        badge = CreateBadgeInfoWithCount(badge.Key, displayBadgeCount);
    }
    void UpdateBadgeCount(BadgeInfo& badge, int32_t delta) const {
        UpdateCount(badge, badge.BadgeCount + delta);
    }

  private:
    const UIDatabaseProvider* _uiDatabaseProvider = nullptr;
};

}  // namespace Tallow
