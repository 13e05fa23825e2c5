#include "client/content/localization/ILocalizationManager.h"
#include "client/foundation/util/GlobalDataTransfer.h"
#include "client/meta/store/screen/FindSeedsOfferUnavailableData.h"
#include "client/ui/core/UIDataProvider.h"
#include "client/ui/models/PrimitiveModels.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

// Provides "Message", which says that the store doesn't sell the wanted seeds today.
class FindSeedsOfferUnavailableDataProvider final : public UIDataProvider {
    INJECTABLE(UIDataProvider, _globalDataTransfer, _localization);

    void Initialize() override {
        const auto data = _globalDataTransfer->ReceiveData<FindSeedsOfferUnavailableData>();
        const auto message = AddModel(
            StringModel::Create("Message", _localization->Translate("FIND_SEEDS_OFFER_UNAVAILABLE_MESSAGE")));
        if (data && !data->PlantNameLocId.empty())
            message->SetValue(_localization->Translate("FIND_SEEDS_OFFER_UNAVAILABLE_PLANT_MESSAGE",
                                                       {_localization->Translate(data->PlantNameLocId)}));
    }

    IGlobalDataTransfer* _globalDataTransfer = nullptr;
    const ILocalizationManager* _localization = nullptr;
};
AUTHORED(FindSeedsOfferUnavailableDataProvider, UIDataProviderBase);

}  // namespace Tallow
