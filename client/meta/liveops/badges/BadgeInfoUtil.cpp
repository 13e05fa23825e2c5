#include "client/meta/liveops/badges/BadgeInfoUtil.h"

#include "client/ui/database/UIDatabaseProvider.h"

namespace Tallow {

INJECT_FIELDS(BadgeInfoUtil, Larkhill::Object, _uiDatabaseProvider)

BadgeInfo BadgeInfoUtil::CreateBadge(BadgeKey key, int32_t displayBadgeCount, bool isEnabled) const {
    const BadgeMetaData allowed = _uiDatabaseProvider->GetBadgeMetaData(key);
    return {.Key = key,
            .BadgeCount = allowed.IsBadgeCountActive ? std::max(displayBadgeCount, 0) : 0,
            .IsBadgeActive = isEnabled && allowed.IsBadgeActive,
            .IsSpecialBadgeActive = isEnabled && allowed.IsSpecialBadgeActive,
            .Priority = allowed.Priority};
}

}  // namespace Tallow
