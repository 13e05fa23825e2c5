/*
 * Ties each field of plants, seeds, offers and purchase counters to its attribute key and its
 * fallback. The plant parsers use IntAt and EnumAt, which log a missing attribute. The store
 * parsers go through GetStoreAttributeValue, which supplies a default text without logging, and
 * that text is then parsed like a received one. Malformed values are therefore logged in both
 * groups.
 */
#include "client/meta/economy/items/ItemAttributeParsers.h"

namespace Tallow::PlantAttributeParser {

using namespace InventoryAttributeParser;

// What changes for a player, such as levels and the unlock status, is read from the dynamic list,
// while the id and rarity are in the static one. A lookup in the wrong list would find nothing and
// give zero.
int32_t ParseCurrentLevel(const InventoryItem& item) { return IntAt(item.Dynamic(), "level"); }
int32_t ParsePlantId(const InventoryItem& item) { return IntAt(item.Static(), "id"); }
int32_t ParsePlantFoodLevel(const InventoryItem& item) { return IntAt(item.Dynamic(), "plantFoodLevel"); }
// Accepts a name in any letter case or a number. Seeds use this function too.
Rarity ParseRarity(const InventoryItem& item) { return EnumAt<Rarity>(item.Static(), "rarity"); }
int32_t ParseTacoAbilityLevel(const InventoryItem& item) { return IntAt(item.Dynamic(), "tacoAbilityLevel"); }
UnlockStatus ParseUnlockStatus(const InventoryItem& item) {
    return EnumAt<UnlockStatus>(item.Dynamic(), "unlockStatus");
}

}  // namespace Tallow::PlantAttributeParser

namespace Tallow::StoreOfferAttributeParser {

using namespace InventoryAttributeParser;

namespace {

// A missing or empty attribute gives true without a log entry. Text that is present must read as
// true: "false" gives false, and so does "no", which is also logged.
bool IsTrueUnlessDenied(const AttributeList& offer, std::string_view key) {
    const std::string text = GetStoreAttributeValue(offer, key);
    return text.empty() || SafeParseBool(text);
}

}  // namespace

std::string GetStoreAttributeValue(const AttributeList& list, std::string_view key,
                                   std::string_view defaultValue) {
    // The default replaces only a missing attribute. One that is present but empty gives an empty
    // string.
    const std::string* value = FindAttributeValue(list, key);
    return value ? *value : std::string(defaultValue);
}

std::string ParseOfferPoolId(const AttributeList& offer) {
    return GetStoreAttributeValue(offer, "offerPoolId");
}
InventoryItemType ParseItemType(const AttributeList& offer) {
    const std::string text = GetStoreAttributeValue(offer, "itemType");
    // Empty text is caught first, so an offer without a type gives INVALID and no log entry. An
    // unknown name is logged and gives the enum value 0.
    return text.empty() ? InventoryItemType::INVALID : SafeParseEnumIgnoreCase<InventoryItemType>(text);
}
int32_t ParsePurchaseLimit(const AttributeList& offer) {
    // A missing limit is parsed from "1", but a malformed one such as "two" is logged and gives 0.
    return SafeParseInt(GetStoreAttributeValue(offer, "purchaseLimit", "1"));
}
bool ParseHideItemName(const AttributeList& offer) {
    // The default is spelled out because SafeParseBool would log an empty text as an error.
    return SafeParseBool(GetStoreAttributeValue(offer, "hideItemName", "false"));
}
int32_t ParsePlantId(const AttributeList& offer) {
    // Offers use the key "plantId", while plants and seeds use "id".
    return SafeParseInt(GetStoreAttributeValue(offer, "plantId"));
}
std::string ParseSku(const AttributeList& offer) {
    return GetStoreAttributeValue(offer, "android_catalog_id");
}
std::string ParseTitle(const AttributeList& offer) { return GetStoreAttributeValue(offer, "title"); }
std::string ParseDescription(const AttributeList& offer) {
    return GetStoreAttributeValue(offer, "description");
}
std::string ParsePopupTitle(const AttributeList& offer) {
    return GetStoreAttributeValue(offer, "popupTitle");
}
std::string ParseCallOutLocalizationId(const AttributeList& offer) {
    return GetStoreAttributeValue(offer, "callOutLocalizationId");
}
float ParseCallOutValue(const AttributeList& offer) {
    // A decimal comma is not accepted: "1,5" is logged and gives 0.
    return SafeParseFloat(GetStoreAttributeValue(offer, "callOutValue", "0"));
}
bool ParseShowInStore(const AttributeList& offer) { return IsTrueUnlessDenied(offer, "showInStore"); }
bool ParseShowInQuickStore(const AttributeList& offer) {
    return IsTrueUnlessDenied(offer, "showInQuickStore");
}
std::string ParseOfferMetaId(const AttributeList& offer) {
    return GetStoreAttributeValue(offer, "offerMetaId");
}

std::string ParseOfferAliasForInventoryItem(const InventoryItem& item) {
    // From here on the functions take a whole item and read its dynamic list, not the attributes
    // of an offer.
    return GetStoreAttributeValue(item.Dynamic(), "offerAlias");
}
int32_t ParsePurchaseCount(const InventoryItem& item) {
    return SafeParseInt(GetStoreAttributeValue(item.Dynamic(), "purchaseCount", "0"));
}
int64_t ParseExpiresAt(const InventoryItem& item) {
    // Read as 64 bits, because seconds since 1970 outgrow 32 signed bits in 2038. A missing time
    // gives 0, which means that the item never expires.
    return SafeParseLong(GetStoreAttributeValue(item.Dynamic(), "expiresAt", "0"));
}

}  // namespace Tallow::StoreOfferAttributeParser
