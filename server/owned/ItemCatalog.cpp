#include "server/owned/ItemCatalog.h"

#include <google/protobuf/util/json_util.h>

#include "combat/schemas/shared/CombatDatabase.proto.h"
#include "combat/schemas/shared/UnitDefinition.proto.h"
#include "engine/platform/GameFolder.h"
#include "shared/meta/InventoryResource.proto.h"

namespace GameServer {
namespace {

InventoryItem ItemOfPlant(const std::string& alias, const std::string& type, const UnitDefinition& plant,
                          const std::string& rarity) {
    InventoryItem item;
    item.SetItemId("item-" + alias);
    item.SetItemDefId("definition-" + alias);
    item.SetItemAlias(alias);
    item.SetItemType(type);
    SetAttribute(*item.MutableStatic(), "id", std::to_string(plant.Id()));
    SetAttribute(*item.MutableStatic(), "rarity", rarity);
    return item;
}

::Offer OfferOf(const UpgradeStep& step, const UnitDefinition& plant, const std::string& rarity) {
    ::Offer offer;
    offer.SetOfferAlias(plant.Alias() + '_' + step.UpgradeType() + '_' + std::to_string(step.Level()));
    offer.SetOfferType("PLANT_UPGRADE");
    const auto ask = [&](InventoryResourceType type, const std::string& value, int64_t quantity) {
        InventoryResource& entry = *offer.MutablePrice()->Add();
        entry.SetType(type);
        entry.SetValue(value);
        entry.SetQuantity(quantity);
    };
    if (step.Seeds() > 0) ask(ItemAlias, plant.Alias() + "_seed", step.Seeds());
    for (const CurrencyBalance& currency : step.Currencies())
        ask(CurrencyAlias, currency.CurrencyAlias(), currency.Balance());

    Attributes& attributes = *offer.MutableAttributes();
    SetAttribute(attributes, "clientVersionMin", "0.0");
    SetAttribute(attributes, "requiredPlantLevel", std::to_string(step.RequiredPlantLevel()));
    SetAttribute(attributes, "requiredTownLevel", "0");
    SetAttribute(attributes, "level", std::to_string(step.Level()));
    SetAttribute(attributes, "plantId", std::to_string(plant.Id()));
    SetAttribute(attributes, "upgradeType", step.UpgradeType());
    SetAttribute(attributes, "rarity", rarity);
    return offer;
}

void AddPlant(ItemCatalog& catalog, const UnitDefinition& plant) {
    const auto named = catalog.content.Rarities().find(plant.Alias());
    const std::string rarity = named == catalog.content.Rarities().end() ? "Common" : named->second;

    InventoryItem& item = catalog.newItems[plant.Alias()] =
        ItemOfPlant(plant.Alias(), "PLANT", plant, rarity);
    for (const char* level : {"level", "plantFoodLevel", "tacoAbilityLevel"})
        SetAttribute(*item.MutableDynamic(), level, "1");
    SetAttribute(*item.MutableDynamic(), "unlockStatus", "Usable");
    catalog.newItems[plant.Alias() + "_seed"] = ItemOfPlant(plant.Alias() + "_seed", "SEED", plant, rarity);
    for (const UpgradeStep& step : catalog.content.Upgrades())
        *catalog.upgradeOffers.MutableOffers()->Add() = OfferOf(step, plant, rarity);
}

ItemCatalog LoadCatalog() {
    using Engine::GameFolder::Read;
    ItemCatalog catalog;
    if (const auto status =
            google::protobuf::util::JsonStringToMessage(Read("server/Owned.json"), &catalog.content);
        !status.ok())
        throw std::runtime_error("server/Owned.json is wrong: " + status.ToString());
    CombatDatabase combat;
    if (!combat.ParseFromString(Read("CombatDatabase.bin")))
        throw std::runtime_error("CombatDatabase.bin is damaged");
    for (const UnitDefinition& unit : combat.Units())
        if (unit.UnitProperties().Plant().IsSelectableInLoadout()) AddPlant(catalog, unit);
    return catalog;
}

}  // namespace

std::string AttributeOf(const Attributes& attributes, std::string_view key) {
    const auto found = std::ranges::find(attributes, key, &Attribute::Key);
    return found == attributes.end() ? "" : found->Value();
}

void SetAttribute(Attributes& attributes, const std::string& key, const std::string& value) {
    const auto found = std::ranges::find(attributes, key, &Attribute::Key);
    Attribute& attribute = found == attributes.end() ? *attributes.Add() : *found;
    attribute.SetKey(key);
    attribute.SetValue(value);
}

const ItemCatalog& ItemCatalog::Shipped() {
    static const ItemCatalog catalog = LoadCatalog();
    return catalog;
}

}  // namespace GameServer
