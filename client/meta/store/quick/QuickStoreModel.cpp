#include "client/meta/store/quick/QuickStoreModel.h"

#include "client/meta/economy/costs/CostModel.h"
#include "client/meta/economy/currency/CurrencyKeys.h"
#include "client/meta/economy/currency/CurrencyUtils.h"
#include "client/meta/economy/energy/EnergyController.h"
#include "client/meta/store/data/StoreDataManager.h"
#include "client/meta/store/data/StoreDataManagerUtils.h"
#include "client/meta/store/data/StoreOfferTypeUtils.h"
#include "client/meta/store/models/StoreOfferModel.h"
#include "client/meta/store/quick/QuickStoreController.h"
#include "client/ui/binders/ImageModels.h"
#include "client/ui/models/EnumModel.h"
#include "shared/meta/QuickStoreConfiguration.proto.h"

namespace Tallow {

enum class QuickStoreButtonState : int32_t { BuyButton, BuyButtonDisabled, AdWatchButton };
ENUM_NAMES(QuickStoreButtonState, BuyButton, BuyButtonDisabled, AdWatchButton)

TopBarVisibilityModel::TopBarVisibilityModel(std::string_view modelName) : TallowModelBase(modelName) {
    for (const char* key :
         {"ShowGemsPurchaseButton", "ShowCoinsPurchaseButton", "ShowSettingsButton", "ShowInventoryButton",
          "Gems", "Coins", "Clue", "HotSauce", "Beakers", "Brindles", "Laurels"})
        _switches.push_back(AddModel(BoolModel::Create(key)));
}

void TopBarVisibilityModel::Reset() {
    for (BoolModel* each : _switches)
        each->SetValue(false);
}

void TopBarVisibilityModel::Switch(std::string_view key, bool show) {
    for (BoolModel* each : _switches)
        if (each->Name() == key) each->SetValue(show);
}

QuickStoreOfferModel::QuickStoreOfferModel(QuickStoreType type, StoreOfferInfoPtr offerInfo)
    : Type(type), _offer(std::move(offerInfo)) {
    Mirror<StoreOfferModel>("StoreOffer", [this] { return _offer; });
    Mirror<CostModel>("Cost", [this] { return _offer->FirstPrice(); });
    Mirror<EnumModel<QuickStoreButtonState>>("ButtonState", [this] {
        using enum QuickStoreButtonState;
        if (IsForAd()) return AdWatchButton;
        return _offer->HasPrice() && _offer->FirstPrice()->CanAfford() ? BuyButton : BuyButtonDisabled;
    });
    Mirror<BoolModel>("ShowRolloverTime", [this] { return IsForAd(); });
    Mirror<BoolModel>("ShowAdWatches", [this] { return IsForAd(); });
    AddModel(EnumModel<QuickStoreType>::Create("QuickStoreType", type));
    _purchaseInProgress = AddModel(BoolModel::Create("PurchaseInProgress"));

    // The models below stay empty, because no server sends their values.
    AddModel(SimpleImageModel::Create("Icon"));
    AddModel(IntModel::Create("Quantity"));
    AddModel(IntModel::Create("RemainingAdWatches"));
    AddModel(IntModel::Create("AdWatchesPerDay"));
    AddModel(BoolModel::Create("CanWatchAd"));
}

void QuickStoreOfferModel::SetValue(StoreOfferInfoPtr offerInfo) {
    _offer = std::move(offerInfo);
    RefreshChildren();
}

bool QuickStoreOfferModel::IsForAd() const {
    return _offer->HasPrice() && _offer->FirstPrice()->Type() == CostType::AdWatch;
}

INJECT_FIELDS(QuickStoreModel, TallowModelBase, _energyController, _quickStoreController, _storeDataManager,
              _storeOfferTypeUtils)

QuickStoreModel::QuickStoreModel(std::string_view modelName, QuickStoreType type)
    : TallowModelBase(modelName), Type(type) {
    const bool isPersistent = type == QuickStoreType::Persistent;
    AddModel(EnumModel<QuickStoreType>::Create("Type", type));
    AddModel(StringModel::Create(
        "TitleLocId", isPersistent ? "QUICKSTORE_TITLE_PERSISTENT" : "QUICKSTORE_TITLE_OUTOFCURRENCY", true));
    _currencyType = AddModel(StringModel::Create("CurrencyType", "", true));
    _amountNeeded = AddModel(IntModel::Create("AmountNeeded"));
    _shouldShowText = AddModel(BoolModel::Create("ShouldShowText"));
    _showCustomText = AddModel(BoolModel::Create("ShowCustomText"));
    _customText = AddModel(StringModel::Create("CustomText", "", true));
    _shouldShowOffers = AddModel(BoolModel::Create("ShouldShowOffers"));
    _shouldShowStoreButton = AddModel(BoolModel::Create("ShouldShowStoreButton"));
    _topBarVisibility = AddModel(NewModel<TopBarVisibilityModel>("TopBarVisibility"));
    _offers = AddModel(ListModelCollection::Create("Offers"));
}

void QuickStoreModel::PostConstruct() {
    Subscribe<&QuickStoreModel::UpdateOffers>(_storeDataManager->DataUpdated(), this);
}

void QuickStoreModel::SetValue(const std::string& alias, int32_t amountNeeded, bool hideGotoStoreButton) {
    _currencyAlias = alias;
    _currencyType->SetValue(NameLocId());
    _amountNeeded->SetValue(amountNeeded);

    const auto& configs = _quickStoreController->GetQuickStoreConfig().QuickStoreDisplayConfigs();
    const auto found = std::ranges::find(configs, alias, &QuickStoreDisplayConfig::ItemType);
    const QuickStoreDisplayConfig& config =
        found == configs.end() ? QuickStoreDisplayConfig::default_instance() : *found;
    const bool isOutOfCurrency = Type == QuickStoreType::OutOfCurrency;
    _customText->SetValue(config.OptionalDisplayTextLocId());
    _showCustomText->SetValue(_customText->AsBool());
    _shouldShowText->SetValue(isOutOfCurrency && !_customText->AsBool());
    _shouldShowStoreButton->SetValue(isOutOfCurrency && config.ShowButtonToMainStore() &&
                                     !hideGotoStoreButton);

    _offers->Clear();
    UpdateOffers({});
}

void QuickStoreModel::UpdateOffers(const StoreSections&) {
    const std::vector<StoreOfferInfoPtr> offers = FindOffers();
    _topBarVisibility->Reset();
    _topBarVisibility->ShowCurrency(_currencyAlias, true);
    for (const StoreOfferInfoPtr& offer : offers)
        _topBarVisibility->ShowCurrency(offer->OfferCostCurrencyAlias(), true);
    ListModelCollectionUtils::UpdateModels<QuickStoreOfferModel>(
        *_offers, offers,
        [this](const StoreOfferInfoPtr& offer) { return NewModel<QuickStoreOfferModel>(Type, offer); });
    _shouldShowOffers->SetValue(!offers.empty());
}

std::string QuickStoreModel::NameLocId() const {
    const EnergyInfo* energy = _energyController->TryGetEnergyByEnergyTypeString(_currencyAlias);
    return energy ? energy->StaticData.NameLocId : CurrencyDatabaseUtils::GetCurrencyLocId(_currencyAlias);
}

// Returns only offers that the store itself would sell now: none that are disabled, or have no price in the
// catalogue.
std::vector<StoreOfferInfoPtr> QuickStoreModel::FindOffers() const {
    std::vector<StoreOfferInfoPtr> offers;
    for (const StoreSectionInfoPtr& section : _storeDataManager->GetStoreSectionInfos()) {
        const bool sellsIt = (_currencyAlias == CurrencyKeys::GemsAlias &&
                              _storeOfferTypeUtils->IsOfferTypeGems(section->OfferType())) ||
                             (_currencyAlias == CurrencyKeys::CoinsAlias &&
                              _storeOfferTypeUtils->IsOfferTypeCoins(section->OfferType()));
        if (!sellsIt || !section->IsVisible()) continue;
        for (const SectionSlotInfoPtr& slot : section->SlotInfos()) {
            const StoreOfferInfoPtr& offer = slot->StoreOffer();
            if (StoreDataManagerUtils::IsValidSlot(slot.get()) &&
                StoreDataManagerUtils::IsOfferAvailable(offer.get()) &&
                offer->AttributeInfo().ShowInQuickStore)
                offers.push_back(offer);
        }
    }
    return offers;
}

}  // namespace Tallow
