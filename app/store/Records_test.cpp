// Tests the store's rules with offers and sections that the tests create themselves.

#include <google/protobuf/text_format.h>

#include "app/store/Store_testing.h"
#include "client/meta/economy/items/InventoryDataSource.h"
#include "client/meta/store/catalog/KestrelCatalogProvider.h"
#include "client/meta/store/catalog/MtxDataManager.h"
#include "client/meta/store/data/StoreDataManager.h"
#include "client/meta/store/data/StoreDataManagerUtils.h"
#include "client/meta/store/data/StoreDataSource.h"
#include "client/meta/store/data/StoreOfferTypeUtils.h"
#include "client/meta/store/pinatas/PinataStaticDataProvider.h"
#include "client/meta/store/screen/StoreSectionModel.h"
#include "client/persistence/files/Persister.h"
#include "client/ui/database/UIDatabaseProvider.h"
#include "client/ui/models/ListModelCollection.h"
#include "engine/fields/Assets.h"
#include "shared/dto/DailyDeals.proto.h"
#include "shared/meta/PlantDetailDefinition.proto.h"
#include "shared/meta/StoreConfiguration.proto.h"

namespace Tallow {
namespace {

using testing::ElementsAre;

template <class Message>
Message FromText(const std::string& text) {
    Message message;
    EXPECT_TRUE(google::protobuf::TextFormat::ParseFromString(text, &message)) << text;
    return message;
}

std::string PricePoint(const std::string& key, const std::vector<std::pair<std::string, int>>& costs) {
    std::string text = "PriceMap { key: '" + key + "' value {";
    for (const auto& [currency, amount] : costs)
        text += " Prices { Type: CurrencyAlias Value: '" + currency +
                "' Quantity: " + std::to_string(amount) + " }";
    return text + " } } ";
}

std::string Attribute(const std::string& key, const std::string& value) {
    return "Attributes { Key: '" + key + "' Value: '" + value + "' } ";
}

struct StoreRecords : StoreTest {
    StoreOfferInfoPtr Make(const std::string& alias, const std::string& text, int purchases = 0,
                           int64_t expiresAt = 0, const OffersGlobalConfig* config = nullptr) {
        InventoryItemList items;
        items.Add(FromText<InventoryItem>(
            "ItemId: 'of-" + alias +
            "' ItemAlias: 'Test' ItemType: 'TRACKED_INVENTORY_ITEM' ItemCount: 1 Dynamic { Key: 'offerAlias' "
            "Value: '" +
            alias + "' } Dynamic { Key: 'purchaseCount' Value: '" + std::to_string(purchases) +
            "' } Dynamic { Key: 'expiresAt' Value: '" + std::to_string(expiresAt) + "' }"));
        player.Get<InventoryDataSource>().Update(items);
        return StoreOfferInfo::Create(FromText<StoreOffer>("OfferAlias: '" + alias + "' OfferType: 'Test' " +
                                                           text + Attribute("title", "T")),
                                      config);
    }

