#include "client/combat/hud/providers/TooltipPlantModel.h"

#include "client/combat/hud/model/CombatInputGuiData.h"
#include "client/combat/presentation/bars/DamageTypeStringKeyLookup.h"
#include "client/foundation/frame/RoutineCreator.h"
#include "client/foundation/text/Unicode.h"

namespace Tallow {

void TooltipPlantModel::SetSelectedPlantValue(const CombatUnitSelectionData& plant,
                                              const std::string& nameLocKey, TooltipState state) {
    _unitId = plant.UnitId;
    SetValue(plant, plant.Progression.Level, nameLocKey, "UNIT_TOOLTIP_", state);
}

void TooltipPlantModel::SetHoveredPlantValue(const CombatUnitSelectionData& plant, Treat treat) {
    const TooltipState state =
        plant.UnitId == -1 ? TooltipState::NothingSelected : TooltipState::PlantOnBoardSelected;
    if (treat == Treat::PlantFood)
        SetValue(plant, plant.Progression.PlantFoodLevel, "GENERIC_PLANT_FOOD", "UNIT_PF_TOOLTIP_", state);
    else
        SetValue(plant, plant.Progression.PromotionLevel, "GENERIC_TACOBILITY", "UNIT_TACO_TOOLTIP_", state);
}

void TooltipPlantModel::SetTappedPlantValue(const CombatUnitSelectionData& plant, Treat treat) {
    SetHoveredPlantValue(plant, treat);
    HideLater();
}

void TooltipPlantModel::SetNote(const std::string& nameLocKey, const std::string& reasonLocKey, bool stays) {
    _autoHide.Stop();
    UnsetValue();
    _plantName->SetValue(nameLocKey);
    _description->SetValue(reasonLocKey);
    _damageTypeIcon->SetValue(DamageTypeStringKeyLookup::GetStringKeys("").FlatIconImageName);
    SetState(stays ? TooltipState::PickupInHand : TooltipState::UnplantablePlantSelected);
}

void TooltipPlantModel::HideLater() {
    _autoHide.Stop();
    _autoHide = _routines.DelayAction({this, &TooltipPlantModel::UnsetValue}, _tappedSeconds);
}

void TooltipPlantModel::SetValue(const CombatUnitSelectionData& plant, int32_t level,
                                 const std::string& nameLocKey, const std::string& descriptionPrefix,
                                 TooltipState state) {
    _autoHide.Stop();
    if (plant.UnitId != -1) {  // without a plant there are no texts to look up
        _currentLevel->SetValue(level);
        _plantName->SetValue(nameLocKey);
        _description->SetValue(descriptionPrefix + Vantor::Text::Unicode::ToUpper(plant.Alias));
        _damageTypeIcon->SetValue(
            DamageTypeStringKeyLookup::GetStringKeys(plant.DamageTypeAlias).FlatIconImageName);
    }
    SetState(state);
}

void TooltipPlantModel::SetState(TooltipState state) {
    if (std::exchange(_state, state) != state) OnPropertyChanged();
}

void TooltipPlantModel::OnDispose() {
    _autoHide.Stop();
    TallowModelBase::OnDispose();
}

}  // namespace Tallow
