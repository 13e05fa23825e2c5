#include "client/meta/store/data/StoreOfferInfo.h"

#include "client/content/localization/ILocalizationManager.h"
#include "client/foundation/injection/New.h"
#include "client/foundation/log/TallowLog.h"
#include "client/foundation/time/TimeConversion.h"
#include "client/foundation/time/TimeProviders.h"
#include "client/meta/economy/currency/CurrencyDataManager.h"
#include "client/meta/economy/currency/CurrencyKeys.h"
#include "client/meta/store/api/PriceText.h"
#include "client/meta/store/catalog/MtxDataManager.h"
#include "client/meta/store/data/StoreDataManagerUtils.h"
#include "client/meta/store/data/StoreDataSource.h"
#include "client/meta/units/plants/PlantDataManager.h"
#include "content/meta/MetaContent.h"
#include "shared/dto/SharedGameData.proto.h"
#include "shared/meta/InventoryResource.proto.h"
#include "shared/meta/OfferMetaConfiguration.proto.h"
#include "shared/meta/StoreConfiguration.proto.h"

namespace Tallow {

namespace {

int32_t PriceKeyToInt(std::string_view key) {
    constexpr std::string_view kPrefix = "price";
    if (!key.starts_with(kPrefix)) return -1;
    uint32_t number = 0;
    for (const char digit : key.substr(kPrefix.size()))
        number = number * 10 + (digit - '0');
    return static_cast<int32_t>(number);
}

}  // namespace

INJECT_FIELDS(StoreOfferInfo, Larkhill::Object, _currencyDataManager, _mtxDataManager, _inventoryDataSource,
              _plantDataManager, _uiDatabaseProvider, _localizationManager, _serverClock)

StoreOfferInfoPtr StoreOfferInfo::Create(const StoreOffer& offer,
                                         const OffersGlobalConfig* offersGlobalConfig) {
    auto info = std::make_shared<StoreOfferInfo>();
    Larkhill::Inject(*info);
    info->_offerAlias = offer.OfferAlias();
    info->_offerType = offer.OfferType();
    info->_offersGlobalConfig = offersGlobalConfig;
    info->UpdateStoreOffer(offer);
    return info;
}

void StoreOfferInfo::UpdateStoreOffer(const StoreOffer& offer) {
    _attributeInfo.UpdateAttributeInfo(offer, *_inventoryDataSource, *_plantDataManager);
    _metaConfig = StoreDataManagerUtils::GetOfferMetaConfig(MetaContent::Get().OfferMetaConfiguration(),
                                                            _attributeInfo.OfferMetaId);

    _pricePoints.clear();
    for (const auto& [key, priceList] : offer.PriceMap()) {
        std::vector<CostInfoPtr> costs;
        if (priceList.Prices().empty())
            costs.push_back(std::make_shared<FreeCostInfo>(_uiDatabaseProvider, *_localizationManager));
        for (const InventoryResource& price : priceList.Prices())
            if (CostInfoPtr cost = CreateCostInfo(price)) costs.push_back(std::move(cost));
        _pricePoints[PriceKeyToInt(key)] = std::move(costs);
    }
    UpdateOffer();
}

CostInfoPtr StoreOfferInfo::CreateCostInfo(const InventoryResource& price) {
    if (price.Type() != ::CurrencyAlias) return nullptr;
    const float quantity = static_cast<float>(price.Quantity());
    if (price.Value() == CurrencyKeys::AdCostAlias)
        return std::make_shared<AdCostInfo>(quantity, price.Value(), _uiDatabaseProvider,
                                            *_currencyDataManager, *_localizationManager);
    if (price.Value() != CurrencyKeys::MtxAlias)
        return std::make_shared<CurrencyCostInfo>(quantity, price.Value(), _uiDatabaseProvider,
                                                  *_currencyDataManager, *_localizationManager);
    if (!_attributeInfo.Sku.empty()) return _mtxDataManager->GetCostInfo(_attributeInfo.Sku, quantity);

    TallowLog::Error(LogCategory::Store, "[StoreOfferInfo] SKU not found on an mtx offer : " + _offerAlias);
    return nullptr;
}

bool StoreOfferInfo::UpdateMetaUsingTrackedInventoryItem(const TrackedInventoryItem& item) {
    if (!_attributeInfo.UpdateOfferAttributeUsingTrackedInventory(item, *_inventoryDataSource)) return false;
    UpdateOffer();
    return true;
}

void StoreOfferInfo::UpdateOffer() {
    if (_attributeInfo.IsExpirable())
        _expiryTime = TimeConversion::FromTimestampToDateTime(_attributeInfo.ExpiresAt);
    EvaluateOfferStatus();
}

bool StoreOfferInfo::UpdateCostInfo(const MtxCostInfo& costInfo) {
    if (!HasPrice()) return false;
    bool isUpdated = false;
    for (const auto& [number, costs] : _pricePoints) {
        for (const CostInfoPtr& cost : costs) {
            auto* own = dynamic_cast<MtxCostInfo*>(cost.get());
            if (!own || own->Sku() != costInfo.Sku()) continue;
            own->SetCatalogItem(costInfo.CatalogItem());
            isUpdated = true;
        }
    }
    return isUpdated;
}

int32_t StoreOfferInfo::SectionPurchaseLimit() const {
    return _offersGlobalConfig ? _offersGlobalConfig->PurchaseLimit() : OfferAttributeInfo::kNoLimit;
}

int32_t StoreOfferInfo::PurchaseIndex() const {
    const int32_t count = std::max(_attributeInfo.PurchaseCount, 0);
    return _attributeInfo.PurchaseLimit < 1 ? count : std::min(count, _attributeInfo.PurchaseLimit - 1);
}

const std::vector<CostInfoPtr>* StoreOfferInfo::Prices() const {
    const int32_t index = PurchaseIndex();
    auto found = index < INT32_MAX ? _pricePoints.find(index + 1) : _pricePoints.end();
    if (found == _pricePoints.end()) found = _pricePoints.find(index);
    return found == _pricePoints.end() ? nullptr : &found->second;
}

bool StoreOfferInfo::EvaluateOfferStatus() {
    const OfferStatus before = std::exchange(_status, DecideStatus());
    _offerCostType = CostType::Free;
    if (const auto* costs = Prices()) {
        for (const CostInfoPtr& cost : *costs) {
            UpdateOfferPurchaseAttributes(*cost);
            cost->UpdateStatus(_status);
        }
    }
    if (_status == OfferStatus::PurchaseLimitReached) _attributeInfo.HideItemName = false;
    return _status != before;
}

OfferStatus StoreOfferInfo::DecideStatus() {
    // Update the prices first, even if the offer is sold out, because the status of its slot depends on them.
    const bool canAfford = UpdateCanAfford();
    if (IsPurchaseLimitReached()) return OfferStatus::PurchaseLimitReached;
    // Use <=, because a timer calls this exactly when the offer expires, and not again after that.
    if (_attributeInfo.IsExpirable() && _expiryTime <= _serverClock->Now()) return OfferStatus::Expired;
    if (!canAfford) return OfferStatus::NotEnoughBalance;
    return StoreDataManagerUtils::IsOfferActive(_offerAlias, _offersGlobalConfig) ? OfferStatus::Available
                                                                                  : OfferStatus::Inactive;
}

bool StoreOfferInfo::IsPurchaseLimitReached() const {
    const auto isReached = [](int32_t count, int32_t limit) {
        return limit != OfferAttributeInfo::kNoLimit && count >= limit;
    };
    return isReached(_attributeInfo.PurchaseCount, _attributeInfo.PurchaseLimit) ||
           isReached(SectionPurchaseCount(), SectionPurchaseLimit());
}

bool StoreOfferInfo::UpdateCanAfford() {
    const auto* costs = Prices();
    if (!costs) return false;
    for (const CostInfoPtr& cost : *costs)
        cost->UpdateCanAffordPurchase(_currencyDataManager->GetCurrencyBalance(cost->CurrencyAlias()));
    return std::ranges::all_of(*costs, &CostInfo::CanAfford);
}

void StoreOfferInfo::UpdateOfferPurchaseAttributes(const CostInfo& cost) {
    const bool isSettled =
        _offerCostType == CostType::Mtx || (IsAdCostType() && cost.Type() != CostType::Mtx);
    if (!isSettled) _offerCostType = cost.Type();
    if (_offerCostType == CostType::Currency && _offerCostCurrencyAlias != CurrencyKeys::CoinsAlias)
        _offerCostCurrencyAlias = cost.CurrencyAlias();
}

float StoreOfferInfo::GetOfferCostForSorting() const {
    float sum = 0;
    if (const auto* costs = Prices())
        for (const CostInfoPtr& cost : *costs)
            if (cost->Type() == _offerCostType) sum += cost->Value();
    return sum;
}

std::string StoreOfferInfo::GetOfferInfoForHashing() const {
    std::string text = _offerAlias + "_" + std::to_string(_attributeInfo.ExpiresAt);
    if (const auto* costs = Prices())
        for (const CostInfoPtr& cost : *costs)
            text += "_" + PriceText(cost->Value());
    return text;
}

}  // namespace Tallow
