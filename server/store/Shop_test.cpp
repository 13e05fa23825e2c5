#include "server/store/Shop.h"

#include <gmock/gmock.h>
#include <google/protobuf/text_format.h>

#include "ApiError.proto.h"
#include "content/meta/MetaContent.h"
#include "engine/core/DeviceClock.h"
#include "sdk/TestReceipt.h"
#include "server/calls/StoreCalls.h"
#include "server/PlayerFile.proto.h"
#include "shared/dto/GameApiResponse.proto.h"
#include "shared/dto/gamestate/feature/UnlockedFeatureGameState.proto.h"
#include "shared/dto/gamestate/GameState.proto.h"
#include "shared/dto/gamestate/StateType.proto.h"
#include "shared/dto/gamestate/store/StoreGameState.proto.h"
#include "shared/dto/notification/inventory/InventoryNotification.proto.h"
#include "shared/dto/notification/Notification.proto.h"
#include "shared/dto/OfferTrackingRequestDTO.proto.h"
#include "shared/dto/SharedGameData.proto.h"
#include "shared/meta/InventoryResource.proto.h"
#include "shared/meta/Rewards.proto.h"
#include "shared/meta/StoreConfiguration.proto.h"

namespace GameServer {
namespace {

using testing::Contains;
using testing::Not;

struct StoreOffers : testing::Test {
    static constexpr int64_t kHour = 3600, kDay = 24 * kHour;

    StoreOffers() {
        world.content = ServerContent::Shipped();
        world.timeOffset = 8 * kHour - world.Now() % kDay;  // an hour after the deals change
        Offers();
    }

    // Returns the error code, or 0 if the handler succeeds.
    int Send(Response (*handler)(Call&), const google::protobuf::Message& body) {
        const Request request{.body = body.SerializeAsString()};
        const Route route{};
        PlayerFile copy = player;
        Call call{request, route, world, "player", &copy};
        try {
            answer.ParseFromString(handler(call).body);
            player = copy;
            return 0;
        } catch (const Refusal& refusal) {
            grovenova::ApiErrorResponse error;
            error.ParseFromString(refusal.response.body);
            return error.ErrorCode();
        }
    }

    std::vector<std::string> Listed() const {
        std::vector<std::string> aliases;
        for (const auto& offer : answer.GameState().StoreGameState().StoreOffers())
            aliases.push_back(offer.OfferAlias());
        return aliases;
    }

    std::vector<std::string> Offers() {
        Send(StoreCalls::GetOffers, PlayerFile());
        return Listed();
    }

    int Buy(const std::string& alias, int64_t amount = 0, const std::string& currency = "Gems",
            const std::string& item = "") {
        PurchaseRequest request;
        request.SetOfferAlias(alias);
        request.SetUpgradeItemId(item);
        if (amount > 0) {
            InventoryResource& payment = *request.MutablePayment()->Add();
            payment.SetType(CurrencyAlias);
            payment.SetValue(currency);
            payment.SetQuantity(amount);
        }
        return Send(StoreCalls::PurchaseOffer, request);
    }

    int Redeem(const std::string& product, const std::string& id, const std::string& idOfReceipt) {
        MTXPurchaseRequest request;
        request.SetPlatformSku("com.vantor.grovesiege." + product);
        request.SetTransactionId(id);
        request.SetReceipt(TestReceipt(idOfReceipt, request.PlatformSku()));
        request.MutableOfferDetails()->SetOfferAlias("gems_1200");
        return Send(StoreCalls::PurchaseMtxOffer, request);
    }

    int64_t Gems() { return Owned(player).Balance("Gems"); }

    int64_t ExpiryOf(const std::string& alias) {
        return std::stoll(AttributeOf(Owned(player).FindItem("tracked-" + alias)->Dynamic(), "expiresAt"));
    }

