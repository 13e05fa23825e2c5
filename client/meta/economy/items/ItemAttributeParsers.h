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

// Seeds tell of their plant under the same keys.
namespace SeedAttributeParser {
using PlantAttributeParser::ParsePlantId;
using PlantAttributeParser::ParseRarity;
}  // namespace SeedAttributeParser

// Here a missing key has a default, and is not logged.
namespace StoreOfferAttributeParser {

std::string GetStoreAttributeValue(const AttributeList& list, std::string_view key,
                                   std::string_view defaultValue = {});

// Of the attributes of an offer.
std::string ParseOfferPoolId(const AttributeList& offer);
InventoryItemType ParseItemType(const AttributeList& offer);
int32_t ParsePurchaseLimit(const AttributeList& offer);  // else 1
bool ParseHideItemName(const AttributeList& offer);
int32_t ParsePlantId(const AttributeList& offer);  // has no default
std::string ParseSku(const AttributeList& offer);
std::string ParseTitle(const AttributeList& offer);
std::string ParseDescription(const AttributeList& offer);
std::string ParsePopupTitle(const AttributeList& offer);
std::string ParseCallOutLocalizationId(const AttributeList& offer);
float ParseCallOutValue(const AttributeList& offer);
bool ParseShowInStore(const AttributeList& offer);       // else true
bool ParseShowInQuickStore(const AttributeList& offer);  // else true
std::string ParseOfferMetaId(const AttributeList& offer);

// Of the item that counts the purchases of an offer.
std::string ParseOfferAliasForInventoryItem(const InventoryItem& item);
int32_t ParsePurchaseCount(const InventoryItem& item);
int64_t ParseExpiresAt(const InventoryItem& item);

}  // namespace StoreOfferAttributeParser
}  // namespace Tallow
