#pragma once

#include "client/foundation/propagation/BaseDataPropagator.h"
#include "client/meta/economy/currency/CurrencyInfo.h"

class CurrencyBalance;

namespace Tallow {

class CurrencyDataSource;

// Provides the player's currencies to screens. Whenever a balance has changed, it announces all currencies.
class CurrencyDataManager final : public BaseGameDataManager<CurrencyInfo> {
    INJECTABLE();

  public:
    // This list is updated only once in each frame, near its end. For the current balance of a currency, call
    // GetCurrencyBalance.
    const std::vector<CurrencyInfo>& Currencies() const { return _currencyInfos; }
    const CurrencyInfo* TryGetCurrencyInfoById(std::string_view currencyDefinitionId) const;

    // Returns the current balance. Unlike Currencies(), it is always up to date.
    int64_t GetCurrencyBalance(std::string_view currencyAlias) const;
    bool CanAfford(std::string_view currencyAlias, int64_t amount) const {
        return GetCurrencyBalance(currencyAlias) >= amount;
    }

    std::string GetCurrencyIcon(std::string_view currencyAlias) const;
    std::string GetScaledCurrencyIcon(std::string_view currencyAlias, int64_t value) const;

  private:
    void OnInitialize() override;
    void OnBalancesUpdated(const std::vector<CurrencyBalance>&);

    CurrencyDataSource* _currencyDataSource = nullptr;
    std::vector<CurrencyInfo> _currencyInfos;
};

}  // namespace Tallow
