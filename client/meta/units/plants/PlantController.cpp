#include "client/meta/units/plants/PlantController.h"

#include <algorithm>

#include "client/meta/economy/items/InventoryDataSource.h"
#include "client/meta/economy/offers/OfferDataManager.h"
#include "client/meta/store/api/StoreApi.h"
#include "client/meta/units/plants/PlantDataManager.h"

namespace Tallow {

INJECT_FIELDS(PlantController, DataPropagator, _storeApi, _inventory, _offers, _plants)

void PlantController::AttemptPlantUpgradeOfType(const PlantInfo* plant, PlantUpgradeType type) {
    const PlantUpgradeOfferPtr offer =
        plant && plant->IsUsable() ? _plants->GetUpgradeOffer(*plant, type) : nullptr;
    if (!offer || !_offers->HaveResourcesForUpgrade(*offer, plant->UnitId()))
        return PlantUpgradeFailure(plant);

    // The type goes with the request: the answer may no longer have that offer.
    const auto onComplete = [this, type](const ::PurchaseRequest& request, const TallowError& error) {
        if (error.IsOk())
            OnPurchased(request.UpgradeItemId(), type);
        else
            PlantUpgradeFailure(nullptr);
    };
    _storeApi->PurchaseOffer(offer->OfferAlias, CreatePlantSpecificCosts(*offer, plant->UnitId()),
                             {.UpgradeItemId = plant->PlantItem().MarketplaceInstanceId}, {this, onComplete});
}

// The seeds of the price are paid with the player's own.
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

void PlantController::OnPurchased(const std::string& upgradeItemId, PlantUpgradeType type) {
    const auto item = std::dynamic_pointer_cast<const PlantInventoryItem>(_inventory->GetItem(upgradeItemId));
    if (!item) return;
    _upgraded.emplace_back(type, _plants->GetPlantInfoById(item->PlantId));
    MarkDirty();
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
