#include "client/meta/units/details/UnitDetailsConfigs.h"

#include "client/foundation/log/TallowLog.h"
#include "client/foundation/util/GlobalDataTransfer.h"
#include "client/meta/units/models/PlantModel.h"
#include "client/ui/core/UIDataProvider.h"
#include "client/ui/stately/INavigationService.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

void ShowUnitDetailsConfig::Open(IGlobalDataTransfer& dataTransfer, INavigationService& navigation) const {
    dataTransfer.GiveData(*this);
    navigation.HandleNavigationRequest("enter_unit_details");
}

void ShowZombieDetailsConfig::Open(IGlobalDataTransfer& dataTransfer, INavigationService& navigation) const {
    dataTransfer.GiveData(*this);
    navigation.HandleNavigationRequest("enter_zombie_details");
}

// Handles the data action "ShowPlantDetails" for any screen with plant cards: opens the screen of the plant.
class ShowUnitDetailsDataProvider final : public UIDataProvider {
    INJECTABLE(UIDataProvider, _dataTransfer, _navigationService);

    void Initialize() override {
        AddDataActionListener<&ShowUnitDetailsDataProvider::OnShowPlantDetails>("ShowPlantDetails", this);
    }

    void OnShowPlantDetails(ModelBase& model) {
        const auto* card = model.Cast<PlantModel>();
        if (!card)
            return TallowLog::Error(LogCategory::Ui,
                                    "Received Data Action ShowPlantDetails with incompatible data");
        ShowUnitDetailsConfig{.UnitId = card->PlantId(), .IsUpgradable = true, .IsLoaner = card->IsLoaner()}
            .Open(*_dataTransfer, *_navigationService);
    }

    IGlobalDataTransfer* _dataTransfer = nullptr;
    INavigationService* _navigationService = nullptr;
};
AUTHORED(ShowUnitDetailsDataProvider, UIDataProviderBase);

}  // namespace Tallow
