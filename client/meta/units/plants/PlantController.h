#pragma once

#include "client/foundation/propagation/DataPropagator.h"
#include "client/meta/units/plants/PlantInfo.h"

class InventoryResource;

namespace Tallow {

class OfferDataManager;
class PlantDataManager;
class StoreApi;

// Buys upgrades of plants from the server. Each attempt or retry ends with one of the events below. A success
// is announced when the PlantDataManager knows the new level.
class PlantController final : public DataPropagator {
    INJECTABLE();

  public:
    using Outcome = Larkhill::Event<const PlantInfo*>;
    // PlantUpgradeFailure passes null if the request has failed, or the plant if no request was sent.
    Outcome PlantUpgradeSuccess, PlantUpgradePlantFoodSuccess, PlantUpgradeTacobilitySuccess,
        PlantUpgradeFailure;

    PlantController() : DataPropagator(kControllerPhase) {}
    void OnAppReset() override {}

    void AttemptPlantUpgradeOfType(const PlantInfo* plant, PlantUpgradeType type);
    Outcome& SuccessOf(PlantUpgradeType type);

  private:
    std::vector<InventoryResource> CreatePlantSpecificCosts(const PlantUpgradeOffer& offer,
                                                            int32_t plantId) const;
    void PropagateUpdateData() override;

    StoreApi* _storeApi = nullptr;
    const OfferDataManager* _offers = nullptr;
    PlantDataManager* _plants = nullptr;
    std::vector<std::pair<PlantUpgradeType, const PlantInfo*>> _upgraded;
};

}  // namespace Tallow
