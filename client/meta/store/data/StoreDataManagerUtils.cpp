#include "client/meta/store/data/StoreDataManagerUtils.h"

#include "client/foundation/log/TallowLog.h"
#include "client/foundation/text/StringUtils.h"
#include "client/meta/economy/items/InventoryDataSource.h"
#include "client/meta/store/data/StoreDataManager.h"
#include "client/meta/store/data/StoreOfferTypeUtils.h"
#include "shared/meta/OfferMetaConfiguration.proto.h"
#include "shared/meta/StoreConfiguration.proto.h"

namespace Tallow::StoreDataManagerUtils {

namespace {

auto* FirstWith(const auto& list, const std::string& key, auto keyOf) {
    const auto found = std::ranges::find(list, key, keyOf);
    return found == list.end() ? nullptr : &*found;
}

auto TrackedItemsOf(const InventoryDataSource& inventory) {
    return inventory.GetAllItemsOfType<TrackedInventoryItem>(InventoryItemType::TRACKED_INVENTORY_ITEM);
}

}  // namespace

int FindStoreSectionIndexOfType(const std::string& offerType, const StoreSections& sections) {
    const auto found = std::ranges::find(sections, offerType, &StoreSectionInfo::OfferType);
    return found == sections.end() ? -1 : static_cast<int>(found - sections.begin());
}

bool IsValidSlot(const SectionSlotInfo* slot) {
    return slot && !slot->IsEmpty() && slot->Status() == SlotStatus::Available;
}

bool CanPurchase(const StoreOfferInfo* offer) { return offer && offer->Status() == OfferStatus::Available; }

bool IsOfferAvailable(const StoreOfferInfo* offer) {
    return CanPurchase(offer) || (offer && offer->Status() == OfferStatus::NotEnoughBalance);
}

bool IsOfferAvailable(const StoreDataManager& store, const std::string& offerAlias) {
    return IsOfferAvailable(store.GetOfferInfoByAlias(offerAlias).get());
}

bool IsOfferStatusValid(const StoreOfferInfo* offer) {
    return offer && offer->Status() != OfferStatus::Unknown && offer->Status() != OfferStatus::Inactive;
}

bool HasSeenOffer(const StoreOfferInfo& offer) {
    return offer.ViewStatus() != OfferViewStatus::New && offer.ViewStatus() != OfferViewStatus::Changed;
}

bool IsConfirmationRequired(const StoreOfferTypeUtils& offerTypes, const StoreOfferInfo& offer,
                            TransactionMode mode) {
    if (mode == TransactionMode::PendingTransaction) return false;
    if (offerTypes.IsPurchaseConfirmationRequired(offer.OfferType())) return true;
    if (offer.IsAdCostType()) return false;
    const bool takesNoBalance =
        offer.OfferCostType() == CostType::Free || offer.OfferCostType() == CostType::Mtx;
    if (takesNoBalance && offer.ContentType() != OfferContentType::Bundle) return false;
    return IsOfferAvailable(&offer);
}

bool IsAcknowledgmentRequired(const StoreOfferInfo* offer, TransactionMode mode) {
    return !offer || mode == TransactionMode::PendingTransaction ||
           offer->OfferCostType() != CostType::Free || offer->ContentType() == OfferContentType::Bundle;
}

int32_t GetRefreshIntervalBasedOnHours(std::span<const int32_t> refreshHours, DateTime now) {
    if (refreshHours.empty()) {
        TallowLog::Error(LogCategory::Store,
                         "Refresh Hour configuration is not valid. Setting interval to : " +
                             std::to_string(DailyDealRefreshInterval));
        return DailyDealRefreshInterval;
    }
    int32_t previous = 0;
    for (const int32_t hour : refreshHours) {
        if (now.ToParts().Hour < hour) return hour - previous;
        previous = hour;
    }
    return refreshHours.front();
}

const SectionSlotUnlockDefinition* GetSectionSlotUnlockDefinition(const std::string& offerType,
                                                                  const StoreConfiguration& configuration) {
    return FirstWith(configuration.SlotUnlockDefinition(), offerType,
                     &SectionSlotUnlockDefinition::OfferType);
}

const OffersGlobalConfig* GetOffersGlobalConfig(const std::string& offerType,
                                                const StoreConfiguration& configuration) {
    const auto& entries = configuration.OffersGlobalConfig();
    return FirstWith(entries, offerType, &OffersGlobalConfig::OfferType);
}

const OfferMetaConfig* GetOfferMetaConfig(const OfferMetaConfiguration& configuration,
                                          const std::string& offerMetaId) {
    return FirstWith(configuration.OfferMetaConfig(), offerMetaId, &OfferMetaConfig::OfferMetaID);
}

bool IsOfferActive(const std::string& offerAlias, const OffersGlobalConfig* offersGlobalConfig) {
    return !offersGlobalConfig ||
           std::ranges::count(offersGlobalConfig->InactiveOfferAliases(), offerAlias) == 0;
}

bool IsInventoryTrackedStoreOffer(const BaseInventoryItem& item) {
    return item.ItemType == InventoryItemType::TRACKED_INVENTORY_ITEM;
}

std::shared_ptr<const TrackedInventoryItem> FindTrackedItem(const std::string& offerAlias,
                                                            const InventoryDataSource& inventory) {
    for (const auto& item : TrackedItemsOf(inventory))
        if (item->OfferAlias == offerAlias) return item;
    return nullptr;
}

int32_t GetSectionPurchaseCount(const std::string& offerType, const InventoryDataSource& inventory) {
    int64_t count = 0;
    for (const auto& item : TrackedItemsOf(inventory))
        if (item->ItemAlias == offerType) count += item->PurchaseCount;
    return static_cast<int32_t>(std::min<int64_t>(count, INT32_MAX));
}

std::string GenerateTelemetryMessageId(const std::string& offerAlias, const InventoryDataSource& inventory) {
    if (StringExtensions::IsNullOrWhiteSpace(offerAlias)) return {};
    const auto item = FindTrackedItem(offerAlias, inventory);
    return item ? item->MarketplaceInstanceId + "_" + std::to_string(item->PurchaseCount) : "";
}

}  // namespace Tallow::StoreDataManagerUtils
