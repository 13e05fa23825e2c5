#pragma once

#include "client/foundation/events/Event.h"
#include "client/foundation/propagation/NonPropagatingGameController.h"
#include "client/meta/liveops/badges/BadgeInfo.h"
#include "client/meta/store/data/StoreSectionInfo.h"

namespace Tallow {

class BadgeInfoUtil;
class GameEventManager;
class StoreDataManager;
class StoreOfferTypeUtils;

// Sets the badge on the store's button: for new limited-time offers, or else for free offers, or else for
// sections with new offers.
class StoreBadgeHandler final : public NonPropagatingGameController {
    INJECTABLE();

  public:
    Larkhill::Event<> OnStoreBadgeUpdate;  // raised after every change of the store

    void UpdateStoreBadges(const StoreSections& = {});
    void ClearStoreBadge();

  private:
    void OnInitialize() override;
    void SendBadge(BadgeCondition condition, int32_t count);

    StoreDataManager* _storeDataManager = nullptr;
    const BadgeInfoUtil* _badgeInfoUtil = nullptr;
    GameEventManager* _gameEventManager = nullptr;
    const StoreOfferTypeUtils* _storeOfferTypeUtils = nullptr;
};

}  // namespace Tallow
