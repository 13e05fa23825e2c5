/*
 * Builds typed item objects from the server's messages. CreateFromProto chooses the class by the
 * item type. Each constructor then lets BaseInventoryItem copy the common fields and reads its own
 * fields through the attribute parsers.
 */
#include "client/meta/economy/items/InventoryItems.h"

#include "client/meta/economy/items/ItemAttributeParsers.h"
#include "client/ui/core/UINumbers.h"

namespace Tallow {
namespace {

// Returns the type that the message names, either by its exact name or by its number. Returns INVALID if
// there is no such type.
InventoryItemType ItemTypeOf(const InventoryItem& message) {
    // Text that is not a number leaves this empty, and it then equals no enum value. Unlike
    // SafeParseEnumValue, this lookup respects letter case and logs nothing.
    const std::optional<int64_t> number = UINumbers::ParseLong(message.ItemType());
    for (const auto& [name, value] : Larkhill::EnumUtil::Names<InventoryItemType>().Entries())
        if (name == message.ItemType() || value == number) return static_cast<InventoryItemType>(value);
    return InventoryItemType::INVALID;
}

}  // namespace

// The message's item id becomes the instance id and its definition id the marketplace definition.
// InventoryDataSource relies on this for its indexes. Both attribute lists are copied, so the item
// does not depend on the message's lifetime.
BaseInventoryItem::BaseInventoryItem(const InventoryItem& message)
    : ItemAlias(message.ItemAlias()),
      ItemCount(message.ItemCount()),
      ItemType(ItemTypeOf(message)),
      MarketplaceDefinitionId(message.ItemDefId()),
      MarketplaceInstanceId(message.ItemId()),
      Static(message.Static()),
      Dynamic(message.Dynamic()) {}

// The levels are inherited fields, which an initializer list cannot set, so they are assigned
// here. A missing attribute is logged and overwrites the field's default with zero.
PlantInventoryItem::PlantInventoryItem(const InventoryItem& message) : IPlantInventoryItem(message) {
    CurrentLevel = PlantAttributeParser::ParseCurrentLevel(message);
    PlantId = PlantAttributeParser::ParsePlantId(message);
    PlantFoodLevel = PlantAttributeParser::ParsePlantFoodLevel(message);
    Rarity = PlantAttributeParser::ParseRarity(message);
    TacoAbilityLevel = PlantAttributeParser::ParseTacoAbilityLevel(message);
    UnlockStatus = PlantAttributeParser::ParseUnlockStatus(message);
}

SeedInventoryItem::SeedInventoryItem(const InventoryItem& message)
    : BaseInventoryItem(message),
      PlantId(SeedAttributeParser::ParsePlantId(message)),
      Rarity(SeedAttributeParser::ParseRarity(message)) {}

// Uses the store parsers, so a missing attribute is not logged here: the alias is then empty, and
// the count and time are 0.
TrackedInventoryItem::TrackedInventoryItem(const InventoryItem& message)
    : BaseInventoryItem(message),
      OfferAlias(StoreOfferAttributeParser::ParseOfferAliasForInventoryItem(message)),
      PurchaseCount(StoreOfferAttributeParser::ParsePurchaseCount(message)),
      ExpiresAt(StoreOfferAttributeParser::ParseExpiresAt(message)) {}

InventoryItemPtr InventoryItemFactory::CreateFromProto(const InventoryItem& message) {
    switch (ItemTypeOf(message)) {
        case InventoryItemType::PLANT:
            return std::make_shared<PlantInventoryItem>(message);
        case InventoryItemType::SEED:
            return std::make_shared<SeedInventoryItem>(message);
        case InventoryItemType::TRACKED_INVENTORY_ITEM:
            return std::make_shared<TrackedInventoryItem>(message);
        // Tiles, blueprints and unknown types end up here, so the result is never null and
        // UpdateItem can use it unchecked.
        default:
            return std::make_shared<BaseInventoryItem>(message);
    }
}

}  // namespace Tallow
