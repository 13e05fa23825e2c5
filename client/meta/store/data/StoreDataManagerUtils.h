#pragma once

#include <span>

#include "client/meta/store/data/StoreSectionInfo.h"

class OfferMetaConfiguration;
class SectionSlotUnlockDefinition;
class StoreConfiguration;

namespace Tallow {

class StoreDataManager;
class StoreOfferTypeUtils;
struct BaseInventoryItem;

enum class TransactionMode : int32_t { OfferTransaction, PendingTransaction, PendingTransactionWithOffer };
ENUM_NAMES(TransactionMode, OfferTransaction, PendingTransaction, PendingTransactionWithOffer)

// Functions that answer questions about the store's sections, slots and offers.
namespace StoreDataManagerUtils {

// How many hours the deals of clubs last. Also used for daily deals, if the configuration doesn't say when
// they change.
inline constexpr int32_t DailyDealRefreshInterval = 6;

// Returns -1 if there is no such section.
int FindStoreSectionIndexOfType(const std::string& offerType, const StoreSections& sections);

// These return false for null.
bool IsValidSlot(const SectionSlotInfo* slot);         // true if the slot shows an offer
bool CanPurchase(const StoreOfferInfo* offer);         // true if the player can buy the offer now
bool IsOfferAvailable(const StoreOfferInfo* offer);    // also true if only the balance is too low
bool IsOfferStatusValid(const StoreOfferInfo* offer);  // true if the offer is available, sold out or expired
bool HasSeenOffer(const StoreOfferInfo& offer);
// False if the store has no such offer.
bool IsOfferAvailable(const StoreDataManager& store, const std::string& offerAlias);

bool IsConfirmationRequired(const StoreOfferTypeUtils& offerTypes, const StoreOfferInfo& offer,
                            TransactionMode mode);
bool IsAcknowledgmentRequired(const StoreOfferInfo* offer, TransactionMode mode);

// Returns the hours between the last and the next change of the deals. `refreshHours` are the hours of the
// day at which deals change, and must end with 24.
int32_t GetRefreshIntervalBasedOnHours(std::span<const int32_t> refreshHours, DateTime now);

// ---- The configuration. These return the first entry that fits, or null.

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
