#include "client/content/localization/ILocalizationManager.h"
#include "client/diagnostics/errors/IErrorRouter.h"
#include "client/foundation/lifecycle/IIdentityProvider.h"
#include "client/foundation/log/TallowLog.h"
#include "client/foundation/util/CallWhenIgnored.h"
#include "client/foundation/util/GlobalDataTransfer.h"
#include "client/meta/economy/currency/CurrencyKeys.h"
#include "client/meta/economy/currency/CurrencyUtils.h"
#include "client/meta/social/records/SeedDonationRecords.h"
#include "client/meta/social/seeds/ClubsConfigurationProvider.h"
#include "client/meta/social/seeds/SeedDonationApiV2.h"
#include "client/meta/units/details/UnitDetailsConfigs.h"
#include "client/meta/units/models/PlantComparer.h"
#include "client/meta/units/models/PlantModel.h"
#include "client/meta/units/plants/PlantDataManager.h"
#include "client/ui/binders/ImageModels.h"
#include "client/ui/core/UIDataProvider.h"
#include "client/ui/models/EnumModel.h"
#include "client/ui/models/ListModelCollection.h"
#include "client/ui/stately/INavigationService.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

// Provides the plants whose seeds the player may ask for today.
class DonationAskForSeedsDataProvider final : public UIDataProvider {
    INJECTABLE(UIDataProvider, _plants, _requests, _api, _configuration, _identity, _localization,
               _dataTransfer, _navigation, _errorRouter);

    using Self = DonationAskForSeedsDataProvider;

    void Initialize() override {
        for (const PlantInfo* plant : _plants->GetAllPlants())
            if (plant->IsUsable() && _configuration->GetSeedRarityDonationAllowed(plant->Rarity()))
                _cards->Add(NewModel<PlantModel>("", plant, false));
        _cards->Sort(PlantComparer(*_localization));
        AddModel(IntModel::Create("HoursBetweenRequests", _configuration->GetRequestCooldownHours()));

        Larkhill::Subscribe<&Self::OnPlantsUpdated>(_plants->DataUpdated(), this);
        Larkhill::Subscribe<&Self::OnRequestsUpdated>(_requests->DataUpdated(), this);
        Larkhill::Subscribe<&Self::OnAskFailed>(_api->AskForSeedsFailed, this);
        AddDataActionListener<&Self::OnPlantInfo>("PlantInfoClick", this);
        AddDataActionListener<&Self::OnHighlight>("Highlight", this);
        AddDataActionListener<&Self::OnRequestSeed>("RequestSeed", this);
    }

    // Refreshes the cards, because the player can upgrade a plant on the page that OnPlantInfo opens.
    void OnPlantsUpdated(const std::vector<const PlantInfo*>&) {
        for (int index = 0; index < _cards->Count(); ++index) {
            auto* card = _cards->ItemAs<PlantModel>(index);
            card->SetValue(card->Info());
        }
    }

    void OnPlantInfo(PlantModel& card) {
        ShowUnitDetailsConfig{
            .UnitId = card.PlantId(), .IsUpgradable = true, .DialogBelow = "enter_ask_for_seeds"}
            .Open(*_dataTransfer, *_navigation);
    }

    void OnHighlight(PlantModel& card) {
        if (_highlightedPlantModel) _highlightedPlantModel->SetHighlighted(false);
        _highlightedPlantModel = &card;
        card.SetHighlighted(true);
    }

    void OnRequestSeed(PlantModel& card) {
        if (_isPending->AsBool()) return;
        _isPending->SetValue(true);
        _api->AskForSeeds(card.Alias() + "_SEED");
    }

    void OnRequestsUpdated(const std::vector<std::string>& askerIds) {
        const std::string own = _identity->CurrentPersonaId();
        if (std::ranges::count(askerIds, own) && _requests->Find(own)) GoBack();
    }

