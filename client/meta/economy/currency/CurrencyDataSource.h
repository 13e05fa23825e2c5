#pragma once

#include "client/foundation/propagation/BaseDataPropagator.h"
#include "shared/meta/InventoryResource.proto.h"

namespace Tallow {

using CurrencyBalanceList = google::protobuf::RepeatedPtrField<CurrencyBalance>;

// Keeps the player's balances as the server reported them last. The balances are in the order in which the
// currencies were first reported.
class CurrencyDataSource final : public BaseGameDataSource<CurrencyBalance>,
                                 public IDataSource<CurrencyBalanceList, CurrencyBalance> {
  public:
    const std::vector<CurrencyBalance>& CurrencyBalances() const { return _currencies; }
    int64_t GetCurrencyBalance(std::string_view currencyAlias) const;  // 0 if the server has reported none

    void Override(const CurrencyBalanceList& balances) override;
    void Update(const CurrencyBalanceList& balances) override;
    // Adds `deltas` to the balances. A balance never goes below 0.
    void ApplyDelta(const CurrencyBalanceList& deltas) override;

  private:
    CurrencyBalance* Find(std::string_view currencyAlias);

    std::vector<CurrencyBalance> _currencies;
};

}  // namespace Tallow
