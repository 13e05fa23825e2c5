/*
 * Shows one energy in the UI and opens the energy screen on request. Initialize looks the energy
 * up by its PvP alias and fills the models, and EnergyUpdated events then refresh the energy
 * model. The action reads the current energy again, leaves a config in the global data transfer
 * and navigates.
 */
#include "client/foundation/util/GlobalDataTransfer.h"
#include "client/meta/economy/energy/EnergyController.h"
#include "client/meta/economy/energy/EnergyModel.h"
#include "client/meta/economy/energyscreen/EnergyAcquisitionConfig.h"
#include "client/ui/core/UIDataProvider.h"
#include "client/ui/stately/INavigationService.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

// Provides the energy in the top bar as "BarEnergy", and the action "ShowEnergy". "HasEnergy" is false if the
// boot has not started the energy services.
class EnergyBarDataProvider final : public UIDataProvider {
    INJECTABLE(UIDataProvider, _energyController, _globalDataTransfer, _navigationService);

    void Initialize() override {
        const EnergyInfo* info =
            _energyController->TryGetEnergyByEnergyTypeString(EnergyController::PvpEnergyAlias);
        // Set once: later updates change only the energy model.
        AddModel(BoolModel::Create("HasEnergy", info != nullptr));
        // _energy must be set before the subscription below, because OnEnergyUpdated dereferences
        // it.
        _energy = AddModel(NewModel<EnergyModel>("BarEnergy", info));
        AddActionListener<&EnergyBarDataProvider::OnShowEnergy>("ShowEnergy", this);
        Subscribe<&EnergyBarDataProvider::OnEnergyUpdated>(_energyController->EnergyUpdated, this);
    }
    void OnEnergyUpdated(EnergyInfo& info) {
        // Updates of other energy types are skipped, or they would overwrite the bar.
        if (info.EnergyType() == _energy->EnergyType()) _energy->SetValue(&info);
    }
    void OnShowEnergy() {
        const EnergyInfo* info = _energyController->TryGetEnergyByEnergyTypeString(_energy->EnergyType());
        if (!info) return;
        // With a spend amount of 5, an energy of 4 counts as out, but 5 does not.
        const bool isOut = info->CalculateCurrentEnergy() < info->StaticData.DefaultEnergySpendAmount;
        // The config is handed over before the navigation, so that it is there when the screen
        // opens.
        _globalDataTransfer->GiveData(EnergyAcquisitionConfig{info->EnergyType(), isOut});
        _navigationService->HandleNavigationRequest("show_energy");
    }

    EnergyController* _energyController = nullptr;
    IGlobalDataTransfer* _globalDataTransfer = nullptr;
    INavigationService* _navigationService = nullptr;
    ModelRef<EnergyModel> _energy;
};
AUTHORED(EnergyBarDataProvider, UIDataProviderBase);

}  // namespace Tallow
