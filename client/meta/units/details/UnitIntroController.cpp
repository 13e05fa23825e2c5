#include "client/meta/units/details/UnitIntroController.h"

#include "client/foundation/util/GlobalDataTransfer.h"
#include "client/meta/units/models/PlantModel.h"
#include "client/meta/units/models/ZombieModel.h"
#include "client/meta/units/plants/PlantDataManager.h"
#include "client/meta/units/zombies/ZombieDataManager.h"
#include "client/namedvalues/INamedValueService.h"
#include "client/ui/animation/AnimationBinders.h"
#include "client/ui/core/UIDataProvider.h"
#include "client/ui/models/ProxyModel.h"
#include "client/ui/overlays/FullScreenOverlayController.h"
#include "client/ui/stately/INavigationService.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

INJECT_FIELDS(UnitIntroController, Larkhill::Object, _dataTransfer, _navigationService, _namedValues,
              _inputBlocker, _zombies)

bool UnitIntroController::ShouldShowUnitIntro(const UnitIds& unitIds) const {
    return !unitIds.empty() && _namedValues->IsEnabled(NamedThrottles::UnitIntroEnabled);
}

void UnitIntroController::TriggerIntroForUnits(const UnitIds& unitIds,
                                               Larkhill::Callback<const UnitIds&> onComplete) {
    if (!ShouldShowUnitIntro(unitIds)) return onComplete({});
    _unitIds = unitIds;
    _onComplete = std::move(onComplete);
    _dataTransfer->GiveData(UnitIntroConfig{unitIds});
    _hold = _inputBlocker->Hold("UnitIntroController");
    _opening.Navigate(*_navigationService, "show_unit_intro", [this] { _hold.Release(); });
}

void UnitIntroController::CompleteUnitIntro() {
    _navigationService->HandleNavigationRequest("exit_unit_intro");
    const UnitIds shown = std::exchange(_unitIds, {});
    for (int32_t unitId : shown)
        _zombies->SetZombieIntroduced(unitId);
    std::exchange(_onComplete, {})(shown);
}

// Provides the screen that introduces plants and zombies to the player, one after the other. A tap ends the
// opening animation, or goes on to the next unit.
class UnitIntroDataProvider final : public UIDataProvider {
    INJECTABLE(UIDataProvider, _dataTransfer, _navigationService, _controller, _plants, _zombies);
    using Self = UnitIntroDataProvider;

    void Initialize() override {
        _unitIds = _dataTransfer->ReceiveData<UnitIntroConfig>().value_or(UnitIntroConfig{}).UnitIds;
        _currentUnit = AddModel(ProxyModel::Create("CurrentUnit"));  // the panel always binds to this
        if (_unitIds.empty()) {
            _navigationService->HandleNavigationRequest("exit_unit_intro");
            return;
        }
        _index = AddModel(IntModel::Create("CurrentUnitIndex"));
        _isPlant = AddModel(BoolModel::Create("IsPlant"));
        _transition = AddModel(NewModel<AnimChainCommandModel>("TransitionCommand"));
        _intro = AddModel(NewModel<AnimChainCommandModel>("IntroCommand"));
        _intro->SetCommand(AnimChainCommand::Play);
        AddActionListener<&Self::OnContinue>("ContinueUnitIntro", this);
        AddActionListener<&Self::OnCancel>("CancelUnitIntro", this);
        SetUnit(_unitIds.front());
    }

    void OnContinue() {
        if (_intro->CurrentCommand() == AnimChainCommand::Play)
            return _intro->SetCommand(AnimChainCommand::Skip);
        if (_index->AsInt() + 1 >= std::ssize(_unitIds)) return _controller->CompleteUnitIntro();
        _index->Increment();
        _transition->SetCommand(AnimChainCommand::Play);
        SetUnit(_unitIds[_index->AsInt()]);
    }

    void OnCancel() { _controller->CompleteUnitIntro(); }

    // Shows the unit with this id. If the id is unknown, the previous unit stays on the screen.
    void SetUnit(int32_t unitId) {
        const PlantInfo* plant = _plants->TryGetPlantInfoById(unitId);
        ZombieInfo* zombie = _zombies->TryGetZombieInfoById(unitId);
        if (!plant && !zombie) return;
        if (plant)
            _currentUnit->SetReferencedModel(AddModel(NewModel<PlantModel>("", plant, false)));
        else
            _currentUnit->SetReferencedModel(AddModel(NewModel<ZombieModel>("", *zombie, 1)));
        _isPlant->SetValue(plant);
    }

    IGlobalDataTransfer* _dataTransfer = nullptr;
    INavigationService* _navigationService = nullptr;
    UnitIntroController* _controller = nullptr;
    PlantDataManager* _plants = nullptr;
    ZombieDataManager* _zombies = nullptr;

    std::vector<int32_t> _unitIds;
    ModelRef<IntModel> _index;
    ModelRef<ProxyModel> _currentUnit;
    ModelRef<BoolModel> _isPlant;
    ModelRef<AnimChainCommandModel> _transition, _intro;
};
AUTHORED(UnitIntroDataProvider, UIDataProviderBase);

}  // namespace Tallow
