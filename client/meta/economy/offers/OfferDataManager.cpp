/*
 * Indexes the upgrade offers by plant and by tile, and works out whether the player can pay for
 * one. An announcement of the offer data source makes OnOffersUpdated rebuild both maps and then
 * announce the offers in turn. The lookups read only these maps, so they follow a change once the
 * source has announced it, whereas Offers reads the source directly. Items and balances are not
 * kept here but fetched from their data sources at each check.
 */
#include "client/meta/economy/offers/OfferDataManager.h"

#include "client/foundation/log/TallowLog.h"
#include "client/meta/economy/currency/CurrencyDataSource.h"
#include "client/meta/economy/items/InventoryDataSource.h"
#include "client/meta/economy/offers/OfferDataSource.h"

namespace Tallow {
namespace {

// Returns the first match of a linear search. The caller must pass the type that belongs to Item,
// such as SEED with SeedInventoryItem.
template <class Item>
std::shared_ptr<const Item> FindItemOfPlant(const InventoryDataSource& inventory, InventoryItemType type,
                                            int32_t plantId) {
    for (const auto& item : inventory.GetAllItemsOfType<Item>(type))
        if (item->PlantId == plantId) return item;
    return nullptr;
}

}  // namespace

INJECT_FIELDS(OfferDataManager, DataPropagator, _offerDataSource, _currencyDataSource, _inventoryDataSource)

const std::vector<::Offer>& OfferDataManager::Offers() const { return _offerDataSource->Offers(); }

// The pointer leads into the map and is valid only until OnOffersUpdated clears it. A vector found
// here is never empty, because an entry is created only to receive an offer.
const std::vector<PlantUpgradeOfferPtr>* OfferDataManager::GetUpgradeOffersForPlantId(int32_t plantId) const {
    const auto found = _plantUpgradeOffers.find(plantId);
    return found == _plantUpgradeOffers.end() ? nullptr : &found->second;
}

const std::vector<TileUpgradeOfferPtr>* OfferDataManager::GetUpgradeOffersForTileId(
    std::string_view tileId) const {
    const auto found = _tileUpgradeOffers.find(tileId);
    return found == _tileUpgradeOffers.end() ? nullptr : &found->second;
}

// Offers for different upgrade types of a plant share one vector and can have the same level, so
// both must match. The level is the one reached by the upgrade: a plant at level 3 needs
// offerLevel 4.
PlantUpgradeOfferPtr OfferDataManager::TryGetPlantUpgradeOffer(int32_t plantId, int32_t offerLevel,
                                                               PlantUpgradeType upgradeType) const {
    if (const auto* offers = GetUpgradeOffersForPlantId(plantId))
        for (const PlantUpgradeOfferPtr& offer : *offers)
            if (offer->UpgradeType == upgradeType && offer->OfferLevel == offerLevel) return offer;
    return nullptr;
}

TileUpgradeOfferPtr OfferDataManager::TryGetTileUpgradeOffer(std::string_view tileId,
                                                             int32_t offerLevel) const {
    if (const auto* offers = GetUpgradeOffersForTileId(tileId))
        for (const TileUpgradeOfferPtr& offer : *offers)
            if (offer->OfferLevel == offerLevel) return offer;
    return nullptr;
}

// A plant offer passed without a plant id lands here, where neither the plant's level nor its
// seeds can be looked up, so it is refused with an error.
bool OfferDataManager::HaveResourcesForUpgrade(const BaseOffer& offer) const {
    if (offer.OfferType != OfferType::PLANT_UPGRADE) return HaveCurrenciesFor(offer);
    TallowLog::Error(LogCategory::Gameplay, "plant Id required for plant level upgrade");
    return false;
}

// The plant must be owned and have reached MinPlantLevel before the price is looked at.
// MinTownLevel and ClientVersionMin play no part in the answer.
bool OfferDataManager::HaveResourcesForUpgrade(const PlantUpgradeOffer& offer, int32_t plantId) const {
    const auto plant =
        FindItemOfPlant<PlantInventoryItem>(*_inventoryDataSource, InventoryItemType::PLANT, plantId);
    if (!plant || plant->CurrentLevel < offer.MinPlantLevel) return false;
    const auto seeds =
        FindItemOfPlant<SeedInventoryItem>(*_inventoryDataSource, InventoryItemType::SEED, plantId);
    // An absent seed item counts as too few seeds. With a price of 10 seeds, 9 fail and 10 pass.
    for (const InventoryResource& entry : offer.Price)
        if (IsSeedEntry(entry) && (!seeds || seeds->ItemCount < entry.Quantity())) return false;
    return HaveCurrenciesFor(offer);
}

int32_t OfferDataManager::GetSeedCountNeeded(const IPlantInventoryItem& plant) const {
    // Adding 1 to the highest int below would overflow, which is undefined behaviour.
    if (plant.CurrentLevel == INT32_MAX) return 0;
    if (const auto offer =
            TryGetPlantUpgradeOffer(plant.PlantId, plant.CurrentLevel + 1, PlantUpgradeType::Level))
        for (const InventoryResource& entry : offer->Price)
            if (IsSeedEntry(entry)) return static_cast<int32_t>(entry.Quantity());
    return 0;
}

void OfferDataManager::OnInitialize() {
    Subscribe<&OfferDataManager::OnOffersUpdated>(_offerDataSource->DataUpdated(), this);
}

// Ignores the announced items and reads the full current list, so clearing first leaves no offer
// that the source has dropped. Offers of other types are not indexed but are still announced.
void OfferDataManager::OnOffersUpdated(const std::vector<::Offer>&) {
    _plantUpgradeOffers.clear();
    _tileUpgradeOffers.clear();
    for (const ::Offer& message : Offers()) {
        const OfferType type = OfferAttributeParser::ParseOfferType(message);
        if (type == OfferType::PLANT_UPGRADE) {
            const auto offer = std::make_shared<const PlantUpgradeOffer>(message);
            _plantUpgradeOffers[offer->PlantId].push_back(offer);
        } else if (type == OfferType::TILE_UPGRADE) {
            const auto offer = std::make_shared<const TileUpgradeOffer>(message);
            _tileUpgradeOffers[offer->TileId].push_back(offer);
        }
    }
    // Comes after the maps are rebuilt, so that listeners who look up an offer find the new ones.
    AddUpdatedItemRange(Offers());
}

// Entries that are not currencies pass unchecked, which is why the plant overload tests seeds
// itself. An empty price can always be paid.
bool OfferDataManager::HaveCurrenciesFor(const BaseOffer& offer) const {
    return std::ranges::all_of(offer.Price, [&](const InventoryResource& entry) {
        return entry.Type() != ::CurrencyAlias ||
               _currencyDataSource->GetCurrencyBalance(entry.Value()) >= entry.Quantity();
    });
}

}  // namespace Tallow