    Engine::VirtualClock clock;
    World world;
    PlayerFile player;
    GameApiResponse answer;
};

TEST_F(StoreOffers, APurchaseIsRefusedForTheFirstReasonThatApplies) {
    auto& unlocked = *player.MutableState()->MutableUnlockedFeatureGameState()->MutableUnlockedFeatures();
    unlocked.erase(std::ranges::find(unlocked, 14));
    EXPECT_EQ(Buy("nothing"), 2);
    EXPECT_EQ(Buy("seeds_lampberry", 30), 2) << "it is tomorrow's";
    EXPECT_EQ(Buy("seeds_gourdling", 200, "Coins"), 2) << "its slot is locked";
    EXPECT_EQ(Buy("gems_100", 1, "MTX"), 2);
    EXPECT_EQ(Buy("crate_tonics", 1), 15);
    EXPECT_EQ(Buy("crate_tonics", 150), 15);

    EXPECT_EQ(Buy("seeds_burrbow", 30), 0);
    EXPECT_EQ(answer.Notifications()[0].Inventory().PurchaseCompleted().ResourcesGained()[0].Value(),
              "burrbow_seed");
    EXPECT_EQ(Buy("seeds_burrbow", 30), 15);
    EXPECT_EQ(Buy("seeds_burrbow", 60), 0);
    EXPECT_EQ(Gems(), 10);

    world.timeOffset += kDay;
    EXPECT_EQ(Buy("seeds_burrbow", 1), 16);
    EXPECT_EQ(Buy("crate_tonics", 1), 17);
}

TEST_F(StoreOffers, APackGivesAsMuchMoreAsItsRibbonPromises) {
    std::map<std::string, double> firstOfType;
    int promises = 0;
    for (const OfferEntry& offer : world.content.storeOffers->Offers()) {
        if (offer.Rewards().size() != 1 || !offer.Rewards()[0].HasCurrency()) continue;
        const double price = offer.HasProduct()      ? offer.Product().Price()
                             : offer.Prices().size() ? static_cast<double>(offer.Prices()[0].Amount())
                                                     : 0;
        if (price == 0) continue;
        const double each = offer.Rewards()[0].Currency().Count() / price;
        const double more = 100 * (each / firstOfType.try_emplace(offer.Type(), each).first->second - 1);
        const auto promised = offer.Attributes().find("callOutValue");
        if (promised == offer.Attributes().end()) continue;
        ++promises;
        EXPECT_EQ(promised->second, std::to_string(static_cast<int>(more + 0.01))) << offer.Alias();
        EXPECT_EQ(offer.Attributes().at("callOutLocalizationId"), "OFFER_MORE:" + promised->second);
    }
    EXPECT_EQ(promises, 4);
}

TEST_F(StoreOffers, ASectionMayHaveALimitAndInactiveOffers) {
    SharedGameData data = MetaContent::Get();
    google::protobuf::TextFormat::MergeFromString(
        R"(StoreConfiguration { OffersGlobalConfig { OfferType: "DailyDeal" PurchaseLimit: 1 InactiveOfferAliases: "crate_tonics" } })",
        &data);
    const MetaContent::Replacement replacement(data);
    EXPECT_EQ(Buy("crate_tonics", 150), 2);
    EXPECT_EQ(Buy("gift_acorns"), 0);
    EXPECT_EQ(Buy("seeds_burrbow", 30), 16);
    world.timeOffset += kDay;
    Offers();
    EXPECT_EQ(Buy("seeds_lampberry", 30), 0) << "yesterday's purchases count no more";
}

TEST_F(StoreOffers, DealsChangeAtSevenAndWhenThePlayerWatchesAnAd) {
    world.timeOffset += 23 * kHour - 1;
    EXPECT_THAT(Offers(), Contains("gift_acorns"));
    world.timeOffset += 1;
    const auto before = Offers();
    EXPECT_THAT(before, Contains("gift_tonic"));

    EXPECT_EQ(Buy("gift_tonic"), 0);
    EXPECT_EQ(Buy("deals_refresh", 1, "AdCost"), 0);
    EXPECT_EQ(Listed().size(), before.size());
    for (const char* alias : {"gift_acorns", "seeds_barrichoke", "seeds_gourdling"}) {
        EXPECT_THAT(Listed(), Contains(alias));
        EXPECT_THAT(before, Not(Contains(alias))) << "who has watched a video for it wants something new";
    }
    EXPECT_EQ(Buy("deals_refresh", 1, "AdCost"), 16);
    world.timeOffset += 3 * kDay;
    EXPECT_THAT(Offers(), Not(Contains("bundle_starter")));
    EXPECT_EQ(Buy("deals_refresh", 1, "AdCost"), 0);
}

TEST_F(StoreOffers, AGiftStaysWhenAnAdBringsNewDealsButNotWhenADayBegins) {
    const auto watch = [&] { EXPECT_EQ(Buy("deals_refresh", 1, "AdCost"), 0); };
    watch();
    EXPECT_THAT(Listed(), testing::IsSupersetOf({"gift_acorns", "seeds_lampberry"}));
    EXPECT_EQ(Buy("gift_tonic"), 2) << "it waits for the first";
    EXPECT_EQ(Buy("gift_acorns"), 0);
    EXPECT_THAT(Listed(), Contains("gift_tonic")) << "both, as if the first had been taken before the video";
    EXPECT_EQ(Buy("gift_tonic"), 0);
    EXPECT_EQ(Buy("gift_tonic"), 16);

    world.timeOffset += kDay;
    EXPECT_THAT(Offers(), Contains("gift_acorns"));
    watch();
    world.timeOffset += kDay;
    EXPECT_THAT(Offers(), testing::AllOf(Contains("gift_acorns"), Not(Contains("gift_tonic"))));
    EXPECT_EQ(Buy("gift_acorns"), 0);
    EXPECT_EQ(Buy("gift_acorns"), 16);
}

TEST_F(StoreOffers, RecoverAfterTheClockWasAMonthAhead) {
    player.Clear();
    world.timeOffset += 30 * kDay;
    Offers();
    EXPECT_EQ(Buy("gift_acorns"), 0);
    world.timeOffset -= 30 * kDay;
    Offers();
    EXPECT_EQ(Buy("gift_acorns"), 16) << "a clock set back gives nothing twice";
    EXPECT_EQ(ExpiryOf("gift_acorns"), world.Now() + 23 * kHour);
    EXPECT_LE(ExpiryOf("bundle_starter"), world.Now() + 3 * kDay);
    world.timeOffset += kDay;
    EXPECT_THAT(Offers(), Contains("gift_tonic"));
}

TEST_F(StoreOffers, AreStillListedIfAStoredNumberIsDamaged) {
    for (const char* key : {"purchaseCount", "expiresAt"})
        SetAttribute(*Owned(player).FindItem("tracked-gift_acorns")->MutableDynamic(), key, "x");
    EXPECT_THAT(Offers(), Contains("gift_acorns"));
}

TEST_F(StoreOffers, OnlyANewDayBringsMoreVideoGifts) {
    OfferTrackingRequest grant;
    grant.MutableTriggers()->Add()->MutableOfferAliases()->Add("video_gift");
    Send(StoreCalls::GrantOffers, grant);
    for (int video = 0; video < 3; ++video)
        EXPECT_EQ(Buy("video_gift", 1, "AdCost"), 0);
    EXPECT_EQ(Buy("deals_refresh", 1, "AdCost"), 0);
    EXPECT_EQ(Buy("video_gift", 1, "AdCost"), 16);
    world.timeOffset += kDay;
    Offers();
    EXPECT_EQ(Buy("video_gift", 1, "AdCost"), 0);
}

TEST_F(StoreOffers, AVideoIsRewardedEvenIfANewDayHasBegunMeanwhile) {
    OfferTrackingRequest grant;
    grant.MutableTriggers()->Add()->MutableOfferAliases()->Add("video_gift");
    Send(StoreCalls::GrantOffers, grant);
    world.timeOffset += kDay;
    EXPECT_EQ(Buy("video_gift", 1, "AdCost"), 0);
    EXPECT_EQ(Gems(), 110);
    EXPECT_THAT(Listed(), Contains("seeds_lampberry")) << "the new day's deals come with the reward";
    world.timeOffset += kDay;
    EXPECT_EQ(Buy("deals_refresh", 1, "AdCost"), 0);
    EXPECT_THAT(Listed(), Contains("seeds_burrbow"));
}

TEST_F(StoreOffers, ComeWithEachPurchaseBecauseAnEarlierAnswerMayBeLost) {
    world.timeOffset += kDay;
    Offers();  // the client doesn't receive this answer
    EXPECT_EQ(Buy("acorns_500", 40), 0);
    EXPECT_EQ(answer.GameState().StoreGameState().Type(), RESET);
    EXPECT_THAT(Listed(), Contains("seeds_lampberry"));
}

TEST_F(StoreOffers, OfYesterdayExpireEvenIfTheClientMissesTheNewOffers) {
    world.timeOffset += kDay;
    Offers();  // the client doesn't receive this answer
    EXPECT_LE(ExpiryOf("seeds_burrbow"), world.Now());
    EXPECT_EQ(ExpiryOf("seeds_lampberry"), world.Now() + 23 * kHour);
}

TEST_F(StoreOffers, APaymentGrantsTheOfferOfItsSkuOnce) {
    EXPECT_EQ(Redeem("gems_100", "a", "b"), 2);
    EXPECT_EQ(Redeem("nothing", "a", "a"), 2);
    EXPECT_EQ(Redeem("gems_100", "a", "a"), 0);
    EXPECT_EQ(Redeem("gems_100", "a", "a"), 0);
    EXPECT_EQ(Gems(), 200);
    EXPECT_EQ(Owned(player).FindItem("tracked-gems_100"), nullptr);

    world.timeOffset += 10 * kDay;
    for (const char* id : {"b", "c"})
        EXPECT_EQ(Redeem("bundle_starter", id, id), 0) << "whatever its expiry and limit";
    EXPECT_EQ(Gems(), 1000);
}

TEST_F(StoreOffers, GrantingAnOfferStartsItsLifetimeOnlyOnce) {
    OfferEntry& offer = *world.content.storeOffers->MutableOffers()->Add();
    offer.SetAlias("special");
    offer.SetType("Interstitial");
    offer.SetOnlyWhenGranted(true);
    offer.SetLifetimeHours(2);
    EXPECT_THAT(Offers(), Not(Contains("special")));
    EXPECT_EQ(Buy("special"), 2);

    OfferTrackingRequest grant;
    for (const char* alias : {"nothing", "special", "seeds_lampberry"})
        grant.MutableTriggers()->Add()->MutableOfferAliases()->Add(alias);
    for (const bool isListed : {true, true, false}) {
        EXPECT_EQ(Send(StoreCalls::GrantOffers, grant), 0);
        EXPECT_EQ(std::ranges::count(Listed(), "special"), isListed);
        EXPECT_THAT(Listed(), Not(Contains("seeds_lampberry")));
        world.timeOffset += kHour;
    }
}

TEST_F(StoreOffers, AnUpgradeTakesSeedsAndCurrencyForTheNextLevel) {
    const auto upgrade = [&](const std::string& offer, const std::string& plant) {
        return Buy(offer, 0, "", "item-" + plant);
    };
    EXPECT_EQ(upgrade("burrbow_Level_3", "burrbow"), 15);
    EXPECT_EQ(upgrade("burrbow_Level_2", "lampberry"), 2);
    EXPECT_EQ(upgrade("burrbow_Level_2", "burrbow_seed"), 2);
    EXPECT_EQ(upgrade("burrbow_PlantFoodLevel_2", "burrbow"), 15);
    EXPECT_EQ(upgrade("lampberry_Level_2", "lampberry"), 15);
    Owned(player).FindItemByAlias("lampberry")->SetItemCount(0);
    EXPECT_EQ(upgrade("lampberry_Level_2", "lampberry"), 2) << "it isn't the player's";
    EXPECT_EQ(upgrade("burrbow_Level_2", "burrbow"), 0);
    EXPECT_EQ(upgrade("burrbow_Level_2", "burrbow"), 15);
    EXPECT_EQ(upgrade("burrbow_PlantFoodLevel_2", "burrbow"), 0);

    Owned owned(player);
    EXPECT_EQ(AttributeOf(owned.FindItemByAlias("burrbow")->Dynamic(), "plantFoodLevel"), "2");
    EXPECT_EQ(owned.FindItemByAlias("burrbow_seed")->ItemCount(), 4);
    EXPECT_EQ(owned.Balance("Coins"), 100);
}

TEST_F(StoreOffers, EveryShippedOfferKeepsTheRulesOfTheFile) {
    std::set<std::string> names;
    for (const OfferEntry& offer : world.content.storeOffers->Offers()) {
        SCOPED_TRACE(offer.Alias());
        EXPECT_TRUE(names.insert(offer.Alias()).second);
        EXPECT_TRUE(!offer.HasProduct() || names.insert(offer.Product().Sku()).second);
        EXPECT_LE(offer.Prices().size(), std::max(offer.Limit(), 1));
        for (const RewardDefinition& reward : offer.Rewards()) {
            EXPECT_FALSE(offer.HasProduct() && reward.Currency().Alias() == "Coins");
            if (!reward.HasSeed()) continue;
            EXPECT_TRUE(std::ranges::any_of(ItemCatalog::Shipped().newItems, [&](const auto& entry) {
                return AttributeOf(entry.second.Static(), "id") == std::to_string(reward.Seed().PlantId());
            }));
        }
    }
}

}  // namespace
}  // namespace GameServer
