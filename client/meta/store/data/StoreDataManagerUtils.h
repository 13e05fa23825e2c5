#pragma once

#include <span>

#include "client/meta/store/data/StoreSectionInfo.h"

class OfferMetaConfiguration;
class SectionSlotUnlockDefinition;
class StoreConfiguration;

namespace Tallow {

class StoreOfferTypeUtils;
struct BaseInventoryItem;

enum class TransactionMode : int32_t { OfferTransaction, PendingTransaction, PendingTransactionWithOffer };
ENUM_NAMES(TransactionMode, OfferTransaction, PendingTransaction, PendingTransactionWithOffer)

// The store's rules. What takes a pointer says no to none.
namespace StoreDataManagerUtils {

inline constexpr int32_t DailyDealRefreshInterval = 6;  // hours: of the clubs' deals, and where none is set

int FindStoreSectionIndexOfType(const std::string& offerType, const StoreSections& sections);  // else -1

bool IsValidSlot(const SectionSlotInfo* slot);         // it shows an offer
bool CanPurchase(const StoreOfferInfo* offer);         // now
bool IsOfferAvailable(const StoreOfferInfo* offer);    // now, or with a higher balance
bool IsOfferStatusValid(const StoreOfferInfo* offer);  // the same, or sold out or expired
bool HasSeenOffer(const StoreOfferInfo& offer);

bool IsConfirmationRequired(const StoreOfferTypeUtils& offerTypes, const StoreOfferInfo& offer,
                            TransactionMode mode);
bool IsAcknowledgmentRequired(const StoreOfferInfo* offer, TransactionMode mode);

// How many hours the present deals last. The list has the hours of the day at which they change.
int32_t GetRefreshIntervalBasedOnHours(std::span<const int32_t> refreshHours, DateTime now);

// ---- The configuration: the first entry that fits, or none

const SectionSlotUnlockDefinition* GetSectionSlotUnlockDefinition(const std::string& offerType,
                                                                  const StoreConfiguration& configuration);
const OffersGlobalConfig* GetOffersGlobalConfig(const std::string& offerType,
                                                const StoreConfiguration& configuration);
const OfferMetaConfig* GetOfferMetaConfig(const OfferMetaConfiguration& configuration,
                                          const std::string& offerMetaId);
bool IsOfferActive(const std::string& offerAlias, const OffersGlobalConfig* offersGlobalConfig);

// ---- The items by which the server tracks purchases

bool IsInventoryTrackedStoreOffer(const BaseInventoryItem& item);
std::shared_ptr<const TrackedInventoryItem> FindTrackedItem(const std::string& offerAlias,
                                                            const InventoryDataSource& inventory);
int32_t GetSectionPurchaseCount(const std::string& offerType, const InventoryDataSource& inventory);
std::string GenerateTelemetryMessageId(const std::string& offerAlias, const InventoryDataSource& inventory);

}  // namespace StoreDataManagerUtils

}  // namespace Tallow
