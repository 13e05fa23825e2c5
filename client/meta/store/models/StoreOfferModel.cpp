#include "client/meta/store/models/StoreOfferModel.h"

#include "client/content/binders/WebImageModel.h"
#include "client/foundation/time/TimeProviders.h"
#include "client/meta/economy/costs/CostModel.h"
#include "client/meta/economy/currency/CurrencyKeys.h"
#include "client/meta/economy/currency/CurrencyUtils.h"
#include "client/meta/store/data/StoreDataManagerUtils.h"
#include "client/meta/units/plants/PlantDataManager.h"
#include "client/ui/binders/ImageModels.h"
#include "client/ui/binders/TimeModels.h"
#include "client/ui/models/EnumModel.h"
#include "client/ui/models/ListModelCollection.h"
#include "shared/meta/OfferMetaConfiguration.proto.h"

namespace Tallow {

enum class OfferViewElementType : int32_t { WebImage };
ENUM_NAMES(OfferViewElementType, WebImage)

// The downloaded background of an offer, as "ImageView.Image".
class StoreOfferViewModel final : public TallowModelBase {
  public:
    StoreOfferViewModel(std::string_view modelName, std::shared_ptr<WebImage> background)
        : TallowModelBase(modelName) {
        const auto element = AddModel(NewModel<TallowModelBase>("ImageView"));
        element->AddModel(
            EnumModel<OfferViewElementType>::Create("ElementType", OfferViewElementType::WebImage));
        _image = element->AddModel(NewModel<WebImageModel>("", WebImageHandleType::Retain));
        SetValue(std::move(background));
    }

    void SetValue(std::shared_ptr<WebImage> background) {
        if (background) _image->SetValue(std::move(background));
    }

  private:
    ModelRef<WebImageModel> _image;
};

INJECT_FIELDS(StoreOfferModel, RecordModel, _serverClock, _plants)

void StoreOfferModel::PostConstruct() {
    constexpr bool kIsTextId = true;
    AddModel(ListModelCollection::Create("Rewards"));
    AddModel(BoolModel::Create("HasViewableRewards"));
    _prices = AddModel(ListModelCollection::Create("Prices"));
    _hasViewLayout = AddModel(BoolModel::Create("HasViewLayout"));

    Mirror<DateTimeModel>("ExpiryTime",
                          [this] { return _offer ? _offer->ExpiryTime() : _serverClock->Now(); });
    Mirror<EnumModel<OfferStatus>>("OfferStatus",
                                   [this] { return _offer ? _offer->Status() : OfferStatus::Unknown; });
    Mirror<EnumModel<OfferContentType>>(
        "OfferContentType", [this] { return _offer ? _offer->ContentType() : OfferContentType::Unknown; });
    Mirror<StringModel>("OfferAlias", [this] { return _offer ? _offer->OfferAlias() : ""; });
    Mirror<StringModel>("OfferType", [this] { return _offer ? _offer->OfferType() : ""; });
    Mirror<StringModel>("AudioSwitch", [this] { return _offer ? "" : "None"; });
    Mirror<BoolModel>("IsOnSale", [this] { return StoreDataManagerUtils::IsOfferAvailable(_offer.get()); });
    Mirror<BoolModel>("IsNew", [this] { return _offer && !StoreDataManagerUtils::HasSeenOffer(*_offer); });
    Mirror<StoreOfferViewModel>("OfferView", [this] { return _offer ? _offer->Background() : nullptr; });
    Mirror<SimpleImageModel>("Icon", [this] {
        return _offer && _offer->MetaConfigInfo() ? _offer->MetaConfigInfo()->UIData().Icon() : "";
    });

    Mirror<StringModel>("Title", [this] { return Attributes().OfferTitle; }, kIsTextId);
    Mirror<StringModel>("Description", [this] { return Attributes().OfferDescription; }, kIsTextId);
    Mirror<StringModel>("Purpose", [this] { return PurposeLocId(); }, kIsTextId);
    Mirror<StringModel>("PopupTitle", [this] { return Attributes().OfferPopupTitle; }, kIsTextId);
    Mirror<StringModel>(
        "CallOutLocalizationId", [this] { return Attributes().CallOutLocalizationId; }, kIsTextId);
    Mirror<BoolModel>("IsCallOutAvailable", [this] { return !Attributes().CallOutLocalizationId.empty(); });
    Mirror<FloatModel>("CallOutValue", [this] { return Attributes().CallOutValue; });
    Mirror<IntModel>("PurchaseCount", [this] { return Attributes().PurchaseCount; });
    Mirror<IntModel>("PurchaseLimit", [this] { return _offer ? Attributes().PurchaseLimit : 0; });
    SetValue(_offer);
}

const OfferAttributeInfo& StoreOfferModel::Attributes() const {
    static const OfferAttributeInfo none;
    return _offer ? _offer->AttributeInfo() : none;
}

// Returns the text that says what the offer's currency is for, or that the player's plants no longer need the
// offer. Beakers pay only for upgrades of plant food.
std::string StoreOfferModel::PurposeLocId() const {
    const PlantInfo* plant = _plants->TryGetPlantInfoById(Attributes().PlantId);
    if (plant) return plant->BaseLevelInfo.IsAtMaxLevel ? "OFFER_SEEDS_FULLY_GROWN" : "";
    if (!Attributes().IsOnlyForPlants) return "";
    const std::string& currency = Attributes().RewardCurrency;  // empty for a bundle
    const bool isNeeded = std::ranges::any_of(_plants->GetAllPlants(), [&](const PlantInfo* plant) {
        return !plant->PlantFoodLevelInfo.IsAtMaxLevel ||
               (!plant->BaseLevelInfo.IsAtMaxLevel && currency != CurrencyKeys::BeakersAlias);
    });
    if (!isNeeded) return "OFFER_CURRENCY_NOT_NEEDED";
    return currency.empty() ? "" : CurrencyDatabaseUtils::GetCurrencyDescriptionLocId(currency);
}

void StoreOfferModel::SetValue(StoreOfferInfoPtr offerInfo) {
    if (!offerInfo) return;
    _offer = std::move(offerInfo);
    // Update the models in place, so that binders of "Prices[0]" stay bound.
    if (const auto* costs = _offer->Prices())
        ListModelCollectionUtils::UpdateModels<CostModel>(
            *_prices, *costs, [](const CostInfoPtr& cost) { return NewModel<CostModel>("", cost); });
    _hasViewLayout->SetValue(_offer->Background() != nullptr);
    RefreshChildren();
}

}  // namespace Tallow
