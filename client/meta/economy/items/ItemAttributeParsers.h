#pragma once

#include "client/meta/economy/items/InventoryAttributeParser.h"
#include "client/meta/economy/items/ItemTypes.h"

namespace Tallow {

namespace PlantAttributeParser {
int32_t ParseCurrentLevel(const InventoryItem& item);
int32_t ParsePlantId(const InventoryItem& item);
int32_t ParsePlantFoodLevel(const InventoryItem& item);
Rarity ParseRarity(const InventoryItem& item);
int32_t ParseTacoAbilityLevel(const InventoryItem& item);
UnlockStatus ParseUnlockStatus(const InventoryItem& item);
}  // namespace PlantAttributeParser

// Reads the attributes of seeds. They name the plant and its rarity just as the plant's own attributes do.
namespace SeedAttributeParser {
using PlantAttributeParser::ParsePlantId;
using PlantAttributeParser::ParseRarity;
}  // namespace SeedAttributeParser

// Reads the attributes of store offers. A missing attribute is not logged, but has a default.
namespace StoreOfferAttributeParser {

std::string GetStoreAttributeValue(const AttributeList& list, std::string_view key,
                                   std::string_view defaultValue = {});

// These functions read the attributes of an offer.
std::string ParseOfferPoolId(const AttributeList& offer);
InventoryItemType ParseItemType(const AttributeList& offer);
int32_t ParsePurchaseLimit(const AttributeList& offer);  // 1 by default
bool ParseHideItemName(const AttributeList& offer);
int32_t ParsePlantId(const AttributeList& offer);  // logs an error if there is no plant id
std::string ParseSku(const AttributeList& offer);
std::string ParseTitle(const AttributeList& offer);
std::string ParseDescription(const AttributeList& offer);
std::string ParsePopupTitle(const AttributeList& offer);
std::string ParseCallOutLocalizationId(const AttributeList& offer);
float ParseCallOutValue(const AttributeList& offer);
bool ParseShowInStore(const AttributeList& offer);       // true by default
bool ParseShowInQuickStore(const AttributeList& offer);  // true by default
std::string ParseOfferMetaId(const AttributeList& offer);

// These functions read the item with which the server counts the player's purchases of an offer.
std::string ParseOfferAliasForInventoryItem(const InventoryItem& item);
int32_t ParsePurchaseCount(const InventoryItem& item);
int64_t ParseExpiresAt(const InventoryItem& item);

}  // namespace StoreOfferAttributeParser
}  // namespace Tallow
