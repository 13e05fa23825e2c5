#pragma once

#include <map>

#include "client/foundation/propagation/BaseDataPropagator.h"
#include "client/foundation/text/FastStringComparer.h"
#include "client/meta/economy/offers/UpgradeOffers.h"

namespace Tallow {

class CurrencyDataSource;
class InventoryDataSource;
class OfferDataSource;
struct IPlantInventoryItem;

// Knows the upgrade offers, and whether the player can pay for them. Whenever any offer has changed,
// announces all offers. Functions that find nothing return null.
class OfferDataManager final : public BaseGameDataManager<::Offer> {
    INJECTABLE();

  public:
    const std::vector<::Offer>& Offers() const;

    const std::vector<PlantUpgradeOfferPtr>* GetUpgradeOffersForPlantId(int32_t plantId) const;
    const std::vector<TileUpgradeOfferPtr>* GetUpgradeOffersForTileId(std::string_view tileId) const;
    PlantUpgradeOfferPtr TryGetPlantUpgradeOffer(int32_t plantId, int32_t offerLevel,
                                                 PlantUpgradeType upgradeType) const;
    TileUpgradeOfferPtr TryGetTileUpgradeOffer(std::string_view tileId, int32_t offerLevel) const;

    // Checks only the currencies. For a plant call the function below, which also checks the plant's level
    // and the seeds.
    bool HaveResourcesForUpgrade(const BaseOffer& offer) const;
    bool HaveResourcesForUpgrade(const PlantUpgradeOffer& offer, int32_t plantId) const;
    // Returns the number of seeds for the plant's next level, or 0 if there is no offer for that level.
    int32_t GetSeedCountNeeded(const IPlantInventoryItem& plant) const;

  private:
    void OnInitialize() override;
    void OnOffersUpdated(const std::vector<::Offer>&);
    bool HaveCurrenciesFor(const BaseOffer& offer) const;

    OfferDataSource* _offerDataSource = nullptr;
    const CurrencyDataSource* _currencyDataSource = nullptr;
    const InventoryDataSource* _inventoryDataSource = nullptr;

    std::map<int32_t, std::vector<PlantUpgradeOfferPtr>> _plantUpgradeOffers;
    StringMap<std::vector<TileUpgradeOfferPtr>> _tileUpgradeOffers;
};

}  // namespace Tallow
