#include "client/combat/hud/model/CombatGuiModel.h"
#include "client/combat/simbridge/SunText.h"
#include "client/ui/core/UIDataProvider.h"
#include "client/ui/models/PrimitiveModels.h"
#include "client/ui/models/ValueModels.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

// Publishes which tool the player holds, where the player drags it, and how fast the battle runs.
class CombatInputDataProvider final : public UIDataProvider {
    INJECTABLE(UIDataProvider, _combatModel);

  public:
    void Initialize() override {
        _plantFoodVisible = AddModel(BoolModel::Create("PlantFoodVisible"));
        _plantFoodPosition = AddModel(Vector3Model::Create("PlantFoodPosition"));
        _plantFoodModeActive = AddModel(BoolModel::Create("PlantFoodModeActive"));
        AddModel(BoolModel::Create("PromoteDragVisible"));
        AddModel(Vector3Model::Create("PromoteDragPosition"));
        AddModel(BoolModel::Create("PromotionModeActive"));
        _reclaimDragVisible = AddModel(BoolModel::Create("ReclaimDragVisible"));
        _reclaimDragPosition = AddModel(Vector3Model::Create("ReclaimDragPosition"));
        _reclaimPreviewVisible = AddModel(BoolModel::Create("ReclaimPreviewVisible"));
        _reclaimPreviewPlantPosition = AddModel(Vector3Model::Create("ReclaimPreviewPlantPosition"));
        _reclaimPreviewSunValue = AddModel(IntModel::Create("ReclaimPreviewSunValue"));
        _reclaimPreviewSunValueFraction = AddModel(FloatModel::Create("ReclaimPreviewSunValueFraction"));
        _reclaimPreviewFormattedValue = AddModel(StringModel::Create("ReclaimPreviewFormattedValue"));
        _reclaimModeActive = AddModel(BoolModel::Create("ReclaimModeActive"));
        _gameSpeed = AddModel(FloatModel::Create("GameSpeed", 1));
        _turboIsActive = AddModel(BoolModel::Create("TurboIsActive"));
        _movePlantModeActive = AddModel(BoolModel::Create("MovePlantModeActive"));

        PushPlantFood();
        PushReclaim();
        PushMovePlant();
        Subscribe<&CombatInputDataProvider::PushPlantFood>(_combatModel->OnPlantFoodInputViewDataChanged,
                                                           this);
        Subscribe<&CombatInputDataProvider::PushMovePlant>(_combatModel->OnMoveInputViewDataChanged, this);
        Subscribe<&CombatInputDataProvider::PushReclaim>(_combatModel->OnReclaimInputViewDataChanged, this);
        Subscribe<&CombatInputDataProvider::PushTurbo>(_combatModel->OnTurboViewDataChanged, this);
    }

  private:
    void PushPlantFood() {
        const PlantFoodInputViewData& data = _combatModel->CombatInputGuiData->PlantFoodInputViewData;
        _plantFoodPosition->SetValue(data.DragPosition);
        _plantFoodVisible->SetValue(data.IsDragging);
        _plantFoodModeActive->SetValue(data.IsModeActive);
    }

    void PushReclaim() {
        const ReclaimInputViewData& data = _combatModel->CombatInputGuiData->ReclaimInputViewData;
        _reclaimDragPosition->SetValue(data.ReclaimDragPosition);
        _reclaimDragVisible->SetValue(data.IsShowingReclaimDrag);
        _reclaimPreviewPlantPosition->SetValue(data.ReclaimPreviewPlantPosition);
        _reclaimPreviewVisible->SetValue(data.IsHoveringOverPlant);
        _reclaimPreviewSunValue->SetValue(data.ReclaimPreviewValue);
        _reclaimPreviewSunValueFraction->SetValue(static_cast<float>(data.ReclaimRemainderPercent) / 100);
        _reclaimPreviewFormattedValue->SetValue(
            FormatPercentRemainder(data.ReclaimPreviewValue, data.ReclaimRemainderPercent));
        _reclaimModeActive->SetValue(data.IsReclaimModeActive);
    }

    void PushMovePlant() {
        _movePlantModeActive->SetValue(
            _combatModel->CombatInputGuiData->MovePlantInputViewData.IsMoveModeActive);
    }

    void PushTurbo(float speed, bool isActive) {
        _gameSpeed->SetValue(speed);
        _turboIsActive->SetValue(isActive);
    }

    CombatGuiModel* _combatModel = nullptr;
    ModelRef<BoolModel> _plantFoodVisible, _plantFoodModeActive, _reclaimDragVisible, _reclaimPreviewVisible;
    ModelRef<BoolModel> _reclaimModeActive, _turboIsActive, _movePlantModeActive;
    ModelRef<Vector3Model> _plantFoodPosition, _reclaimDragPosition, _reclaimPreviewPlantPosition;
    ModelRef<IntModel> _reclaimPreviewSunValue;
    ModelRef<FloatModel> _reclaimPreviewSunValueFraction, _gameSpeed;
    ModelRef<StringModel> _reclaimPreviewFormattedValue;
};

AUTHORED(CombatInputDataProvider, UIDataProviderBase);

}  // namespace Tallow
