#include "client/meta/economy/energy/EnergyModel.h"

#include "client/meta/economy/energy/EnergyInfo.h"

namespace Tallow {

EnergyModel::EnergyModel(std::string_view name, const EnergyInfo* energyInfo) : ModelBase(name) {
    SetValue(energyInfo);
}

void EnergyModel::SetValue(const EnergyInfo* energyInfo) {
    if (!energyInfo) return;
    const EnergyStaticData& pool = energyInfo->StaticData;
    _energyType = pool.EnergyType;
    _name->SetValue(pool.NameLocId);
    _description->SetValue(pool.DescriptionLocId);
    _currentEnergy->SetValue(energyInfo->CalculateCurrentEnergy());
    _softCap->SetValue(pool.SoftCap);
    _icon->SetValue(pool.Icon);
    _remainingAdWatches->SetValue(energyInfo->RemainingAdWatches());
    _adWatchesPerDay->SetValue(pool.AdWatchMaximum);
    _energyGainedPerAd->SetValue(pool.AdWatchEnergyAmount);
    _energyAmountForPurchase->SetValue(energyInfo->EnergyQuantityForPurchase());
    _haveAdWatchesRemaining->SetValue(energyInfo->RemainingAdWatches() > 0);
    _energyAmountGenerated->SetValue(pool.AutoFillAmountPerTick);

    const std::optional<DateTime> nextTick = energyInfo->TryCalculateTimeForNextTick();
    if (nextTick) _nextTick->SetValue(*nextTick);
    _nextEnergyGeneration->SetReferencedModel(nextTick ? _nextTick.Get() : nullptr);
}

void EnergyModel::OnDispose() {
    _nextTick->Dispose();
    ModelBase::OnDispose();
}

}  // namespace Tallow
