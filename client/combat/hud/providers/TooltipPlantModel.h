#pragma once

#include "client/ui/models/PrimitiveModels.h"
#include "engine/core/Routine.h"

namespace Tallow {

struct CombatUnitSelectionData;
class RoutineCreator;

enum class TooltipState : int32_t {
    None,
    NothingSelected,
    LoadoutPlantSelected,
    UnplantablePlantSelected,
    PlantOnBoardSelected,
    PickupInHand
};

// The texts of the battle's tooltip about a plant or a tool. Notifies its binders only when the TooltipState
// changes.
class TooltipPlantModel final : public TallowModelBase {
  public:
    // What the player is about to use on a plant.
    enum class Treat { PlantFood, Promotion };

    TooltipPlantModel(std::string_view name, float tappedTooltipTimeInSeconds, RoutineCreator& routines)
        : TallowModelBase(name), _tappedSeconds(tappedTooltipTimeInSeconds), _routines(routines) {}

    void SetSelectedPlantValue(const CombatUnitSelectionData& plant, const std::string& nameLocKey,
                               TooltipState state);
    void SetHoveredPlantValue(const CombatUnitSelectionData& plant, Treat treat);
    // Shows the tooltip of a tapped plant for a while.
    void SetTappedPlantValue(const CombatUnitSelectionData& plant, Treat treat);
    // Shows why an action can't be done, or what to do next. The note fades away unless `stays` is true.
    void SetNote(const std::string& nameLocKey, const std::string& reasonLocKey, bool stays = false);
    void UnsetValue() { SetState(TooltipState::NothingSelected); }

    TooltipState State() const { return _state; }
    bool HasNote() const {
        return _state == TooltipState::UnplantablePlantSelected || _state == TooltipState::PickupInHand;
    }
    bool TellsOfPacket(int32_t unitId) const {
        return _unitId == unitId && _state == TooltipState::LoadoutPlantSelected;
    }

  private:
    void SetValue(const CombatUnitSelectionData& plant, int32_t level, const std::string& nameLocKey,
                  const std::string& descriptionPrefix, TooltipState state);
    void SetState(TooltipState state);
    void HideLater();
    void OnDispose() override;

    const float _tappedSeconds;
    RoutineCreator& _routines;
    Engine::RoutineHandle _autoHide;
    TooltipState _state = TooltipState::None;
    int32_t _unitId = -1;  // the plant of the last SetSelectedPlantValue

    ModelRef<IntModel> _currentLevel = AddModel(IntModel::Create("CurrentLevel"));
    ModelRef<StringModel> _plantName = AddModel(StringModel::Create("Alias", "", true));
    ModelRef<StringModel> _description = AddModel(StringModel::Create("TooltipDesc", "", true));
    ModelRef<StringModel> _damageTypeIcon = AddModel(StringModel::Create("DamageTypeIcon"));
};

}  // namespace Tallow
