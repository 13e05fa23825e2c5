#include "client/meta/store/upkeep/StoreBadgeHandler.h"

#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/meta/liveops/badges/BadgeInfoUtil.h"
#include "client/meta/store/data/StoreDataManager.h"
#include "client/meta/store/data/StoreDataManagerUtils.h"
#include "client/meta/store/data/StoreOfferTypeUtils.h"

namespace Tallow {

INJECT_FIELDS(StoreBadgeHandler, NonPropagatingGameController, _storeDataManager, _badgeInfoUtil,
              _gameEventManager, _storeOfferTypeUtils)

void StoreBadgeHandler::OnInitialize() {
    Subscribe<&StoreBadgeHandler::UpdateStoreBadges>(_storeDataManager->DataUpdated(), this);
}

void StoreBadgeHandler::UpdateStoreBadges(const StoreSections&) {
    int32_t updatedSections = 0, freeOffers = 0, limitedOffers = 0;
    for (const StoreSectionInfoPtr& section : _storeDataManager->GetStoreSectionInfos()) {
        if (!section->IsVisible() ||
            !_storeOfferTypeUtils->ShouldConsiderSectionForBadging(section->OfferType()))
            continue;
        const int32_t newOffers = std::ranges::count_if(
            section->GetAllOffers(),
            [](const StoreOfferInfoPtr& offer) { return !StoreDataManagerUtils::HasSeenOffer(*offer); });
        if (_storeOfferTypeUtils->IsOfferTypeLimitedTimeOffer(section->OfferType())) {
            limitedOffers = newOffers;
        } else {
            freeOffers += section->GetNumberOfAvailableFreeOffers();
            updatedSections += newOffers > 0;
        }
    }

    if (limitedOffers > 0)
        SendBadge(BadgeCondition::StoreLimitedTime, limitedOffers + freeOffers);
    else if (freeOffers > 0)
        SendBadge(BadgeCondition::StoreFreeOffers, freeOffers);
    else if (updatedSections > 0)
        SendBadge(BadgeCondition::StoreOffersUpdated, updatedSections);
    OnStoreBadgeUpdate();
}

void StoreBadgeHandler::ClearStoreBadge() {
    SendBadge(BadgeCondition::StoreOffersUpdated, 0);
    SendBadge(BadgeCondition::StoreFreeOffers, 0);
    SendBadge(BadgeCondition::StoreLimitedTime, 0);
}

void StoreBadgeHandler::SendBadge(BadgeCondition condition, int32_t count) {
    _gameEventManager->Broadcast(
        GameEvents::Badge::UpdateSource,
        _badgeInfoUtil->CreateBadgeInfoWithCount({BadgeSource::Store, condition}, count));
}

}  // namespace Tallow
