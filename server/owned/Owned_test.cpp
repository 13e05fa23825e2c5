#include "server/owned/Owned.h"

#include <google/protobuf/text_format.h>
#include <gtest/gtest.h>

#include "ApiError.proto.h"
#include "server/owned/EnergyPools.h"
#include "server/PlayerFile.proto.h"
#include "shared/dto/EnergyDTO.proto.h"
#include "shared/dto/gamestate/energy/EnergyGameState.proto.h"
#include "shared/dto/gamestate/GameState.proto.h"
#include "shared/dto/gamestate/inventory/InventoryGameState.proto.h"
#include "shared/meta/InventoryResource.proto.h"

namespace GameServer {
namespace {

// Returns the code of the Refusal that `change` throws, or 0 if it throws none.
int CodeOfRefusal(const std::function<void()>& change) {
    try {
        change();
        return 0;
    } catch (const Refusal& refusal) {
        grovenova::ApiErrorResponse error;
        error.ParseFromString(refusal.response.body);
        return refusal.response.status == 400 ? error.ErrorCode() : -1;
    }
}

TEST(Owned, ANewPlayerGetsEverythingOnceAndCanUpgradeAPlant) {
    PlayerFile player;
    const int currencies = Owned(player).Inventory().Currencies().size();
    Owned(player).AddCurrency("Gems", -100);
    EXPECT_EQ(Owned(player).Balance("Gems"), 0);
    EXPECT_EQ(Owned(player).Inventory().Currencies().size(), currencies);

    const auto& offers = ItemCatalog::Shipped().upgradeOffers.Offers();
    EXPECT_TRUE(std::ranges::any_of(offers, [&](const ::Offer& offer) {
        PlayerFile copy = player;
        return AttributeOf(offer.Attributes(), "requiredPlantLevel") == "1" &&
               CodeOfRefusal([&] { Owned(copy).Pay(offer.Price()); }) == 0;
    }));
}

TEST(Owned, ExistingPlayersGetAPlantThatIsNewInTheGame) {
    PlayerFile player;
    Owned(player).AddItems("burrbow_seed", -14);
    auto& items = *player.MutableState()->MutableInventoryGameState()->MutableItems();
    items.erase(std::ranges::find(items, "twirlwing", &InventoryItem::ItemAlias));

    Owned later(player);
    ASSERT_TRUE(later.FindItemByAlias("twirlwing"));
    EXPECT_EQ(later.FindItemByAlias("twirlwing")->ItemCount(), 1);
    EXPECT_EQ(later.FindItemByAlias("burrbow_seed")->ItemCount(), 0);  // used up
}

TEST(Owned, PricesAreRefusedWithTheCodesOfNoSale) {
    const std::pair<std::string, int> cases[] = {
        {R"(Type: CurrencyAlias Value: "Gems" Quantity: 100)", 0},
        {R"(Type: CurrencyAlias Value: "Gems" Quantity: 101)", 15},
        {R"(Type: CurrencyAlias Value: "Gems" Quantity: -1)", 2},
        {R"(Type: CurrencyAlias Value: "AdCost" Quantity: 1)", 0},
        {R"(Type: CurrencyAlias Value: "MTX" Quantity: 1)", 2},
        {R"(Type: ItemId Value: "item-burrbow_seed" Quantity: 14)", 0},
        {R"(Type: ItemAlias Value: "twirlwing_seed" Quantity: 1)", 15},
        {R"(Type: ItemAlias Value: "nothing" Quantity: 1)", 2},
    };
    for (const auto& [text, code] : cases) {
        Owned::Resources price;
        ASSERT_TRUE(google::protobuf::TextFormat::ParseFromString(text, price.Add()));
        PlayerFile player;
        EXPECT_EQ(CodeOfRefusal([&] { Owned(player).Pay(price); }), code) << text;
    }
}

struct ServersEnergy : testing::Test {
    static constexpr int64_t kMidnight = 20'000 * 86'400;

    EnergyPools At(int64_t seconds) { return {player, kMidnight + seconds}; }
    const EnergyStatus& Status() const { return player.State().EnergyGameState().EnergyStatus()[0]; }

    PlayerFile player;
};

TEST_F(ServersEnergy, APurchaseKeepsTheProgressOfTheNextRefillAndRaisesThePrice) {
    At(0).AddUnits("PVP", -9);
    At(700).BuyWithGems("PVP", 20, 5);
    EXPECT_EQ(Status().CurrentUnits(), 7);
    EXPECT_EQ(Status().LastChangedTimestamp(), uint64_t{kMidnight + 600});

    EXPECT_EQ(CodeOfRefusal([&] { At(700).BuyWithGems("PVP", 20, 5); }), 2);
    EXPECT_EQ(CodeOfRefusal([&] { At(700).BuyWithGems("PVP", 40, 50); }), 2);
    EXPECT_EQ(CodeOfRefusal([&] { At(700).BuyWithGems("pvp", 40, 5); }), 2);
    At(700).BuyWithGems("PVP", 40, 5);
    At(9000).BuyWithGems("PVP", 40, 5);
    EXPECT_EQ(Status().CurrentUnits(), 17);
    EXPECT_EQ(CodeOfRefusal([&] { At(9000).BuyWithGems("PVP", 60, 5); }), 15);

    At(86'400);
    EXPECT_EQ(Status().NextPurchaseCost(), 20);
}

TEST_F(ServersEnergy, APlayerWhoStillSeesYesterdaysPricePaysTodaysPrice) {
    At(700).BuyWithGems("PVP", 20, 5);
    EXPECT_EQ(CodeOfRefusal([&] { At(86'400).BuyWithGems("PVP", 41, 5); }), 2);
    At(86'400).BuyWithGems("PVP", 40, 5);
    EXPECT_EQ(Owned(player).Balance("Gems"), 60);
}

TEST_F(ServersEnergy, RecoversAfterTheClockWasAMonthAhead) {
    constexpr int64_t kMonth = 30 * 86'400;
    At(kMonth).BuyWithAd("PVP");
    At(kMonth).AddUnits("PVP", -12);
    At(0);
    EXPECT_EQ(Status().LastChangedTimestamp(), uint64_t{kMidnight});
    EXPECT_EQ(Status().RemainingAdsWatchTimes(), 2) << "what was taken stays so";
    At(86'400);
    EXPECT_EQ(Status().RemainingAdsWatchTimes(), 3);
}

TEST_F(ServersEnergy, AdsComeBackAtMidnightOnly) {
    for (int watch = 0; watch < 3; ++watch)
        At(10).BuyWithAd("PVP");
    for (const int64_t time : {86'399, -10, 20})
        EXPECT_EQ(CodeOfRefusal([&] { At(time).BuyWithAd("PVP"); }), 16) << time;
    At(86'400).BuyWithAd("PVP");
    EXPECT_EQ(Status().CurrentUnits(), 18);
    EXPECT_EQ(Status().RemainingAdsWatchTimes(), 2);
}

}  // namespace
}  // namespace GameServer
