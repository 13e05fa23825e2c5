#include "client/meta/economy/costs/CurrencyModels.h"

#include "client/meta/economy/currency/CurrencyDataManager.h"
#include "client/ui/models/ListModelCollection.h"

namespace Tallow {

CurrencyModel::CurrencyModel(std::string_view modelName, Tallow::CurrencyInfo info)
    : ModelBase(modelName), _info(std::move(info)) {
    AddLazyInstantiator(
        "Alias", [this](auto key) { _currencyAlias = AddModel(StringModel::Create(key, _info.Alias)); });
    AddLazyInstantiator("Balance",
                        [this](auto key) { _balance = AddModel(LongModel::Create(key, _info.Balance)); });
    AddLazyInstantiator("Icon",
                        [this](auto key) { _icon = AddModel(SimpleImageModel::Create(key, _info.Icon)); });
    AddLazyInstantiator("Cap", [this](auto key) { _cap = AddModel(LongModel::Create(key, _info.Cap)); });
    AddLazyInstantiator("Name",
                        [this](auto key) { _name = AddModel(StringModel::Create(key, _info.Alias, true)); });
}

void CurrencyModel::SetValue(Tallow::CurrencyInfo info) {
    _info = std::move(info);
    if (_currencyAlias) _currencyAlias->SetValue(_info.Alias);
    if (_name) _name->SetValue(_info.Alias);
    if (_balance) _balance->SetValue(_info.Balance);
    if (_icon) _icon->SetValue(_info.Icon);
    if (_cap) _cap->SetValue(_info.Cap);
    OnPropertyChanged();
}

CurrencyCostModel::CurrencyCostModel(std::string_view modelName, Tallow::CurrencyInfo info,
                                     int64_t balanceNeeded)
    : CurrencyModel(modelName, std::move(info)), _balanceNeededInternal(balanceNeeded) {
    AddLazyInstantiator("BalanceNeeded", [this](auto key) {
        _balanceNeeded = AddModel(LongModel::Create(key, BalanceNeeded()));
    });
    AddLazyInstantiator("SufficientFunds", [this](auto key) {
        _sufficientFunds = AddModel(BoolModel::Create(key, SufficientFunds()));
    });
}

void CurrencyCostModel::SetValue(Tallow::CurrencyInfo info, int64_t balanceNeeded) {
    CurrencyModel::SetValue(std::move(info));
    _balanceNeededInternal = balanceNeeded;
    if (_balanceNeeded) _balanceNeeded->SetValue(balanceNeeded);
    if (_sufficientFunds) _sufficientFunds->SetValue(SufficientFunds());
}

CurrencyRangeModel::CurrencyRangeModel(std::string_view name, const CurrencyRangeInfo& range)
    : ModelBase(name) {
    AddModel(SimpleImageModel::Create("Icon", range.Icon));
    AddModel(LongModel::Create("MinAmount", range.MinAmount));
    AddModel(LongModel::Create("MaxAmount", range.MaxAmount));
    AddModel(BoolModel::Create("IsRange", range.MaxAmount != range.MinAmount));
}

void CurrencyBalanceUtils::ConvertCurrencyBalancesToListCollectionModel(
    const std::vector<CurrencyInfo>& levelUpCosts, ListModelCollection& collectionModel,
    const CurrencyDataManager& currencyDataManager) {
    for (const CurrencyInfo& cost : levelUpCosts)
        collectionModel.Add(NewModel<CurrencyCostModel>(
            cost.Alias, cost.Alias, currencyDataManager.GetCurrencyBalance(cost.Alias), cost.Balance));
}

}  // namespace Tallow
