#pragma once

#include <set>

#include "client/meta/store/data/StoreSectionInfo.h"
#include "client/meta/store/data/views/StoreTagsCache.h"

namespace Tallow {

class StoreOfferTypeUtils;

// Knows which offers are new to the player, or have changed since their last visit to the store.
class StoreViewStateManager final : public Larkhill::Object {
    INJECTABLE();

  public:
    // Returns the status as of the last call of RefreshDiff or UpdateViewedOOffers.
    OfferViewStatus GetViewStatus(const std::string& offerAlias) const;
    void RefreshDiff(const StoreSections& sections);
    // Call this at the end of a visit to the store. All offers but `offersNotViewed` then count as seen.
    void UpdateViewedOOffers(const StoreSections& sections, std::set<StoreOfferInfoPtr> offersNotViewed);

  private:
    std::vector<StoreTagsCache::Section> GetFingerPrints(
        const StoreSections& sections, const std::set<StoreOfferInfoPtr>& leftOut = {}) const;

    StoreTagsCache* _storeTagsCache = nullptr;
    const StoreOfferTypeUtils* _storeOfferTypeUtils = nullptr;
    const FeatureUnlockDataManager* _featureUnlockDataManager = nullptr;
    std::map<std::string, OfferViewStatus> _trackedViewStatuses;
};

}  // namespace Tallow