    StoreSectionInfoPtr MakeSection() {
        StoreSectionInfoPtr section = StoreSectionInfo::Create("Test");
        section->AddOffer(Make("ad", PricePoint("price1", {{"AdCost", 1}})));
        section->AddOffer(Make("dear", PricePoint("price1", {{"Gems", 900}})));
        section->AddOffer(Make("cheap", PricePoint("price1", {{"Gems", 1}})));
        section->AddOffer(Make("acorns", PricePoint("price1", {{"Coins", 5000}})));
        section->AddOffer(Make("secret", PricePoint("price1", {}) + Attribute("showInStore", "false")));
        section->AddOffer(Make("priceless", ""));
        section->AddOffer(Make("free", PricePoint("price1", {})));
        return section;
    }
};

// The second purchase costs more than a new player has.
const std::string kRisingPrice = PricePoint("price1", {{"Gems", 30}}) + PricePoint("price2", {{"Gems", 160}});

TEST_F(StoreRecords, HavePricesAndStatuses) {
    player.ReachHub();
    using enum OfferStatus;
    const auto limit = [](const char* value) { return Attribute("purchaseLimit", value); };
    struct Case {
        std::string offer;
        int purchases;
        int64_t expiresAt;
        OfferStatus status;
        CostType cost;
        std::string fingerprint;
    };
    for (const Case& each : std::vector<Case>{
             {kRisingPrice + limit("2"), -1, 0, Available, CostType::Currency, "a_0_30"},
             {kRisingPrice + limit("2"), 1, 0, NotEnoughBalance, CostType::Currency, "a_0_160"},
             {kRisingPrice + limit("2"), 2, 5, PurchaseLimitReached, CostType::Currency, "a_5_160"},
             {kRisingPrice + limit("-1"), 2, 5, Expired, CostType::Currency, "a_5_160"},
             {kRisingPrice + limit("5"), 3, 0, NotEnoughBalance, CostType::Free, "a_0"},
             {kRisingPrice + limit("0"), 0, 0, PurchaseLimitReached, CostType::Currency, "a_0_30"},
             {PricePoint("price", {}), 0, 0, Available, CostType::Free, "a_0_0"},
             {PricePoint("cost1", {}), 0, 0, NotEnoughBalance, CostType::Free, "a_0"},
             {PricePoint("price1", {{"AdCost", 1}, {"Gems", 5}}), 0, 0, Available, CostType::AdWatch,
              "a_0_1_5"},
             {PricePoint("price1", {{"MTX", 1}, {"AdCost", 1}}) + Attribute("android_catalog_id", "x"), 0, 0,
              Available, CostType::Mtx, "a_0_1_1"},
         }) {
        const StoreOfferInfoPtr offer = Make("a", each.offer, each.purchases, each.expiresAt);
        EXPECT_EQ(std::tuple(offer->Status(), offer->OfferCostType(), offer->GetOfferInfoForHashing()),
                  std::tuple(each.status, each.cost, each.fingerprint))
            << each.offer;
    }
    EXPECT_EQ(Make("a", PricePoint("price1", {{"Coins", 100}, {"Gems", 50}}))->OfferCostCurrencyAlias(),
              "Coins");
}

TEST_F(StoreRecords, AskForConfirmationOnceTheirPriceChangesFromAnAdToGems) {
    player.ReachHub();
    const std::string text = PricePoint("price1", {{"AdCost", 1}}) + PricePoint("price2", {{"Gems", 5}});
    const StoreOfferInfoPtr offer = Make("a", text + Attribute("purchaseLimit", "2"));
    const auto asks = [&] {
        return StoreDataManagerUtils::IsConfirmationRequired(player.Get<StoreOfferTypeUtils>(), *offer,
                                                             TransactionMode::OfferTransaction);
    };
    EXPECT_FALSE(asks());
    Make("a", text, 1);
    offer->UpdateMetaUsingTrackedInventoryItem(
        *StoreDataManagerUtils::FindTrackedItem("a", player.Get<InventoryDataSource>()));
    EXPECT_TRUE(asks());
}

TEST_F(StoreRecords, FollowTheRulesOfTheirSection) {
    player.ReachHub();
    using enum OfferStatus;
    const auto config = FromText<OffersGlobalConfig>("PurchaseLimit: 3 InactiveOfferAliases: 'a'");
    const std::string offer = kRisingPrice + Attribute("purchaseLimit", "2");
    EXPECT_EQ(Make("a", offer, 1, 0, &config)->Status(), NotEnoughBalance);
    EXPECT_EQ(Make("a", offer, 0, 0, &config)->Status(), Inactive);
    Make("b", kRisingPrice, 3);
    EXPECT_EQ(Make("a", kRisingPrice, 0, 0, &config)->Status(), PurchaseLimitReached)
        << "by the section's count";
    EXPECT_EQ(StoreDataManagerUtils::GenerateTelemetryMessageId("b", player.Get<InventoryDataSource>()),
              "of-b_3");
    EXPECT_EQ(player.Get<StoreDataManager>().GetDailyDealRefreshInterval(), 24);
}

TEST_F(StoreRecords, ShowOnlyTheRarityOfAHiddenPlantUntilItWasBought) {
    player.ReachHub();
    const std::string secret = kRisingPrice + Attribute("itemType", "seed") + Attribute("plantId", "2") +
                               Attribute("hideItemName", "True");
    EXPECT_TRUE(Make("a", secret)->IsRarityStackOffer());
    EXPECT_EQ(Make("a", secret)->AttributeInfo().PlantRarity, Rarity::Common);
    EXPECT_FALSE(Make("a", secret, 1)->IsRarityStackOffer());
}

TEST_F(StoreRecords, AreSortedByTheirCosts) {
    player.ReachHub();
    const StoreSectionInfoPtr section = MakeSection();
    EXPECT_EQ(section->GetNumberOfAvailableOffers(), 0) << "it is hidden";
    EXPECT_TRUE(section->SetSectionEnabled(true));
    EXPECT_EQ(section->GetNumberOfAvailableOffers(), 6);
    EXPECT_TRUE(section->UpdateCacheStatus());
    const auto model = NewModel<StoreSectionModel>("Test", section);
    std::vector<std::string> order;
    for (const ModelBase* slot : model->Slots().GetIndexedModels())
        order.push_back(slot->Name());
    EXPECT_THAT(order, ElementsAre("free", "acorns", "cheap", "dear", "ad"));
    model->Dispose();
}

TEST_F(StoreRecords, UseTheDefaultSortTablesThatTheirSectionDoesNotReplace) {
    player.ReachHub();
    const StoreSectionInfoPtr section = MakeSection();
    auto metaData = std::make_shared<UIMetaData>(*Engine::Assets::Load<UIMetaData>("data.UIMetadata"));
    metaData->Store.SectionSlotSortData = {
        {"Test", {}, {}, {{CostType::AdWatch, 0}}, {}, CostSortOrder::Descending}};
    player.Get<UIDatabaseProvider>().SetDataOnAssetLoaded(metaData);
    player.Get<StoreOffersSortOrderProvider>().Initialize({});
    const StoreOfferSortOrder own = StoreSectionInfo::Create("Test")->SortOrder();
    for (const auto& [first, second] :
         {std::pair{"ad", "free"}, {"dear", "cheap"}, {"acorns", "dear"}, {"cheap", "none"}}) {
        EXPECT_TRUE(own.IsBefore(section->GetOffer(first).get(), section->GetOffer(second).get())) << first;
        EXPECT_FALSE(own.IsBefore(section->GetOffer(second).get(), section->GetOffer(first).get())) << first;
    }
}

TEST_F(StoreRecords, OfThePlatformsCatalogueAreFreshForFiveMinutes) {
    player.ReachHub();
    int answers = 0;
    const auto ask = [&] {
        player.Get<KestrelCatalogProvider>().GetKestrelCatalog(
            [&](CatalogRefreshStatus, const auto& items) { answers += !items.empty(); });
    };
    ask();
    EXPECT_EQ(answers, 1);
    player.Skip(301);
    ask();
    ask();
    EXPECT_EQ(answers, 1);
    player.WaitUntil("the new catalogue", [&] { return answers == 3; });
}

TEST_F(StoreRecords, OfTheOlderStoreKeepTheirFile) {
    player.ReachHub();
    auto& persister = player.Get<GenericProtobufPersister<DailyDealsResponse>>();
    persister.Write(FromText<DailyDealsResponse>("Offers { OfferAlias: 'a' }"));
    EXPECT_THAT(persister.FullPath(), testing::EndsWith("/store.local"));
    EXPECT_EQ(persister.LoadOrCreate().Offers().size(), 1);
}

TEST(StoreDataSource, UpdatesInPlaceAndReplacesWholeSections) {
    const auto offers = [](std::vector<std::pair<std::string, std::string>> rows) {
        StoreOfferList list;
        for (const auto& [alias, type] : rows)
            list.Add(FromText<StoreOffer>("OfferAlias: '" + alias + "' OfferType: '" + type + "'"));
        return list;
    };
    StoreDataSource source;
    const auto held = [&] {
        std::string text;
        for (const StoreOffer& offer : source.StoreOffers())
            text += offer.OfferAlias() + offer.OfferType() + " ";
        return text;
    };
    source.Override(offers({{"a", "A"}, {" ", "A"}, {"b", "B"}, {"c", "C"}, {"d", "A"}}));
    source.Update(offers({{"b", "A"}, {"e", "B"}}));
    EXPECT_EQ(held(), "aA bA cC dA eB ");
    EXPECT_THAT(source.GetOfferAliasesOfType("A"), ElementsAre("a", "b", "d"));
    source.ReplaceSections(offers({{"f", "A"}, {"", "C"}}));
    source.ReplaceSections({});
    EXPECT_EQ(held(), "eB fA ");
    source.Override({});
    EXPECT_EQ(held(), "");
}

TEST(StoreRules, TheRefreshIntervalEndsAtTheNextListedHour) {
    const std::tuple<std::vector<int32_t>, int, int> cases[] = {
        {{6, 12, 18, 24}, 13, 6}, {{8, 20}, 9, 12}, {{8, 20}, 21, 8}, {{0, 8, 16}, 17, 0}, {{10}, 9, 10}};
    for (const auto& [hours, hour, interval] : cases)
        EXPECT_EQ(StoreDataManagerUtils::GetRefreshIntervalBasedOnHours(
                      hours, DateTime::Of({.Year = 2026, .Hour = hour})),
                  interval)
            << hour;
}

TEST(PinataStaticDataProvider, ChoosesIconsByVisualAlias) {
    const PinataStaticDataProvider pinatas(PinataStaticDataProvider::VisualAliases{{"daily", "Small"}});
    EXPECT_EQ(pinatas.GetPinataIcon("daily"), "atlas.ui_Pinatas.icon_Pinata_Small");
    EXPECT_EQ(pinatas.GetPinataIcon("other"), "");
}

}  // namespace
}  // namespace Tallow
