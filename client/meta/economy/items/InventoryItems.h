#pragma once

#include <memory>

#include "client/meta/economy/items/InventoryAttributeParser.h"
#include "client/meta/economy/items/InventoryResourceId.h"
#include "client/meta/economy/items/ItemTypes.h"

namespace Tallow {

// An item that the server keeps for the player. It is immutable: a change creates a new object.
struct BaseInventoryItem {
    BaseInventoryItem() = default;
    explicit BaseInventoryItem(const InventoryItem& message);
    virtual ~BaseInventoryItem() = default;

    std::string ItemAlias;
    int32_t ItemCount = 0;
    InventoryItemType ItemType = InventoryItemType::INVALID;
    std::string MarketplaceDefinitionId, MarketplaceInstanceId;
    AttributeList Static, Dynamic;
};
using InventoryItemPtr = std::shared_ptr<const BaseInventoryItem>;

// The levels of a plant, whether the player owns the plant or not.
struct IPlantInventoryItem : BaseInventoryItem {
    using BaseInventoryItem::BaseInventoryItem;

    int32_t CurrentLevel = 0, PlantId = 0, PlantFoodLevel = 0, TacoAbilityLevel = 0;
    Tallow::UnlockStatus UnlockStatus = Tallow::UnlockStatus::Locked;
};

struct PlantInventoryItem final : IPlantInventoryItem {
    explicit PlantInventoryItem(const InventoryItem& message);

    Tallow::Rarity Rarity;
};

// Stands for a plant that the player does not own.
struct LockedPlantInventoryItem final : IPlantInventoryItem {
    explicit LockedPlantInventoryItem(int32_t plantId) { PlantId = plantId; }
};

struct SeedInventoryItem final : BaseInventoryItem {
    explicit SeedInventoryItem(const InventoryItem& message);

    int32_t PlantId;
    Tallow::Rarity Rarity;
};

// Counts the purchases of one store offer. Its ItemAlias is the type of that offer.
struct TrackedInventoryItem final : BaseInventoryItem {
    explicit TrackedInventoryItem(const InventoryItem& message);

    std::string OfferAlias;
    int32_t PurchaseCount;
    int64_t ExpiresAt;  // seconds since 1970; 0: never
};

// The client does not read the attributes of tiles, so the fields of these classes are never filled in.
struct TileInventoryItem : BaseInventoryItem {
    using BaseInventoryItem::BaseInventoryItem;

    TileAvailabilityState AvailabilityState = TileAvailabilityState::Invalid;
    int32_t BattleUnlockProgress = 0, Level = 0;
    PrimaryTileType Type = PrimaryTileType::Invalid;
};

struct GeneratorTileInventoryItem final : TileInventoryItem {
    using TileInventoryItem::TileInventoryItem;

    DateTime WhenResourceGenerationStarted;
    std::optional<InventoryResourceId> ResourceType;
};

namespace InventoryItemFactory {
// Creates a PlantInventoryItem, a SeedInventoryItem or a TrackedInventoryItem. For all other types, creates a
// BaseInventoryItem.
InventoryItemPtr CreateFromProto(const InventoryItem& message);
}  // namespace InventoryItemFactory

}  // namespace Tallow
