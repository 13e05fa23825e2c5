#pragma once

#include "server/OwnedContent.proto.h"
#include "shared/dto/Inventory.proto.h"
#include "shared/meta/InventoryResource.proto.h"

namespace GameServer {

using Attributes = google::protobuf::RepeatedPtrField<Attribute>;

std::string AttributeOf(const Attributes& attributes, std::string_view key);  // empty if it is missing
void SetAttribute(Attributes& attributes, const std::string& key, const std::string& value);

// All items and upgrades of the game, made from content/server/Owned.json and the combat database's plants.
struct ItemCatalog {
    static const ItemCatalog& Shipped();  // made at first use; throws if the file is wrong

    OwnedContent content;
    // An inventory item for each plant that can be in a loadout, and one for its seeds, with a count of 0.
    // The keys are the aliases of the items.
    std::map<std::string, InventoryItem> newItems;
    OffersResponse upgradeOffers;
};

}  // namespace GameServer
