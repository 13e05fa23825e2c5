#include "client/meta/economy/energy/EnergyInfo.h"

#include "client/foundation/time/TimeProviders.h"
#include "client/meta/economy/currency/CurrencyKeys.h"

namespace Tallow {

int32_t EnergyInfo::CalculateCurrentEnergy() const {
    return _model.CalculateEstimatedCurrentEnergy(_time.Now());
}

std::optional<DateTime> EnergyInfo::TryCalculateTimeForNextTick() const {
    return _model.TryCalculateNextTickDateTime(_time.Now());
}

std::optional<DateTime> EnergyInfo::TryCalculateTimeForFull() const {
    return _model.TryCalculateFullTime(_time.Now());
}

const CostInfoPtr& EnergyInfo::GetEnergyPurchaseCostInfo(const UIDatabaseProvider* uiDatabaseProvider,
                                                         const CurrencyDataManager& currencyDataManager,
                                                         const ILocalizationManager& localizationManager) {
    if (!_purchaseCost)
        _purchaseCost =
            std::make_shared<CurrencyCostInfo>(CostForMoreEnergy(), CurrencyKeys::GemsAlias,
                                               uiDatabaseProvider, currencyDataManager, localizationManager);
    return _purchaseCost;
}

const CostInfoPtr& EnergyInfo::GetDefaultEnergyCostInfo(const UIDatabaseProvider* uiDatabaseProvider) {
    if (!_defaultCost)
        _defaultCost = std::make_shared<EnergyCostInfo>(StaticData.DefaultEnergySpendAmount, EnergyType(),
                                                        StaticData.Icon, uiDatabaseProvider);
    UpdateDefaultCost();
    return _defaultCost;
}

void EnergyInfo::UpdateServerData() {
    if (_purchaseCost) _purchaseCost->SetValue(CostForMoreEnergy());
    if (_defaultCost) UpdateDefaultCost();
}

void EnergyInfo::UpdateDefaultCost() {
    _defaultCost->UpdateCanAffordPurchase(CalculateCurrentEnergy());
    _defaultCost->UpdateStatus(_defaultCost->CanAfford() ? OfferStatus::Available
                                                         : OfferStatus::NotEnoughBalance);
}

}  // namespace Tallow
