/*
 * Turns the server's offer messages into typed upgrade offers. A caller first asks ParseOfferType
 * which kind a message is and then constructs the matching class, whose constructor copies the
 * common fields through BaseOffer and reads the rest from the attributes by key. The constructors
 * do not check the message's type, so that choice is up to the caller.
 */
#include "client/meta/economy/offers/UpgradeOffers.h"

#include "client/meta/economy/items/InventoryAttributeParser.h"

namespace Tallow {

using InventoryAttributeParser::EnumAt;
using InventoryAttributeParser::GetAttributeValue;
using InventoryAttributeParser::IntAt;

// Letter case is ignored, so "plant_upgrade" gives PLANT_UPGRADE.
OfferType OfferAttributeParser::ParseOfferType(const ::Offer& offer) {
    return InventoryAttributeParser::SafeParseEnumIgnoreCase<OfferType>(offer.OfferType());
}

InventoryItemType OfferAttributeParser::ParseItemType(const ::Offer& offer) {
    if (offer.Attributes().empty()) return InventoryItemType::INVALID;
    return EnumAt<InventoryItemType>(offer.Attributes(), "itemType");
}

// PlantUpgradeType has no invalid member; its zero value is Level.
PlantUpgradeType PlantUpgradeOfferAttributeParser::ParseUpgradeType(const ::Offer& offer) {
    return EnumAt<PlantUpgradeType>(offer.Attributes(), "upgradeType");
}

// The enum is written with its namespace because the member OfferType hides its name inside the
// class.
BaseOffer::BaseOffer(const ::Offer& message, Tallow::OfferType offerType)
    : Contents(message.Contents()),
      OfferAlias(message.OfferAlias()),
      Price(message.Price()),
      PurchaseCount(message.PurchaseCount()),
      OfferType(offerType) {}

// Keys and members differ in name: "requiredPlantLevel" is the level needed beforehand, "level"
// the one reached.
PlantUpgradeOffer::PlantUpgradeOffer(const ::Offer& message)
    : BaseOffer(message, Tallow::OfferType::PLANT_UPGRADE),
      ClientVersionMin(GetAttributeValue(message.Attributes(), "clientVersionMin")),
      MinPlantLevel(IntAt(message.Attributes(), "requiredPlantLevel")),
      MinTownLevel(IntAt(message.Attributes(), "requiredTownLevel")),
      OfferLevel(IntAt(message.Attributes(), "level")),
      PlantId(IntAt(message.Attributes(), "plantId")),
      UpgradeType(PlantUpgradeOfferAttributeParser::ParseUpgradeType(message)),
      Rarity(EnumAt<Tallow::Rarity>(message.Attributes(), "rarity")) {}

TileUpgradeOffer::TileUpgradeOffer(const ::Offer& message)
    : BaseOffer(message, Tallow::OfferType::TILE_UPGRADE),
      MilestoneLevelRequired(IntAt(message.Attributes(), "requiredMilestoneLevel")),
      OfferLevel(IntAt(message.Attributes(), "level")),
      TileAlias(GetAttributeValue(message.Attributes(), "tileAlias")),
      TileId(GetAttributeValue(message.Attributes(), "tileId")) {}

// Only the type decides, so an ItemMeta entry without a Value counts too.
bool IsSeedEntry(const InventoryResource& priceEntry) {
    const InventoryResourceType type = priceEntry.Type();
    return type == ::ItemAlias || type == ::ItemId || type == ::ItemMeta;
}

}  // namespace Tallow
