#pragma once

#include <optional>

#include "client/foundation/propagation/BaseDataPropagator.h"
#include "client/meta/liveops/badges/BadgeInfo.h"

namespace Tallow {

class BadgeInfoUtil;
class GameEventManager;

// Keeps the badges of the menu buttons, one for each BadgeSource. The game events of GameEvents::Badge set
// and clear them.
class BadgeDataManager final : public BaseGameDataManager<BadgeInfo> {
    INJECTABLE();

  public:
    const std::vector<BadgeInfo>& BadgeInfos() const { return _badgeInfos; }
    std::optional<BadgeInfo> TryGetBadgeBySource(BadgeSource source) const;
    std::optional<BadgeInfo> TryGetBadgeByCondition(BadgeKey key) const;

    // Adds `delta` to the count of the badge with this key, and returns the changed badge. Returns nullopt if
    // no badge has this key at the moment.
    std::optional<BadgeInfo> TryIncrementBadgeForCondition(BadgeKey key, int32_t delta = 1);
    std::optional<BadgeInfo> TryDecrementBadgeForCondition(BadgeKey key, int32_t delta = 1) {
        return TryIncrementBadgeForCondition(key, -delta);
    }

  private:
    void OnInitialize() override;
    void UpdateBadgeAtSource(const BadgeInfo& badge);
    void ClearBadgeAtSource(BadgeSource source);
    void MergeBadgeAtHighestPriority(BadgeInfo badge);

    GameEventManager* _gameEventManager = nullptr;
    const BadgeInfoUtil* _badgeInfoUtil = nullptr;

    std::vector<BadgeInfo> _badgeInfos;
};

}  // namespace Tallow
