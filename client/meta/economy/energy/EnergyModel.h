#pragma once

#include "client/ui/binders/ImageModels.h"
#include "client/ui/binders/TimeModels.h"
#include "client/ui/models/ProxyModel.h"

namespace Tallow {

class EnergyInfo;

// The model of an energy pool. "NextEnergyGeneration" is empty while the pool is full.
class EnergyModel final : public ModelBase {
  public:
    EnergyModel(std::string_view name, const EnergyInfo* energyInfo);

    const std::string& EnergyType() const { return _energyType; }
    void SetValue(const EnergyInfo* energyInfo);  // null: changes nothing

  private:
    void OnDispose() override;

    std::string _energyType;
    ModelRef<StringModel> _name = AddModel(StringModel::Create("Name", {}, true));
    ModelRef<StringModel> _description = AddModel(StringModel::Create("Description", {}, true));
    ModelRef<IntModel> _currentEnergy = AddModel(IntModel::Create("CurrentEnergy"));
    ModelRef<IntModel> _softCap = AddModel(IntModel::Create("SoftCap"));
    ModelRef<SimpleImageModel> _icon = AddModel(SimpleImageModel::Create("Icon"));
    ModelRef<IntModel> _remainingAdWatches = AddModel(IntModel::Create("RemainingAdWatches"));
    ModelRef<IntModel> _adWatchesPerDay = AddModel(IntModel::Create("AdWatchesPerDay"));
    ModelRef<IntModel> _energyGainedPerAd = AddModel(IntModel::Create("EnergyGainedPerAd"));
    ModelRef<IntModel> _energyAmountForPurchase = AddModel(IntModel::Create("EnergyAmountForPurchase"));
    ModelRef<BoolModel> _haveAdWatchesRemaining = AddModel(BoolModel::Create("HaveAdWatchesRemaining"));
    ModelRef<ProxyModel> _nextEnergyGeneration = AddModel(ProxyModel::Create("NextEnergyGeneration"));
    ModelRef<IntModel> _energyAmountGenerated = AddModel(IntModel::Create("EnergyAmountGenerated"));
    ModelRef<DateTimeModel> _nextTick = DateTimeModel::Create({});
};

}  // namespace Tallow
