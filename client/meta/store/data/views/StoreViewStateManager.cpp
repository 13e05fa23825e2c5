/*
 * Compares the offers now in the store with the fingerprints kept by StoreTagsCache and gives each
 * alias a view status. RefreshDiff rebuilds the statuses. UpdateViewedOOffers also stores the
 * present state, without the offers that the player hasn't viewed, so that later comparisons start
 * from there. GetViewStatus just reads the latest result.
 */
#include "client/meta/store/data/views/StoreViewStateManager.h"

#include "client/foundation/log/TallowLog.h"
#include "client/meta/progression/features/FeatureUnlockDataManager.h"
#include "client/meta/store/data/StoreDataManagerUtils.h"
#include "client/meta/store/data/StoreOfferTypeUtils.h"

namespace Tallow {

INJECT_FIELDS(StoreViewStateManager, Larkhill::Object, _storeTagsCache, _storeOfferTypeUtils,
              _featureUnlockDataManager)

OfferViewStatus StoreViewStateManager::GetViewStatus(const std::string& offerAlias) const {
    const auto found = _trackedViewStatuses.find(offerAlias);
    return found == _trackedViewStatuses.end() ? OfferViewStatus::NotTracked : found->second;
}

// `leftOut` is compared by pointer, so it has to hold the same offer objects as the slots.
// Sections without a usable offer are dropped, so an empty result means that there is nothing to
// compare.
std::vector<StoreTagsCache::Section> StoreViewStateManager::GetFingerPrints(
    const StoreSections& sections, const std::set<StoreOfferInfoPtr>& leftOut) const {
    std::vector<StoreTagsCache::Section> all;
    for (const StoreSectionInfoPtr& section : sections) {
        if (!_storeOfferTypeUtils->IsEligibleForPersistedFingerprint(section->OfferType())) continue;
        StoreTagsCache::Fingerprints offers;
        for (const SectionSlotInfoPtr& slot : section->SlotInfos()) {
            const StoreOfferInfoPtr& offer = slot->StoreOffer();
            if (StoreDataManagerUtils::IsValidSlot(slot.get()) &&
                StoreDataManagerUtils::IsOfferStatusValid(offer.get()) && !leftOut.contains(offer))
                offers[offer->OfferAlias()] = offer->GetOfferInfoForHashing();
        }
        if (!offers.empty()) all.push_back({section->OfferType(), std::move(offers)});
    }
    return all;
}

void StoreViewStateManager::RefreshDiff(const StoreSections& sections) {
    // Cleared before the check below, so that after an empty state GetViewStatus answers
    // NotTracked instead of giving old results.
    _trackedViewStatuses.clear();
    const std::vector<StoreTagsCache::Section> current = GetFingerPrints(sections);
    if (current.empty())
        return TallowLog::Error(LogCategory::Store,
                                "[StoreViewStateManager] Cannot diff null/empty store state.");

    using enum OfferViewStatus;
    const StoreTagsCache::Fingerprints stored = _storeTagsCache->GetAllPersistedStoreOffers();
    // Stored offers count as Removed until the next loop finds them in the store. With A and B
    // stored, and an equal B and a new C in the store, A is Removed, B is Unchanged and C is New.
    for (const auto& [alias, identifier] : stored)
        _trackedViewStatuses[alias] = Removed;
    for (const StoreTagsCache::Section& section : current) {
        for (const auto& [alias, identifier] : section.Offers) {
            const auto seen = stored.find(alias);
            _trackedViewStatuses[alias] = seen == stored.end()         ? New
                                          : seen->second == identifier ? Unchanged
                                                                       : Changed;
        }
    }
}

void StoreViewStateManager::UpdateViewedOOffers(const StoreSections& sections,
                                                std::set<StoreOfferInfoPtr> offersNotViewed) {
    // Offers that were seen before count as viewed, so their fingerprints may be stored.
    std::erase_if(offersNotViewed,
                  [](const StoreOfferInfoPtr& offer) { return StoreDataManagerUtils::HasSeenOffer(*offer); });
    RefreshDiff(sections);

    // Removed offers count as news too, so that the stored state gets rid of them. Without news,
    // nothing is written.
    const bool hasNews = std::ranges::any_of(
        _trackedViewStatuses, [](const auto& entry) { return entry.second != OfferViewStatus::Unchanged; });
    if (hasNews && _featureUnlockDataManager->IsFeatureUnlocked(UnlockableFeature::Store))
        _storeTagsCache->PersistStoreState(GetFingerPrints(sections, offersNotViewed));

    // Offers left out of a newly stored state come back as New, even if they were Changed before,
    // while the viewed ones become Unchanged. If no offer was left out, no second comparison is
    // needed, and all statuses are set directly.
    if (!offersNotViewed.empty()) return RefreshDiff(sections);
    for (auto& [alias, status] : _trackedViewStatuses)
        status = OfferViewStatus::Unchanged;
}

}  // namespace Tallow
