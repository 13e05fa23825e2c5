#include "client/foundation/util/GlobalDataTransfer.h"
#include "client/meta/units/requirements/RequirementManager.h"
#include "client/meta/units/requirements/RequirementModels.h"
#include "client/meta/units/requirements/UnfulfilledRequirementsConfig.h"
#include "client/ui/core/UIDataProvider.h"
#include "client/ui/stately/INavigationService.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

// Lists the requirements that a team does not meet. If the popup is opened without its config, it closes at
// once.
class UnfulfilledRequirementsDataProvider final : public UIDataProvider {
    INJECTABLE(UIDataProvider, _dataTransfer, _requirementManager, _navigationService);

    void Initialize() override {
        const auto config = _dataTransfer->ReceiveData<UnfulfilledRequirementsConfig>();
        LocalizedRequirementMessages messages;
        if (config)
            for (const LocalizedRequirement* requirement : config->UnfulfilledRequirements)
                messages.push_back(_requirementManager->GetLocalizedRequirementMessage(
                    config->RequirementsSet, requirement->Id()));
        AddModel(NewModel<RequirementsSetModel>("UnfulfilledRequirements", messages))
            ->SetAllRequirementsFulfilled(false);
        if (!config) _navigationService->HandleNavigationRequest("back");  // closes the popup once it is open
    }

    IGlobalDataTransfer* _dataTransfer = nullptr;
    RequirementManager* _requirementManager = nullptr;
    INavigationService* _navigationService = nullptr;
};
AUTHORED(UnfulfilledRequirementsDataProvider, UIDataProviderBase);

}  // namespace Tallow
