#pragma once

#include "client/meta/economy/currency/CurrencyInfo.h"
#include "client/ui/binders/ImageModels.h"

namespace Tallow {

class CurrencyDataManager;
class ListModelCollection;

// The model of a currency: "Alias", "Balance", "Icon", "Cap" and "Name". Each is created when it is first
// asked for.
class CurrencyModel : public ModelBase {
  public:
    CurrencyModel(std::string_view modelName, Tallow::CurrencyInfo info);
    CurrencyModel(std::string_view modelName, std::string alias, int64_t balance)
        : CurrencyModel(modelName, {std::move(alias), balance}) {}

    const Tallow::CurrencyInfo& CurrencyInfo() const { return _info; }
    void SetValue(Tallow::CurrencyInfo info);
    void SetValue(std::string alias, int64_t balance) { SetValue({std::move(alias), balance}); }

  private:
    Tallow::CurrencyInfo _info;
    ModelRef<StringModel> _currencyAlias, _name;
    ModelRef<SimpleImageModel> _icon;
    ModelRef<LongModel> _balance, _cap;
};

// The model of a price in one currency. Adds "BalanceNeeded", which is the price, and "SufficientFunds".
class CurrencyCostModel final : public CurrencyModel {
  public:
    CurrencyCostModel(std::string_view modelName, Tallow::CurrencyInfo info, int64_t balanceNeeded);
    CurrencyCostModel(std::string_view modelName, std::string alias, int64_t balance, int64_t balanceNeeded)
        : CurrencyCostModel(modelName, {std::move(alias), balance}, balanceNeeded) {}

    int64_t BalanceNeeded() const { return _balanceNeededInternal; }
    bool SufficientFunds() const { return CurrencyInfo().Balance >= _balanceNeededInternal; }
    void SetValue(Tallow::CurrencyInfo info, int64_t balanceNeeded);
    void SetValue(std::string alias, int64_t balance, int64_t balanceNeeded) {
        SetValue({std::move(alias), balance}, balanceNeeded);
    }

  private:
    int64_t _balanceNeededInternal;
    ModelRef<LongModel> _balanceNeeded;
    ModelRef<BoolModel> _sufficientFunds;
};

struct CurrencyRangeInfo {
    std::string Icon;
    int64_t MinAmount = 0, MaxAmount = 0;
};

// The model of an amount of a currency that lies between two limits: "Icon", "MinAmount", "MaxAmount", and
// "IsRange", which is false if both limits are the same.
class CurrencyRangeModel final : public ModelBase {
  public:
    CurrencyRangeModel(std::string_view name, const CurrencyRangeInfo& range);
};

namespace CurrencyBalanceUtils {
// Adds a CurrencyCostModel for each cost, with the player's balance.
void ConvertCurrencyBalancesToListCollectionModel(const std::vector<CurrencyInfo>& levelUpCosts,
                                                  ListModelCollection& collectionModel,
                                                  const CurrencyDataManager& currencyDataManager);
}  // namespace CurrencyBalanceUtils

}  // namespace Tallow
