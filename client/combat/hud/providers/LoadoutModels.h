#pragma once

#include "client/ui/models/EnumModel.h"

class UnitDefinition;

namespace Tallow {

enum class CombatSeedPacketVisualSuperchargedState : int32_t { None, PlantFood, Taco, Both };
ENUM_NAMES(CombatSeedPacketVisualSuperchargedState, None, PlantFood, Taco, Both)

// The data of one seed packet in the HUD: its cooldown, whether there is enough sun for its plant, and
// whether it is selected.
class LoadoutUnitModel final : public TallowModelBase {
  public:
    LoadoutUnitModel(const UnitDefinition& plant, int32_t loadoutIndex);

    void SetCooldown(float percent);
    void SetCooldownDisabled(bool isDisabled);
    void SetTotalSunCount(int32_t sun);
    void SetSupercharged(bool byPlantFood, bool byTaco);
    void SetIsSelected(bool isSelected) { _isSelected->SetValue(isSelected); }

    bool IsOffCooldown() const { return _isOffCooldown->AsBool(); }
    bool HasEnoughSun() const { return _hasEnoughSunToPlay->AsBool(); }

    const UnitDefinition& Plant;
    const int32_t LoadoutIndex;

  private:
    ModelRef<FloatModel> _cooldownModel;
    ModelRef<BoolModel> _isOffCooldown, _hasEnoughSunToPlay, _isSelected;
    ModelRef<EnumModel<CombatSeedPacketVisualSuperchargedState>> _visualSuperchargedStateModel;
    bool _isCooldownDisabled = false;
};

// The data of one boost in the HUD: its cooldown, its charges, and whether it is selected.
class InstantUsePlantModel final : public TallowModelBase {
  public:
    InstantUsePlantModel(int32_t unitId, const std::string& alias);

    void SetCooldown(float percent);
    void SetChargeCount(int32_t count, bool hasFreeCharges);
    void SetIsSelected(bool isSelected) { _isSelected->SetValue(isSelected); }

    const int32_t UnitId;

  private:
    ModelRef<FloatModel> _cooldown;
    ModelRef<IntModel> _numCharges;
    ModelRef<BoolModel> _isOffCooldown, _hasCharges, _isSelected, _hasFreeCharges;
};

// One pip of the plant food meter. It fills up, and becomes active when it holds plant food for one use.
class PlantFoodModel final : public TallowModelBase {
  public:
    void SetProgress(float value) { _progress->SetValue(value); }
    void SetActive(bool isActive) { _isActive->SetValue(isActive); }

  private:
    ModelRef<FloatModel> _progress = AddModel(FloatModel::Create("Progress"));
    ModelRef<BoolModel> _isActive = AddModel(BoolModel::Create("IsActive"));
};

}  // namespace Tallow
