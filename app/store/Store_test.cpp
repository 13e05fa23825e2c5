#include "app/store/Store_testing.h"
#include "client/content/gameassets/IAssetManager.h"
#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/meta/store/api/TransactionDto.h"
#include "engine/content/Operation.h"
#include "engine/controls/ScrollRect.h"
#include "engine/core/SceneObject.h"
#include "engine/pointer/Hand.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/UIImage.h"
#include "server/LocalServer.h"

namespace Tallow {
namespace {

using Store = StoreTest;

TEST_F(Store, WritesPricesAsThePlayersLanguageDoes) {
    for (const auto& [locale, price] :
         {std::pair{"es_ES", "4,99\u00a0$"}, {"ru_RU", "4,99\u00a0$"}, {"en_US", "$4.99"}}) {
        player.SetLocale(locale);
        player.ReachHub();
        OpenStore();
        EXPECT_EQ(player.Read(Card("gems_550") + "/price"), price);
        player.SavePicture(std::string("store-") + locale);
        player.Quit();
    }
}

TEST_F(Store, SellsForFreeForGemsAndForMoneyAndRenewsItsDeals) {
    player.ReachHub();
    player.Wait(0.5);
    player.SavePicture("store-home");
    OpenStore();
    player.Wait(0.5);
    player.SavePicture("store");
    EXPECT_EQ(player.Read(Card("gems_550") + "/price"), "$4.99");
    EXPECT_EQ(player.Read(Card("gift_acorns") + "/price"), "Free");
    EXPECT_EQ(player.Read(Card("seeds_gourdling") + "/price"), "200");
    EXPECT_TRUE(player.Sees(Card("gift_acorns") + "/new"));

    TapBuy("gift_acorns");
    AcceptThanks();
    EXPECT_EQ(player.Read("storeAcorns"), "450");
    EXPECT_TRUE(player.Sees(Card("gift_acorns") + "/taken"));
    EXPECT_FALSE(player.Sees(Card("gift_acorns") + "/new"));

    EXPECT_FALSE(player.Sees(Card("seeds_burrbow") + "/bought"));
    TapBuy("seeds_burrbow");
    player.WaitFor("confirm");
    player.Wait(0.5);
    player.SavePicture("store-confirmation");
    player.Tap("confirm");
    player.WaitUntilGone("confirm");
    player.WaitUntil("the thanks", [&] {
        EXPECT_FALSE(player.Sees("confirm")) << "with the next price";
        return player.Sees("endPurchase");
    });
    player.Wait(0.5);
    player.SavePicture("store-thanks");
    AcceptThanks();
    EXPECT_EQ(player.Read("storeGems"), "70");
    EXPECT_EQ(player.Read(Card("seeds_burrbow") + "/price"), "60");

    // The offer costs more gems than the player has, so the player buys gems first.
    TapBuy("crate_tonics");
    EXPECT_EQ(player.Read("purpose"), "Spend them on plant food upgrades.");
    player.Tap("confirm");
    EXPECT_EQ(player.Read("missing"), "Gems: you need 80 more.");
    player.Wait(0.5);
    player.SavePicture("store-out-of-gems");
    TapBuy("gems_100");
    AcceptThanks();
    player.WaitUntilGone("missing");
    TapBuy("crate_tonics");
    player.Tap("confirm");
    AcceptThanks();
    EXPECT_EQ(Balance(), 20);
    EXPECT_EQ(Balance("Beakers"), 20);
    player.SavePicture("store-sold");
    ScrollTo(Card("acorns_500") + "/buy");
    player.SavePicture("store-packs");

    player.Tap("closeStore");
    player.WaitForScreen("home");
    player.Quit();
    OpenStore();
    EXPECT_EQ(player.Read("storeGems"), "20");
    EXPECT_TRUE(player.Sees(Card("crate_tonics") + "/sold"));
    EXPECT_FALSE(player.Sees(Card("gift_acorns") + "/new"));
    EXPECT_EQ(player.Read(Card("seeds_burrbow") + "/bought"), "1/2");

    // The next day begins while the store is open, and the day after that while the game is closed.
    player.Skip(24 * 3600);
    EXPECT_EQ(player.Read(Card("seeds_lampberry") + "/price"), "30");
    EXPECT_FALSE(Shows("gift_acorns"));
    player.Tap("closeStore");
    player.WaitForScreen("home");
    player.Skip(24 * 3600);
    player.Quit();
    player.ReachHub();
    player.WaitFor("storeBadge/badge/_berry");
    OpenStore();
    EXPECT_TRUE(player.Sees(Card("crate_tonics") + "/buy")) << "it is on sale again";
}

TEST_F(Store, ScrollsAlsoUnderAFingerOrAWheelOnTheFeaturedOffers) {
    OpenStore();
    const auto find = [](const char* name) { return Engine::Hand::Find(name).Get<Engine::ScrollRect>(); };
    Engine::ScrollRect *shelves = find("shelves"), *pages = find("featured/_pages");
    for (const bool isWheel : {true, false}) {
        shelves->SetNormalizedPosition(Engine::Axis::Vertical, 1);
        player.Wait(0.5);
        if (isWheel)
            player.Hand().TurnWheel("featured/_pages", {0, -1});
        else
            player.Drag("featured/_pages", {20, 100});
        EXPECT_LT(shelves->NormalizedPosition(Engine::Axis::Vertical), 0.95f) << isWheel;
        EXPECT_EQ(pages->NormalizedPosition(Engine::Axis::Horizontal), 0);
    }
    shelves->SetNormalizedPosition(Engine::Axis::Vertical, 1);
    player.Drag("featured/_pages", {-400, 20});
    player.Wait(1);
    EXPECT_EQ(shelves->NormalizedPosition(Engine::Axis::Vertical), 1);
    EXPECT_GT(pages->NormalizedPosition(Engine::Axis::Horizontal), 0.9f)
        << "a swipe to the side turns the page";
}

TEST_F(Store, AsksForConfirmationAtOnce) {
    OpenStore();
    TapBuy("seeds_burrbow");
    player.Wait(0.1);
    EXPECT_TRUE(player.Sees("confirm"));
}

TEST_F(Store, ADealThatEndsDuringItsConfirmationCostsNothingAndSaysSo) {
    OpenStore();
    TapBuy("seeds_burrbow");
    player.WaitFor("confirm");
    player.Wait(1);
    player.ExpectError("purchaseOffer");
    player.StayInBackground(24 * 3600);
    player.Tap("confirm");
    player.Wait(1);
    player.SavePicture("store-offer-ended");
    EXPECT_THAT(player.Read("message"), testing::HasSubstr("has left the store"));
}

TEST_F(Store, ADoubleTapPaysNothingEvenIfTheConfirmationOpensLate) {
    OpenStore();
    const std::string buy = Card("gems_100") + "/buy";
    ScrollTo(buy);
    Engine::Content::Operation::SetFrameBudget(0);  // loads only one asset in each frame
    for (int other = 0; other < 60; ++other)
        player.Get<IAssetManager>().GetAsset("ui.Spinner", {});
    player.Hand().Tap(buy);
    player.WaitFor("confirm");
    Engine::Content::Operation::SetFrameBudget(INFINITY);
    for (int tap = 0; tap < 2; ++tap) {
        player.Hand().Tap("confirm");
        player.Wait(0.1);
    }
    player.Wait(1);
    EXPECT_TRUE(player.Sees("confirm"));
    player.Tap("confirm");
    AcceptThanks();
}

TEST_F(Store, TheThankYouScreenFadesOut) {
    OpenStore();
    TapBuy("gift_acorns");
    player.Tap("endPurchase");
    player.WaitUntil("a half transparent button", [] {
        const auto found = Engine::Hand::FindAll("endPurchase");
        const float alpha = found.empty() ? 0 : Engine::CanvasGroup::AlphaOf(*found.front());
        return alpha > 0.2f && alpha < 0.8f;
    });
}

// Here the purchase fails while the thank-you screen is still being loaded.
TEST_F(Store, AGiftThatFailsEarlyEndsItsPurchaseOnce) {
    struct Listener final : Larkhill::Object {
        void OnEnd(const TransactionDto& transaction) { ended.push_back(transaction.OfferAlias); }
        std::vector<std::string> ended;
    } listener;
    for (const char* part : {"ServerApi", "Http", "ErrorRouter", "purchaseOffer"})
        player.ExpectError(part);
    OpenStore();
    for (const auto* end :
         {&GameEvents::Store::TransactionComplete, &GameEvents::Store::TransactionCancelled})
        Subscribe<&Listener::OnEnd>(&player.Get<GameEventManager>(), *end, &listener);
    player.Server().Script("store/v2/purchaseOffer", {GameServer::Response::Error(400, 2)});
    const std::string buy = Card("gift_acorns") + "/buy";
    ScrollTo(buy);
    Engine::Content::Operation::SetFrameBudget(0);  // loads only one asset in each frame
    for (int other = 0; other < 400; ++other)
        player.Get<IAssetManager>().GetAsset("ui.Spinner", {});
    player.Hand().Tap(buy);
    player.WaitUntil("the end of the purchase", [&] { return !listener.ended.empty(); });
    Engine::Content::Operation::SetFrameBudget(INFINITY);
    EXPECT_THAT(listener.ended, testing::ElementsAre("gift_acorns"));
}

// This test spreads the loads over the frames, as the game in a window does.
TEST_F(Store, APurchaseDoesNotReloadTheSpritesOfOtherOffers) {
    OpenStore();
    player.Wait(0.5);
    const auto picturesOf = [&](const std::string& alias) {
        int count = 0;
        if (Shows(alias))
            for (const Engine::UIImage* image :
                 Engine::Hand::Find(Card(alias)).GetAllBelow<Engine::UIImage>())
                count += image->Enabled() && image->Sprite();
        return count;
    };
    const int before = picturesOf("seeds_burrbow");
    EXPECT_GT(before, 2);
    Engine::Content::Operation::SetFrameBudget(0);
    TapBuy("gift_acorns");
    int fewest = before;
    player.WaitUntil("the thanks", [&] {
        fewest = std::min(fewest, picturesOf("seeds_burrbow"));
        return player.Sees("endPurchase");
    });
    for (int frame = 0; frame < 30; ++frame) {
        player.Frame();
        fewest = std::min(fewest, picturesOf("seeds_burrbow"));
    }
    Engine::Content::Operation::SetFrameBudget(INFINITY);
    EXPECT_EQ(fewest, before);
    AcceptThanks();
}

}  // namespace
}  // namespace Tallow
