#pragma once

#include <string>

#include "client/meta/economy/items/ItemTypes.h"

class StoreGameState_StoreOffer;

namespace Tallow {

class InventoryDataSource;
class PlantDataManager;
struct TrackedInventoryItem;

// The attributes of an offer, and what the server has recorded about it for this player: how often it was
// purchased, and when it expires.
struct OfferAttributeInfo {
    static constexpr int32_t kNoLimit = -1;

    std::string OfferPoolId;
    InventoryItemType ItemType = InventoryItemType::INVALID;
    int32_t PurchaseLimit = 1;
    std::string Sku;
    std::string OfferTitle, OfferDescription, OfferPopupTitle, CallOutLocalizationId;  // ids of texts
    float CallOutValue = 0;
    bool ShowInStore = false, ShowInQuickStore = false;
    std::string OfferMetaId;
    std::string RewardCurrency;    // empty unless the only reward is a currency
    bool IsOnlyForPlants = false;  // true if all rewards are currencies or seeds

    // Only for seeds:
    int32_t PlantId = -1;
    Rarity PlantRarity = Rarity::Invalid;
    bool HideItemName = false;  // always false for a sold-out offer; no screen uses it

    int64_t ExpiresAt = 0;  // seconds since 1970
    int32_t PurchaseCount = 0;
    int32_t SectionPurchaseCount = 0;

    bool IsExpirable() const { return ExpiresAt != 0; }

    // Reads the attributes of `offer` into this object. If the offer has no attributes, nothing changes.
    void UpdateAttributeInfo(const StoreGameState_StoreOffer& offer, const InventoryDataSource& inventory,
                             PlantDataManager& plants);
    // Returns whether anything has changed.
    bool UpdateOfferAttributeUsingTrackedInventory(const TrackedInventoryItem& item,
                                                   const InventoryDataSource& inventory);
};

}  // namespace Tallow
