/*
 * Defines the 32-bit enums for kinds and states of items and tiles, and names the members of three
 * of them through ENUM_NAMES.
 */
#pragma once

#include "client/foundation/util/EnumNames.h"

namespace Tallow {

// Values count up from INVALID = 0 to BLUEPRINT = 9. An item message may give its type as such a
// number, so reordering members, or inserting one before the end, changes what "9" means.
enum class InventoryItemType : int32_t {
    INVALID,
    PLANT,
    SEED,
    TILE,
    CURRENCY,
    TIME_LOCKED_PINATA,
    INSTANT_PINATA,
    TRACKED_INVENTORY_ITEM,
    STAR_LOCKED_PINATA,
    BLUEPRINT
};
ENUM_NAMES(InventoryItemType, INVALID, PLANT, SEED, TILE, CURRENCY, TIME_LOCKED_PINATA, INSTANT_PINATA,
           TRACKED_INVENTORY_ITEM, STAR_LOCKED_PINATA, BLUEPRINT)

enum class Rarity : int32_t { Invalid, Common, Rare, Epic, Legendary, NotApplicable };
ENUM_NAMES(Rarity, Invalid, Common, Rare, Epic, Legendary, NotApplicable)

enum class UnlockStatus : int32_t { Invalid, Locked, ViewOnly, Usable };
ENUM_NAMES(UnlockStatus, Invalid, Locked, ViewOnly, Usable)

enum class TileAvailabilityState : int32_t { Invalid, Locked, Unlocking, Ready_For_Reveal, Active };

enum class PrimaryTileType : int32_t {
    Invalid,
    TownHall,
    Navigation,
    Resource,
    BattlePerk,
    RandomBattlePerk,
    RandomRewardPerk,
    InstantUsePlant
};

}  // namespace Tallow
