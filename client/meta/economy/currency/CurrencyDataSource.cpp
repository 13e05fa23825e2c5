#include "client/meta/economy/currency/CurrencyDataSource.h"

#include "client/foundation/log/TallowLog.h"

namespace Tallow {

int64_t CurrencyDataSource::GetCurrencyBalance(std::string_view currencyAlias) const {
    for (const CurrencyBalance& currency : _currencies)
        if (currency.CurrencyAlias() == currencyAlias) return currency.Balance();
    return 0;
}

void CurrencyDataSource::Override(const CurrencyBalanceList& balances) {
    _currencies.assign(balances.begin(), balances.end());
    AddUpdatedItemRange(balances);
}

void CurrencyDataSource::Update(const CurrencyBalanceList& balances) {
    for (const CurrencyBalance& balance : balances) {
        if (CurrencyBalance* stored = Find(balance.CurrencyAlias()))
            *stored = balance;
        else
            _currencies.push_back(balance);
        AddUpdatedItem(balance);
    }
}

void CurrencyDataSource::ApplyDelta(const CurrencyBalanceList& deltas) {
    for (const CurrencyBalance& delta : deltas) {
        if (CurrencyBalance* stored = Find(delta.CurrencyAlias())) {
            const __int128_t sum = __int128_t{stored->Balance()} + delta.Balance();
            stored->SetBalance(static_cast<int64_t>(std::clamp<__int128_t>(sum, 0, INT64_MAX)));
            AddUpdatedItem(*stored);
        } else if (delta.Balance() < 0) {
            TallowLog::Error(LogCategory::Gameplay,
                             "Tried to subtract currency from a currency that doesn't exist (" +
                                 delta.CurrencyAlias() + ")");
        } else {
            AddUpdatedItem(_currencies.emplace_back(delta));
        }
    }
}

CurrencyBalance* CurrencyDataSource::Find(std::string_view currencyAlias) {
    for (CurrencyBalance& currency : _currencies)
        if (currency.CurrencyAlias() == currencyAlias) return &currency;
    return nullptr;
}

}  // namespace Tallow
