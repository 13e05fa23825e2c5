#pragma once

#include "client/meta/economy/costs/CostInfo.h"
#include "client/meta/economy/energy/EnergyServerDataModel.h"
#include "client/meta/liveops/triggers/LagoonOfferData.h"

namespace Tallow {

class ITimeProvider;

enum class CommonEnergyType : int32_t { Invalid = 0, BossmawTower = 1, UncommonType = 9999 };

// Tells how much energy a pool has now, when it will be full, and what more energy costs.
class EnergyInfo {
  public:
    EnergyInfo(Tallow::CommonEnergyType commonEnergyType, const EnergyServerDataModel& model,
               const ITimeProvider& time)
        : CommonEnergyType(commonEnergyType), StaticData(model.StaticData), _model(model), _time(time) {}

    const Tallow::CommonEnergyType CommonEnergyType;
    const EnergyStaticData& StaticData;

    const std::string& EnergyType() const { return StaticData.EnergyType; }
    Tallow::PlacementLocation PlacementLocation() const {
        return EnergyType() == "BossmawTower" ? PlacementLocation::BossmawTowerEnergy
                                              : PlacementLocation::GenericEnergy;
    }
    int32_t RemainingAdWatches() const { return _model.RemainingAdWatches; }
    int32_t CostForMoreEnergy() const { return _model.CostForMoreEnergy; }
    int32_t EnergyQuantityForPurchase() const { return _model.EnergyQuantityForPurchase; }

    int32_t CalculateCurrentEnergy() const;
    std::optional<DateTime> TryCalculateTimeForNextTick() const;
    std::optional<DateTime> TryCalculateTimeForFull() const;

    // These functions return a price. The price is created at the first call, and its value is kept up to
    // date from then on.
    const CostInfoPtr& GetEnergyPurchaseCostInfo(const UIDatabaseProvider* uiDatabaseProvider,
                                                 const CurrencyDataManager& currencyDataManager,
                                                 const ILocalizationManager& localizationManager);
    const CostInfoPtr& GetDefaultEnergyCostInfo(const UIDatabaseProvider* uiDatabaseProvider);
    void UpdateServerData();  // call this when the EnergyServerDataModel has changed

  private:
    void UpdateDefaultCost();

    const EnergyServerDataModel& _model;
    const ITimeProvider& _time;
    CostInfoPtr _purchaseCost, _defaultCost;
};

}  // namespace Tallow
