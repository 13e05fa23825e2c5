#include "client/meta/economy/costs/CostInfo.h"

#include <cmath>

#include "client/content/localization/ILocalizationManager.h"
#include "client/meta/economy/currency/CurrencyDataManager.h"
#include "client/meta/economy/currency/CurrencyKeys.h"
#include "client/ui/core/UINumbers.h"
#include "client/ui/database/UIDatabaseProvider.h"

namespace Tallow {

CostInfo::CostInfo(CostType type, float costValue, std::string currencyAlias, std::string displayString,
                   const UIDatabaseProvider* uiDatabaseProvider, std::string icon)
    : _type(type),
      _value(std::abs(costValue)),
      _currencyAlias(std::move(currencyAlias)),
      _icon(std::move(icon)),
      _displayString(std::move(displayString)),
      _uiDatabaseProvider(uiDatabaseProvider) {}

int64_t CostInfo::WholeValue() const { return _value < 0x1p63f ? std::llrint(_value) : INT64_MAX; }

void CostInfo::UpdateCanAffordPurchase(int64_t currencyBalance) {
    const bool hasBalance = _type == CostType::Currency || _type == CostType::Energy;
    _canAfford = !hasBalance || currencyBalance >= WholeValue();
}

void CostInfo::UpdateStatus(Tallow::OfferStatus offerStatus) {
    if (offerStatus == _offerStatus) return;
    _offerStatus = offerStatus;
    OnStatusUpdate(offerStatus);
}

std::string CostInfo::ToString() const {
    return (_type == CostType::Free ? "" : _currencyAlias + ' ') + '[' + _displayString + ']';
}

void CostInfo::OnStatusUpdate(Tallow::OfferStatus offerStatus) {
    if (!_uiDatabaseProvider) return;
    // The status belongs to the whole offer, which may have several prices. Only the prices that the player
    // can't afford get the colour for NotEnoughBalance.
    if (offerStatus == Tallow::OfferStatus::NotEnoughBalance && _canAfford)
        offerStatus = Tallow::OfferStatus::Available;
    _costTextColor = _uiDatabaseProvider->GetColorForOfferStatus(offerStatus);
}

void CostInfo::LabelForStatus(std::string text, const ILocalizationManager& localization) {
    using enum Tallow::OfferStatus;
    if (_offerStatus < Unknown || _offerStatus > Inactive) throw std::out_of_range("offerStatus");
    if (_offerStatus == Unknown) text.clear();
    if (_offerStatus == PurchaseLimitReached) text = localization.Translate("GENERIC_PURCHASED");
    SetDisplayString(std::move(text));
}

FreeCostInfo::FreeCostInfo(const UIDatabaseProvider* uiDatabaseProvider,
                           const ILocalizationManager& localizationManager)
    : CostInfo(CostType::Free, 0, "", "Free", uiDatabaseProvider),
      _localizationManager(localizationManager) {}

void FreeCostInfo::OnStatusUpdate(Tallow::OfferStatus offerStatus) {
    CostInfo::OnStatusUpdate(offerStatus);
    LabelForStatus(_localizationManager.Translate("GENERIC_FREE"), _localizationManager);
}

AdCostInfo::AdCostInfo(float costValue, const std::string& currencyAlias,
                       const UIDatabaseProvider* uiDatabaseProvider,
                       const CurrencyDataManager& currencyDataManager,
                       const ILocalizationManager& localizationManager)
    : CostInfo(CostType::AdWatch, costValue, currencyAlias, localizationManager.Translate("GENERIC_AD"),
               uiDatabaseProvider, currencyDataManager.GetCurrencyIcon(currencyAlias)) {}

CurrencyCostInfo::CurrencyCostInfo(float costValue, const std::string& currencyAlias,
                                   const UIDatabaseProvider* uiDatabaseProvider,
                                   const CurrencyDataManager& currencyDataManager,
                                   const ILocalizationManager& localizationManager)
    : CostInfo(CostType::Currency, costValue, currencyAlias, UINumbers::ToText(costValue), uiDatabaseProvider,
               currencyDataManager.GetCurrencyIcon(currencyAlias)),
      _localizationManager(localizationManager) {}

void CurrencyCostInfo::SetValue(float value) {
    const bool showsValue = DisplayString() == UINumbers::ToText(Value());
    CostInfo::SetValue(value);
    if (showsValue) SetDisplayString(UINumbers::ToText(value));
}

void CurrencyCostInfo::OnStatusUpdate(Tallow::OfferStatus offerStatus) {
    CostInfo::OnStatusUpdate(offerStatus);
    if (CurrencyKeys::IndexOf(CurrencyAlias()) >= 0)
        LabelForStatus(UINumbers::ToText(Value()), _localizationManager);
}

EnergyCostInfo::EnergyCostInfo(float costValue, std::string energyAlias, std::string icon,
                               const UIDatabaseProvider* uiDatabaseProvider)
    : CostInfo(CostType::Energy, costValue, std::move(energyAlias), UINumbers::ToText(costValue),
               uiDatabaseProvider, std::move(icon)) {}

}  // namespace Tallow
