#include "client/content/localization/Localization_testing.h"
#include "client/meta/economy/costs/CostModel.h"
#include "client/meta/economy/costs/CurrencyModels.h"
#include "client/meta/economy/currency/CurrencyDataManager.h"
#include "client/meta/economy/currency/CurrencyKeys.h"
#include "client/meta/economy/currency/CurrencyUtils.h"
#include "client/ui/database/UIDatabaseProvider.h"
#include "engine/render/Sprite.h"

namespace Tallow {
namespace {

using enum OfferStatus;

template <class Model>
Model& Child(ModelBase& parent, std::string_view name) {
    for (const auto& child : parent.GetAllModels(true))
        if (child->Name() == name) return dynamic_cast<Model&>(*child);
    throw std::out_of_range(std::string(name));
}

struct Costs : LocalizationTest {
    Costs() {
        Start();
        database.SetDataOnAssetLoaded(Engine::Assets::Load<UIMetaData>("data.UIMetadata"));
    }
    CostInfoPtr Price(float value, const std::string& alias) {
        return std::make_shared<CurrencyCostInfo>(value, alias, &database, currencies, Texts());
    }

    UIDatabaseProvider database;
    CurrencyDataManager currencies;
};

TEST_F(Costs, TheLabelFollowsTheStatus) {
    FreeCostInfo free(&database, Texts());
    const CostInfoPtr gems = Price(12.5, "Gems"), other = Price(3, "MTX");
    for (const auto& [status, labels] : {std::pair{Available, "[Free]Gems [12.5]"},
                                         {PurchaseLimitReached, "[Purchased]Gems [Purchased]"},
                                         {Unknown, "[]Gems []"},
                                         {Inactive, "[Free]Gems [12.5]"}}) {
        for (CostInfo* cost : std::initializer_list<CostInfo*>{&free, gems.get(), other.get()})
            cost->UpdateStatus(status);
        EXPECT_EQ(free.ToString() + gems->ToString(), labels);
        EXPECT_EQ(other->DisplayString(), "3");
    }
    EXPECT_EQ(AdCostInfo(1, "AdCost", nullptr, currencies, Texts()).ToString(), "AdCost [Video]");
}

TEST_F(Costs, OnlyAPriceAboveTheBalanceGetsTheColorForNotEnoughBalance) {
    for (const auto& [value, balance, canAfford] :
         {std::tuple{100.f, 100, true}, {-100.f, 99, false}, {12.5f, 12, true}, {13.5f, 13, false}}) {
        const CostInfoPtr cost = Price(value, "Gems");
        cost->UpdateCanAffordPurchase(balance);
        cost->UpdateStatus(NotEnoughBalance);
        EXPECT_EQ(cost->CanAfford(), canAfford) << value;
        EXPECT_EQ(cost->CostTextColor(),
                  database.GetColorForOfferStatus(canAfford ? Available : NotEnoughBalance));
    }
}

TEST_F(Costs, AreReadAgainWhenAModelIsSetToNull) {
    const CostInfoPtr cost = Price(20, "Gems");
    const auto model = NewModel<CostModel>("Price", cost);
    EXPECT_EQ(Child<StringModel>(*model, "Icon").Value(), "atlas.currencies.icon_gems");
    cost->SetValue(4.99f);
    model->SetValue(nullptr);
    EXPECT_EQ(Child<StringModel>(*model, "DisplayString").Value(), "4.99");
    EXPECT_EQ(Child<LongModel>(*model, "Value").AsLong(), 4);
    EXPECT_EQ(Child<ColorModel>(*NewModel<CostModel>("None", nullptr), "CostTextColor").ColorValue().a, 0);
}

TEST_F(Costs, AModelTellsWhetherTheBalanceIsSufficient) {
    const auto model = NewModel<CurrencyCostModel>("Gems", "Gems", 100, 100);
    EXPECT_TRUE(Child<BoolModel>(*model, "SufficientFunds").AsBool());
    model->SetValue("Coins", 100, 101);
    EXPECT_FALSE(Child<BoolModel>(*model, "SufficientFunds").AsBool());
    EXPECT_EQ(Texts().Translate(Child<StringModel>(*model, "Name").Value()), "Acorns");
    EXPECT_FALSE(Child<BoolModel>(*NewModel<CurrencyRangeModel>("", CurrencyRangeInfo{"", 50, 50}), "IsRange")
                     .AsBool());
}

TEST_F(Costs, EveryCurrencyHasItsIconAndItsTexts) {
    using namespace CurrencyDatabaseUtils;
    for (const std::string_view alias : CurrencyKeys::OrderedKeys) {
        EXPECT_EQ(FindCurrencyDefinition(alias).Alias(), alias);
        EXPECT_TRUE(Engine::Assets::Load<Engine::Sprite>(GetCurrencyIcon(alias))) << alias;
        EXPECT_EQ(Texts().Translate(alias), Texts().Translate(GetCurrencyLocId(alias)));
        EXPECT_TRUE(Texts().Translate(GetCurrencyDescriptionLocId(alias)).ends_with('.')) << alias;
    }
}

TEST_F(Costs, AnOfferTypeIsFoundByItsThrottleAndAThrottleByItsOfferType) {
    const std::string& gems = database.OfferTypes().GemsOfferType;
    EXPECT_EQ(database.GetNvsKeyForOfferType(gems), "StoreGemsSectionEnabled");
    EXPECT_EQ(database.GetOfferTypeForNvsKey("StoreGemsSectionEnabled"), gems);
    EXPECT_EQ(database.GetNvsKeyForOfferAlias(gems), "");
    const Engine::Color missing = database.GetColorForOfferStatus(static_cast<OfferStatus>(99));
    for (const OfferStatus status : Larkhill::EnumUtil::GetValuesArray<OfferStatus>())
        EXPECT_NE(database.GetColorForOfferStatus(status), missing);
}

}  // namespace
}  // namespace Tallow
