#pragma once

#include <memory>

#include "client/meta/economy/items/ItemTypes.h"
#include "shared/dto/Inventory.proto.h"
#include "shared/meta/InventoryResource.proto.h"

namespace Tallow {

enum class OfferType : int32_t { INVALID, PLANT_UPGRADE, TILE_UPGRADE };
ENUM_NAMES(OfferType, INVALID, PLANT_UPGRADE, TILE_UPGRADE)

enum class PlantUpgradeType : int32_t { Level, TacoAbilityLevel, PlantFoodLevel };
ENUM_NAMES(PlantUpgradeType, Level, TacoAbilityLevel, PlantFoodLevel)

using InventoryResourceList = google::protobuf::RepeatedPtrField<InventoryResource>;

namespace OfferAttributeParser {
OfferType ParseOfferType(const ::Offer& offer);
InventoryItemType ParseItemType(const ::Offer& offer);
}  // namespace OfferAttributeParser

namespace PlantUpgradeOfferAttributeParser {
PlantUpgradeType ParseUpgradeType(const ::Offer& offer);
}

// An offer of the server to upgrade something that the player owns, such as a plant. It is immutable.
struct BaseOffer {
    InventoryResourceList Contents;
    std::string OfferAlias;
    InventoryResourceList Price;
    int32_t PurchaseCount;
    Tallow::OfferType OfferType;

  protected:
    BaseOffer(const ::Offer& message, Tallow::OfferType offerType);
};

// Each of the classes below sets OfferType to its own type, whatever type the server's message contains.
struct PlantUpgradeOffer final : BaseOffer {
    explicit PlantUpgradeOffer(const ::Offer& message);

    std::string ClientVersionMin;
    int32_t MinPlantLevel, MinTownLevel;
    int32_t OfferLevel;  // the level after the upgrade
    int32_t PlantId;
    PlantUpgradeType UpgradeType;
    Tallow::Rarity Rarity;
};
using PlantUpgradeOfferPtr = std::shared_ptr<const PlantUpgradeOffer>;

struct TileUpgradeOffer final : BaseOffer {
    explicit TileUpgradeOffer(const ::Offer& message);

    int32_t MilestoneLevelRequired, OfferLevel;
    std::string TileAlias, TileId;
};
using TileUpgradeOfferPtr = std::shared_ptr<const TileUpgradeOffer>;

// True if this entry of an upgrade's price is for the plant's seeds. Seeds are the only items in such prices,
// so every entry that names an item is for seeds.
bool IsSeedEntry(const InventoryResource& priceEntry);

}  // namespace Tallow
