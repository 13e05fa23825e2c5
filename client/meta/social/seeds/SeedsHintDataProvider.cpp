#include <algorithm>

#include "client/foundation/lifecycle/IIdentityProvider.h"
#include "client/meta/social/records/SeedDonationRecords.h"
#include "client/meta/social/seeds/ClubsConfigurationProvider.h"
#include "client/meta/social/seeds/SeedRequestBadge.h"
#include "client/meta/store/data/StoreDataManager.h"
#include "client/meta/store/data/StoreDataManagerUtils.h"
#include "client/meta/store/data/StoreOfferInfo.h"
#include "client/meta/units/models/PlantModel.h"
#include "client/ui/core/IUIDataProvidingService.h"
#include "client/ui/core/UIDataProvider.h"
#include "client/ui/models/PrimitiveModels.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

// Provides "SeedsHint" for a plant's page: where the player can get the plant's seeds today. The store sells
// the seeds of some plants, and not every day. Members of a club may ask for epic and legendary seeds only on
// weekends, and for no seeds while their last request is open. The screen must list this provider after the
// provider of "Plant".
class SeedsHintDataProvider final : public UIDataProvider {
    INJECTABLE(UIDataProvider, _data, _clubs, _store, _requests, _badge, _identity);

    void Initialize() override {
        _hint = AddModel(StringModel::Create("SeedsHint", "", true));
        Subscribe<&SeedsHintDataProvider::OnStoreUpdated>(_store->DataUpdated(), this);
        OnStoreUpdated({});
    }

    void OnStoreUpdated(const StoreSections&) {
        const auto* card = _data->TryGetModel<PlantModel>("Plant");
        if (card && card->Info()) _hint->SetValue(HintFor(*card->Info()));
    }

    const char* HintFor(const PlantInfo& plant) const {
        const auto sellsIt = [&](const StoreOfferInfoPtr& offer) {
            return offer->AttributeInfo().PlantId == plant.UnitId() &&
                   StoreDataManagerUtils::IsOfferAvailable(offer.get());
        };
        const SeedRequestPtr own = _requests->Find(_identity->CurrentPersonaId());
        const bool hasAsked = own && _badge->IsOpen(*own);
        if (std::ranges::any_of(_store->GetAllOffers(), sellsIt))
            return hasAsked ? "UNIT_DETAILS_SEEDS_LATER_OR_STORE" : "UNIT_DETAILS_NEEDS_SEEDS";
        if (_clubs->GetSeedRarityDonationAllowed(plant.Rarity()))
            return hasAsked ? "UNIT_DETAILS_SEEDS_LATER" : "UNIT_DETAILS_SEEDS_FROM_CLUB";
        return plant.Rarity() == Rarity::Epic ? "UNIT_DETAILS_SEEDS_ON_WEEKENDS"
                                              : "UNIT_DETAILS_SEEDS_ON_SUNDAYS";
    }

    IUIDataProvidingService* _data = nullptr;
    const ClubsConfigurationProvider* _clubs = nullptr;
    StoreDataManager* _store = nullptr;
    const AskForSeedsInfoDataManager* _requests = nullptr;
    const SeedRequestBadge* _badge = nullptr;
    const IIdentityProvider* _identity = nullptr;
    ModelRef<StringModel> _hint;
};
AUTHORED(SeedsHintDataProvider, UIDataProviderBase);

}  // namespace Tallow
