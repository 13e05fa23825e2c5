#pragma once

#include "client/foundation/propagation/DataPropagator.h"
#include "client/meta/units/plants/PlantInfo.h"

class InventoryResource;

namespace Tallow {

class OfferDataManager;
class PlantDataManager;
class StoreApi;

// Buys a plant's next level at the server. Every attempt has one outcome: a success is told when the
// collection knows of it; a refusal of its own at once and with the plant, the server's without.
class PlantController final : public DataPropagator {
    INJECTABLE();

  public:
    using Outcome = Larkhill::Event<const PlantInfo*>;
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
