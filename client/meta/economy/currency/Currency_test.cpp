#include <gmock/gmock.h>

#include "client/meta/economy/currency/CurrencyDataManager.h"
#include "client/meta/economy/currency/CurrencyDataSource.h"
#include "client/meta/economy/currency/CurrencyUtils.h"
#include "client/meta/economy/items/Items_testing.h"
#include "shared/dto/Inventory.proto.h"

namespace Tallow {
namespace {

struct Currencies : PropagationTest {
    static CurrencyBalanceList List(std::initializer_list<std::pair<std::string, int64_t>> rows) {
        CurrencyBalanceList list;
        for (const auto& [alias, balance] : rows)
            *list.Add() = CurrencyBalanceUtils::BuildCurrency(alias, balance);
        return list;
    }
    static std::string Text(const std::vector<CurrencyInfo>& infos) {
        std::string text;
        for (const CurrencyInfo& info : infos)
            text += info.Alias + std::to_string(info.Balance) + ' ';
        return text;
    }
};

TEST_F(Currencies, AreAllAnnouncedWhenOneBalanceChanges) {
    Begin<CurrencyDataSource, CurrencyDataManager>();
    auto& source = Get<CurrencyDataSource>();
    auto& manager = Get<CurrencyDataManager>();
    Announcements<CurrencyInfo> heard(manager);
    source.Update(List({{"Gems", 1}, {"Coins", 3}, {"Gems", 10}}));
    EXPECT_TRUE(manager.CanAfford("Gems", 10));
    EXPECT_FALSE(manager.CanAfford("Gems", 11));
    Propagate();
    source.ApplyDelta(List({{"Coins", -5}, {"Spin", -1}, {"Clue", 5}}));
    Propagate();
    EXPECT_THAT(std::exchange(errors, {}),
                testing::ElementsAre("Tried to subtract currency from a currency that doesn't exist (Spin)"));
    EXPECT_EQ(Text(heard.lists.at(1)), "Gems10 Coins0 Clue5 ");
    EXPECT_EQ(manager.TryGetCurrencyInfoById("currency-gems")->Icon, "atlas.currencies.icon_gems");

    source.Override({});
    Propagate();
    EXPECT_EQ(Text(heard.lists.at(2)), "");
    EXPECT_EQ(manager.GetCurrencyBalance("Gems"), 0);
}

TEST_F(Currencies, HaveTheIconOfTheFirstRangeThatIncludesTheAmount) {
    const auto list =
        FromText<CurrencyDefinitionList>(R"(Currencies { Alias: "Gems" IconName: "one" ScaledIcon {
        IconList { IconName: "few" MinLimit: 2 MaxLimit: 9 } IconList { IconName: "many" MinLimit: 5 MaxLimit: 20 } } })");
    for (const auto& [amount, icon] :
         {std::pair{1, "one"}, {2, "few"}, {9, "few"}, {20, "many"}, {21, "one"}})
        EXPECT_EQ(CurrencyDatabaseUtils::GetScaledCurrencyIcon("Gems", amount, list.Currencies()), icon)
            << amount;
    EXPECT_EQ(CurrencyDatabaseUtils::GetScaledCurrencyIcon("gems", 2, list.Currencies()),
              "atlas.currencies.icon_unknown");
    EXPECT_EQ(CurrencyDatabaseUtils::GetCurrencyDooberType("Clue"), DooberType::Clues);
    EXPECT_EQ(CurrencyDatabaseUtils::GetCurrencyDooberType("gems"), DooberType::Unknown);
}

TEST_F(Currencies, OfAPriceAreShownInAFixedOrder) {
    std::vector<CurrencyInfo> shown = {{"Old", 1}};
    CurrencyBalanceUtils::SetCurrenciesFromPrice(FromText<PriceList>(R"(
        Price { Type: CurrencyAlias Value: "Laurels" Quantity: 1 } Price { Type: ItemAlias Value: "x_seed" Quantity: 2 }
        Price { Type: CurrencyAlias Value: "Gems" Quantity: 3 } Price { Type: CurrencyAlias Value: "MTX" Quantity: 4 })")
                                                     .Price(),
                                                 shown);
    EXPECT_EQ(Text(shown), "MTX4 Gems3 Laurels1 ");
}

}  // namespace
}  // namespace Tallow