    void OnAskFailed(const TallowError& error) {
        TallowLog::Error(LogCategory::Social, error.ToString());
        // The dialog may stay open longer than this screen.
        const Larkhill::Action<const TallowError&> goBack(ActiveHandle(),
                                                          [this](const TallowError&) { GoBack(); });
        _errorRouter->OnError(
            TallowError::Builder(ClientErrorCode::ClubsAskForSeedsFailed, error.DebugMessage())
                .AddInnerError(error)
                .SetUserErrorMessageOverride("GENERIC_ERROR_TRY_AGAIN_LATER")
                .SetIgnorableObject(std::make_shared<CallWhenIgnored>(goBack)));
        _isPending->SetValue(false);
        // The server refuses a player's second request for seeds. If the response to the first one was lost, the
        // game doesn't show that request yet. So fetch all requests for seeds.
        if (error.IsInnerErrorOfType(ErrorDomain::Http, SeedDonationApiV2::InvalidSeedDonationHttpErrorCode))
            _api->ConsumeGiveSeeds();
    }

    void GoBack() { _navigation->HandleNavigationRequest("back"); }

    PlantDataManager* _plants = nullptr;
    AskForSeedsInfoDataManager* _requests = nullptr;
    SeedDonationApiV2* _api = nullptr;
    const ClubsConfigurationProvider* _configuration = nullptr;
    const IIdentityProvider* _identity = nullptr;
    const ILocalizationManager* _localization = nullptr;
    IGlobalDataTransfer* _dataTransfer = nullptr;
    INavigationService* _navigation = nullptr;
    IErrorRouter* _errorRouter = nullptr;

    ModelRef<ListModelCollection> _cards = AddModel(ListModelCollection::Create("Plants"));
    ModelRef<BoolModel> _isPending = AddModel(BoolModel::Create("IsPendingRequest"));
    ModelRef<PlantModel> _highlightedPlantModel;
};
AUTHORED(DonationAskForSeedsDataProvider, UIDataProviderBase);

// The model of a row that says how many Brindles, the currency of the clubs, the player earns by giving seeds
// of one rarity.
class RarityClubCoinModel final : public ModelBase {
  public:
    RarityClubCoinModel(std::string_view name, Rarity rarity, int32_t count, const std::string& coinIcon,
                        int32_t coinCount)
        : ModelBase(name) {
        AddModel(EnumModel<Rarity>::Create("PlantRarityEnum", rarity));
        AddModel(StringModel::Create("RarityDisplayText", PlantInfo::RarityToRarityLocId(rarity), true));
        AddModel(IntModel::Create("RarityCount", count));
        AddModel(SimpleImageModel::Create("ClubCoinIcon", coinIcon));
        AddModel(StringModel::Create("FormattedClubCoinCount", std::to_string(coinCount)));
    }
};

// Provides the number of Brindles that giving a seed earns, for each rarity.
class ClubsSeedDonationInfoDataProvider final : public UIDataProvider {
    INJECTABLE(UIDataProvider, _configuration);

    void Initialize() override {
        AddModel(BoolModel::Create("EpicSeedRequestAvailable",
                                   _configuration->GetSeedRarityDonationAllowed(Rarity::Epic)));
        const auto rows = AddModel(ListModelCollection::Create("RarityClubCoins"));
        const std::string icon = CurrencyDatabaseUtils::GetCurrencyIcon(CurrencyKeys::BrindlesAlias);
        for (const Rarity rarity : {Rarity::Common, Rarity::Rare, Rarity::Epic, Rarity::Legendary})
            rows->Add(NewModel<RarityClubCoinModel>("RarityClubCoin", rarity, 1, icon,
                                                    _configuration->GetBrindlesPerDonation(rarity)));
    }

    const ClubsConfigurationProvider* _configuration = nullptr;
};
AUTHORED(ClubsSeedDonationInfoDataProvider, UIDataProviderBase);

}  // namespace Tallow
