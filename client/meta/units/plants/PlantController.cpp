#include "client/meta/units/plants/PlantController.h"

#include <algorithm>

#include "client/meta/economy/items/InventoryItems.h"
#include "client/meta/economy/offers/OfferDataManager.h"
#include "client/meta/store/api/StoreApi.h"
#include "client/meta/units/plants/PlantDataManager.h"

namespace Tallow {

INJECT_FIELDS(PlantController, DataPropagator, _storeApi, _offers, _plants)

void PlantController::AttemptPlantUpgradeOfType(const PlantInfo* plant, PlantUpgradeType type) {
    const PlantUpgradeOfferPtr offer =
        plant && plant->IsUsable() ? _plants->GetUpgradeOffer(*plant, type) : nullptr;
    if (!offer || !_offers->HaveResourcesForUpgrade(*offer, plant->UnitId()))
        return PlantUpgradeFailure(plant);

    // Capture the plant and the type, not the plant's item or the offer. The item and the offer may no longer
    // exist when the response comes.
    const auto onComplete = [this, plant, type](const ::PurchaseRequest&, const TallowError& error) {
        if (!error.IsOk()) return PlantUpgradeFailure(nullptr);
        _upgraded.emplace_back(type, plant);
        MarkDirty();
    };
    _storeApi->PurchaseOffer(offer->OfferAlias, CreatePlantSpecificCosts(*offer, plant->UnitId()),
                             {.UpgradeItemId = plant->PlantItem().MarketplaceInstanceId}, {this, onComplete});
}

// Returns the offer's price. Its entry for seeds is replaced by the item that holds the player's seeds of
// this plant.
std::vector<InventoryResource> PlantController::CreatePlantSpecificCosts(const PlantUpgradeOffer& offer,
                                                                         int32_t plantId) const {
    std::vector<InventoryResource> payment(offer.Price.begin(), offer.Price.end());
    const auto seeds = std::ranges::find_if(payment, [](const InventoryResource& entry) {
        return entry.Type() == ::ItemMeta || entry.Type() == ::ItemAlias;
    });
    if (seeds == payment.end()) return payment;
    const auto item = _plants->FindSeedItem(plantId);
    seeds->SetType(::ItemId);
    seeds->SetValue(item ? item->MarketplaceInstanceId : "");
    return payment;
}

PlantController::Outcome& PlantController::SuccessOf(PlantUpgradeType type) {
    if (type == PlantUpgradeType::TacoAbilityLevel) return PlantUpgradeTacobilitySuccess;
    return type == PlantUpgradeType::PlantFoodLevel ? PlantUpgradePlantFoodSuccess : PlantUpgradeSuccess;
}

void PlantController::PropagateUpdateData() {
    auto upgraded = std::exchange(_upgraded, {});
    std::ranges::stable_sort(upgraded, {}, [](const auto& upgrade) { return upgrade.first; });
    for (const auto& [type, plant] : upgraded)
        SuccessOf(type).RaiseForEach(plant);
}

}  // namespace Tallow
