/*
 * Stores one badge per source and tells listeners of each change. The event handlers and
 * TryIncrementBadgeForCondition all write through UpdateBadgeAtSource, which replaces the source's
 * entry and queues the badge with AddUpdatedItem. Lookups return copies, so changing a result does
 * not change the stored badge.
 */
#include "client/meta/liveops/badges/BadgeDataManager.h"

#include <algorithm>

#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/meta/liveops/badges/BadgeInfoUtil.h"

namespace Tallow {

namespace {

BadgeSource SourceOf(const BadgeInfo& badge) { return badge.Key.Source; }

}  // namespace

INJECT_FIELDS(BadgeDataManager, DataPropagator, _gameEventManager, _badgeInfoUtil)

void BadgeDataManager::OnInitialize() {
    _badgeInfos.clear();
    // Gives each source a hidden badge before any event can arrive, so that later lookups by
    // source find an entry.
    for (BadgeSource source : Larkhill::EnumUtil::GetValuesArray<BadgeSource>())
        UpdateBadgeAtSource(_badgeInfoUtil->CreateDefaultHiddenBadge(source));

    namespace Badge = GameEvents::Badge;
    Subscribe<&BadgeDataManager::UpdateBadgeAtSource>(_gameEventManager, Badge::UpdateSource, this);
    Subscribe<&BadgeDataManager::ClearBadgeAtSource>(_gameEventManager, Badge::ClearSource, this);
    Subscribe<&BadgeDataManager::MergeBadgeAtHighestPriority>(_gameEventManager,
                                                              Badge::MergeAtHighestPriority, this);
}

std::optional<BadgeInfo> BadgeDataManager::TryGetBadgeBySource(BadgeSource source) const {
    const auto found = std::ranges::find(_badgeInfos, source, SourceOf);
    return found == _badgeInfos.end() ? std::nullopt : std::optional(*found);
}

std::optional<BadgeInfo> BadgeDataManager::TryGetBadgeByCondition(BadgeKey key) const {
    const std::optional<BadgeInfo> badge = TryGetBadgeBySource(key.Source);
    // A source holds one badge at a time, so the key's source can match while another badge is
    // stored there. That case gives nullopt.
    return badge && badge->Key == key ? badge : std::nullopt;
}

std::optional<BadgeInfo> BadgeDataManager::TryIncrementBadgeForCondition(BadgeKey key, int32_t delta) {
    std::optional<BadgeInfo> badge = TryGetBadgeByCondition(key);
    if (!badge) return std::nullopt;
    _badgeInfoUtil->UpdateBadgeCount(*badge, delta);
    // The count was changed on a copy; this stores it and informs the listeners.
    UpdateBadgeAtSource(*badge);
    return badge;
}

void BadgeDataManager::UpdateBadgeAtSource(const BadgeInfo& badge) {
    const auto found = std::ranges::find(_badgeInfos, badge.Key.Source, SourceOf);
    if (found == _badgeInfos.end())
        _badgeInfos.push_back(badge);
    else
        *found = badge;
    AddUpdatedItem(badge);
}

void BadgeDataManager::ClearBadgeAtSource(BadgeSource source) {
    // The entry is replaced by a hidden badge and not erased, so listeners get an update that
    // hides it.
    if (TryGetBadgeBySource(source)) UpdateBadgeAtSource(_badgeInfoUtil->CreateDefaultHiddenBadge(source));
}

void BadgeDataManager::MergeBadgeAtHighestPriority(BadgeInfo badge) {
    const std::optional<BadgeInfo> shown = TryGetBadgeBySource(badge.Key.Source);
    // A lower priority is dropped, and a higher one replaces the stored badge, count included.
    // With equal priorities the counts are added: a stored 3 and a new 2 give 5, and the other
    // fields come from the new badge.
    if (shown && badge.Priority < shown->Priority) return;
    if (shown && badge.Priority == shown->Priority)
        _badgeInfoUtil->UpdateBadgeCount(badge, shown->BadgeCount);
    UpdateBadgeAtSource(badge);
}

}  // namespace Tallow
