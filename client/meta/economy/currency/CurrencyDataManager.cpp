#include "client/meta/economy/currency/CurrencyDataManager.h"

#include "client/meta/economy/currency/CurrencyDataSource.h"
#include "client/meta/economy/currency/CurrencyUtils.h"

namespace Tallow {

INJECT_FIELDS(CurrencyDataManager, DataPropagator, _currencyDataSource)

const CurrencyInfo* CurrencyDataManager::TryGetCurrencyInfoById(std::string_view currencyDefinitionId) const {
    const auto found = std::ranges::find(_currencyInfos, currencyDefinitionId, &CurrencyInfo::Id);
    return found == _currencyInfos.end() ? nullptr : &*found;
}

int64_t CurrencyDataManager::GetCurrencyBalance(std::string_view currencyAlias) const {
    return _currencyDataSource->GetCurrencyBalance(currencyAlias);
}

std::string CurrencyDataManager::GetCurrencyIcon(std::string_view currencyAlias) const {
    return CurrencyDatabaseUtils::GetCurrencyIcon(currencyAlias);
}

std::string CurrencyDataManager::GetScaledCurrencyIcon(std::string_view currencyAlias, int64_t value) const {
    return CurrencyDatabaseUtils::GetScaledCurrencyIcon(currencyAlias, value);
}

void CurrencyDataManager::OnInitialize() {
    Subscribe<&CurrencyDataManager::OnBalancesUpdated>(_currencyDataSource->DataUpdated(), this);
}

void CurrencyDataManager::OnBalancesUpdated(const std::vector<CurrencyBalance>&) {
    _currencyInfos.clear();
    for (const CurrencyBalance& balance : _currencyDataSource->CurrencyBalances())
        _currencyInfos.emplace_back(balance.CurrencyAlias(), balance.Balance());
    AddUpdatedItemRange(_currencyInfos);
}

}  // namespace Tallow
