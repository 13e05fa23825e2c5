#include "app/Player_testing.h"
#include "client/gameflow/machine/GameStateController.h"
#include "client/meta/economy/PlayerInventoryDataManager.h"
#include "client/meta/economy/PlayerLivesDataManager.h"
#include "client/meta/store/boosts/BoostOfferModel.h"
#include "client/meta/units/PlantStaticDataProvider.h"
#include "client/network/account/ClientVariablesApi.h"
#include "client/ui/core/ActionDispatchers.h"
#include "client/ui/core/UIActionRegistry.h"
#include "engine/pointer/Hand.h"
#include "engine/ui/Canvas.h"
#include "playerInventory/schemas/shared/LivesConfig.proto.h"
#include "server/ServerContent.h"
#include "store/schemas/shared/StoreConfig.proto.h"

namespace Tallow {
namespace {

struct Purse : PlayerTest {
    static constexpr int32_t kEarlyBud = 123;

    IPlayerInventoryDataManager& Inventory() { return player.Get<IPlayerInventoryDataManager>(); }
    IPlayerLivesDataManager& Lives() { return player.Get<IPlayerLivesDataManager>(); }
    void LoseLives(int count) {
        for (; count > 0; --count)
            Lives().ConsumeOneLife();
        player.Wait(0.2);
    }
    void Spend(int32_t coins) {
        Inventory().DeductCoins(coins,
                                {BackendResourceChangeType::Cheat, BackendResourceChangeSource::Cheat});
    }
    void OpenPreview() {
        player.ReachHub();
        player.Tap("openPreview");
        player.WaitForScreen("preview");
    }
};

TEST_F(Purse, PlayOffersARefillIfNoLifeIsLeftAndARestartKeepsTheRefill) {
    player.ReachHub();
    EXPECT_EQ(player.Read("purse/coins"), "500");
    EXPECT_EQ(player.Read("purse/lives"), "5");
    player.SavePicture("hub-home");

    OpenPreview();
    player.SavePicture("hub-preview");
    LoseLives(5);
    player.Tap("play");
    player.WaitForScreen("refillLives");
    player.SavePicture("hub-refill");
    player.Tap("refill");
    player.Tap("livesDone");
    player.WaitUntilGone("livesLeft");
    EXPECT_EQ(player.Read("purse/lives"), "5");
    EXPECT_EQ(player.Read("purse/coins"), "200");

    player.Quit();
    player.ReachHub();
    EXPECT_EQ(player.Read("purse/lives"), "5");
    EXPECT_EQ(player.Read("purse/coins"), "200");
}

TEST_F(Purse, NoRefillIsOfferedToAPlayerWithMoreLivesThanTheMaximum) {
    player.ReachHub();
    player.Quit();
    grovenova::LivesConfig config;
    config.SetMaximumAvailable(3);
    config.SetTimeToRestoreLifeInSeconds(1200);
    player.Content().SetPart("LivesConfig", config.SerializeAsString());
    player.ReachHub();
    player.Tap("purse/lives");
    player.WaitFor("livesFull");
    EXPECT_FALSE(player.Sees("refill"));
    player.SavePicture("hub-refill-more-than-full");
    player.Tap("livesDone");

    LoseLives(3);
    player.Tap("purse/lives");
    EXPECT_EQ(player.Read("refill"), "Refill lives: +1");
}

TEST_F(Purse, FreeCoinsPayForARefillThatWasTooDearAndTwoTapsPayOnce) {
    player.ReachHub();
    Spend(201);
    LoseLives(1);
    player.Tap("purse/lives");
    player.Tap("refill");
    player.SavePicture("hub-refill-too-dear");
    EXPECT_EQ(player.Read("refill"), "Refill lives: +1") << "it costs as much as five";
    EXPECT_EQ(Lives().AvailableLives(), 4);

    player.Tap("freeCoins");
    EXPECT_EQ(Inventory().Coins(), 499);
    player.Wait(0.2);
    for (int tap = 0; tap < 2; ++tap)
        ActionDispatcher(player.Get<IUIActionRegistry>(), "RefillLives").TriggerAction();
    EXPECT_EQ(Lives().AvailableLives(), 5);
    EXPECT_EQ(Inventory().Coins(), 199);
}

TEST_F(Purse, FreeCoinsComeAtEachTapUntilTheyPayForARefillAndARestartKeepsThem) {
    for (const bool isFullBoot : {false, true}) {
        player.UseFullBoot(isFullBoot);
        player.ReachHub();
        Spend(static_cast<int32_t>(Inventory().Coins()));
        Lives().RefillLives({});
        LoseLives(1);
        player.Tap("purse/lives");
        player.Tap("freeCoins");
        EXPECT_EQ(Inventory().Coins(), 200);
        player.Tap("freeCoins");
        player.WaitUntilGone("freeCoins");
        player.Quit();
        player.ReachHub();
        EXPECT_EQ(player.Read("purse/coins"), "400");
        player.Quit();
    }
}

TEST_F(Purse, RepeatedTapsOnPlayOpenThePreviewButStartNoBattle) {
    const auto rectOf = [](const char* name) {
        return Engine::Canvas::ScreenRectOf(*Engine::Hand::FindAll(name).at(0));
    };
    OpenPreview();
    const Engine::Rect next = rectOf("play");
    player.PressBack();
    player.WaitForScreen("landing");
    player.Wait(1);
    const Engine::Vector2 place = next.Intersection(rectOf("openPreview")).Center();
    for (int tap = 0; tap < 7; ++tap) {
        player.Hand().Tap(place);
        player.Wait(0.14);
    }
    player.Wait(1);
    EXPECT_TRUE(player.IsOn("preview"));
    player.Hand().Tap(place);
    player.WaitUntil("the battle", [&] { return !player.IsOn("preview"); });
}

TEST_F(Purse, RepeatedTapsOnFreeCoinsBuyNoRefill) {
    player.ReachHub();
    Spend(static_cast<int32_t>(Inventory().Coins()) - 100);
    LoseLives(1);
    player.Tap("purse/lives");
    player.WaitFor("freeCoins");
    const Engine::Rect button = Engine::Canvas::ScreenRectOf(*Engine::Hand::FindAll("freeCoins").at(0));
    // The button "Refill" appears at this position later. These taps must not press it.
    const Engine::Vector2 place{button.Center().x, button.Max().y - button.height / 8};
    for (int tap = 0; tap < 5; ++tap) {
        player.Hand().Tap(place);
        player.Wait(0.2);
    }
    EXPECT_EQ(Inventory().Coins(), 300);
    EXPECT_EQ(Lives().AvailableLives(), 4);
}

TEST_F(Purse, AKillAtAnyWriteLeavesEachPurchasePaidAndReceivedOrNeither) {
    player.ReachHub();
    Inventory().AddBoost(kEarlyBud, -1);
    Spend(-200);
    LoseLives(5);
    std::vector<std::array<int64_t, 3>> found;
    player.KillAtEachWrite(
        [&] {
            Inventory().PurchaseBoost(kEarlyBud, 3, 150);
            for (int tap = 0; tap < 2; ++tap)
                ActionDispatcher(player.Get<IUIActionRegistry>(), "RefillLives").TriggerAction();
        },
        [&] {
            player.ReachHub();
            found.push_back(
                {Inventory().Coins(), Inventory().BoostsOnHand(kEarlyBud), Lives().AvailableLives()});
        });
    const std::vector<std::array<int64_t, 3>> coinsBoostsLives = {{700, 0, 0}, {250, 3, 5}};
    found.erase(std::unique(found.begin(), found.end()), found.end());
    EXPECT_EQ(found, coinsBoostsLives);
}

TEST_F(Purse, LivesReturnOnTimeAfterAClockThatWasAheadIsCorrected) {
    constexpr double kYear = 365 * 86'400;
    for (const auto& [isFullBoot, ahead] : {std::pair{false, kYear}, {true, 2 * kYear}}) {
        player.UseFullBoot(isFullBoot);
        player.TurnClock(ahead);
        player.ReachHub();
        Lives().RefillLives({});
        LoseLives(1);
        player.TurnClock(-ahead);
        bool isToldTheTime = false;
        player.Get<ClientVariablesApi>().SyncClientVariables([&](const auto&) { isToldTheTime = true; });
        player.WaitUntil("the answer", [&] { return isToldTheTime; });
        player.Wait(2);
        EXPECT_THAT(player.Read("nextLife"), testing::StartsWith("19m"));
        player.Skip(1201);
        player.Wait(0.2);
        EXPECT_EQ(Lives().AvailableLives(), 5);
        player.Quit();
    }
}

TEST_F(Purse, ALifeReturnsWhileItsScreenIsOpen) {
    player.ReachHub();
    LoseLives(2);
    EXPECT_TRUE(player.Sees("nextLife"));
    player.SavePicture("hub-home-waiting");
    player.Skip(1201);
    player.Wait(0.2);
    EXPECT_EQ(Lives().AvailableLives(), 4);
    player.Skip(1201);
    player.Wait(0.2);
    EXPECT_EQ(player.Read("purse/lives"), "5");
    EXPECT_FALSE(player.Sees("nextLife"));
}

TEST_F(Purse, ABoostThatHasRunOutIsBoughtInThePreview) {
    OpenPreview();
    Inventory().AddBoost(kEarlyBud, -1);
    player.WaitFor("boostShopHint");
    player.SavePicture("hub-preview-no-boost");
    player.Tap("boost");
    player.WaitForScreen("boostOffer");
    player.SavePicture("hub-boost-offer");
    player.Tap("buyBoost");
    player.WaitFor("bought");
    player.WaitForScreen("noPopup");
    EXPECT_EQ(player.Read("purse/coins"), "350");
    EXPECT_EQ(player.Read("boostCount"), "3");

    EXPECT_TRUE(player.Sees("boostChosen")) << "it was bought to be taken along";
    player.Wait(0.5);
    player.SavePicture("hub-preview-boost");
    EXPECT_FALSE(player.Sees("boostHint")) << "a tap takes it away again";
    player.Tap("boost");
    player.WaitUntilGone("boostChosen");
    player.WaitFor("boostHint");
    player.Tap("boost");
    player.WaitFor("boostChosen");
}

TEST_F(Purse, ADoubleTapChoosesABoost) {
    OpenPreview();
    for (const char* place : {"boost", "boostHint"}) {
        const Engine::Vector2 point = Engine::Hand::PointOf(place);
        player.Hand().Tap(point);
        player.Wait(0.15);
        player.Hand().Tap(point);
        player.Wait(0.6);
        EXPECT_TRUE(player.Sees("boostChosen")) << place;
        player.Hand().Tap(point);
        player.WaitUntilGone("boostChosen");
        player.Wait(0.6);
    }
}

TEST_F(Purse, TheWordsBesideABoostChooseItTooAndTheEnterKeyOnlyPlays) {
    OpenPreview();
    player.Hand().Tap(Engine::Hand::PointOf("boostHint"));
    player.WaitFor("boostChosen");
    player.WaitFor("boostChosenHint");
    player.Wait(0.5);  // a tap right after the first one would be ignored
    player.Hand().Tap(Engine::Hand::PointOf("boostChosenHint"));
    player.WaitUntilGone("boostChosen");
    player.Tap("boost");
    player.WaitFor("boostChosen");
    player.Wait(0.5);
    player.Hand().PressKey(Engine::Key::Enter);
    player.WaitForScreen("combat");
    EXPECT_EQ(Inventory().BoostsOnHand(kEarlyBud), 0) << "the battle has used it";
}

TEST_F(Purse, ABoostThatWasNotBoughtIsNotSelectedWhenItArrivesAsAGift) {
    OpenPreview();
    Inventory().AddBoost(kEarlyBud, -1);
    player.Wait(0.2);
    player.Tap("boost");
    player.WaitForScreen("boostOffer");
    player.PressBack();
    player.WaitForScreen("noPopup");
    Inventory().AddBoost(kEarlyBud, 1);
    player.Wait(0.5);
    EXPECT_EQ(player.Read("boostCount"), "1");
    EXPECT_FALSE(player.Sees("boostChosen"));
}

TEST_F(Purse, ABoostThatIsTooDearHasNoBuyButtonAndAnInvalidOfferHasNoModel) {
    OpenPreview();
    Inventory().AddBoost(kEarlyBud, -1);
    Spend(351);
    player.Wait(0.2);
    player.Tap("boost");
    player.WaitFor("tooDear");
    player.SavePicture("hub-boost-too-dear");
    EXPECT_FALSE(player.Sees("buyBoost"));
    player.PressBack();
    player.WaitForScreen("noPopup");
    EXPECT_TRUE(player.IsOn("preview"));

    grovenova::Offer offer;
    for (const char* error : {"This is not an offer for a boost", "No definition found for unit ID 99999"}) {
        player.ExpectError(error);
        EXPECT_FALSE(BoostOfferModelFactory::Create(offer, "", player.Get<PlantStaticDataProvider>()));
        EXPECT_EQ(player.CountInLog(error), 1);
        offer.MutableReward()->MutableBoost()->SetBoostId(99999);
    }
}

TEST_F(Purse, ABoostIsOfferedWithTheServersTexts) {
    grovenova::StoreConfig config;
    grovenova::BoostOfferMapping& mapping = *config.MutableBoostOfferMappings()->Add();
    mapping.SetBoostUnitId(kEarlyBud);
    mapping.SetOfferId(1);
    grovenova::Offer& offer = *config.MutableOffers()->Add();
    offer.SetId(1);
    offer.SetName("Three radishes");
    offer.SetDescription("Fresh from the bed.");
    offer.MutableReward()->MutableBoost()->SetBoostId(kEarlyBud);
    player.Content().SetPart("StoreConfig", config.SerializeAsString());

    OpenPreview();
    Inventory().AddBoost(kEarlyBud, -1);
    player.Wait(0.2);
    player.Tap("boost");
    EXPECT_EQ(player.Read("boostName"), "Three radishes");
    EXPECT_EQ(player.Read("boostDescription"), "Fresh from the bed.");
}

TEST_F(Purse, HasScreensInEveryLanguage) {
    for (const std::string locale : {"es_ES", "ru_RU"}) {
        player.SetLocale(locale);
        OpenPreview();
        Inventory().AddBoost(kEarlyBud, -1);
        LoseLives(1);
        EXPECT_NE(player.Read("levelName"), "First Watch");
        player.SavePicture("hub-preview-" + locale);
        player.Tap("boost");
        EXPECT_NE(player.Read("boostName"), "Early Bud");
        player.SavePicture("hub-boost-offer-" + locale);
        player.Tap("closeBoost");
        player.Tap("purse/lives");
        player.WaitFor("refill");
        player.SavePicture("hub-refill-" + locale);
        player.Quit();
    }
}

TEST_F(Purse, TheTimeUntilTheNextLifeDoesNotCoverTheBoostInTheListOfLevels) {
    player.SetLocale("ru_RU");  // Russian has the longest texts for times
    player.ReachHub();
    LoseLives(1);
    player.Get<GameStateController>().TransitionTo(TallowGameStateId::LevelSelectHub);
    player.WaitForScreen("levelList");
    player.WaitFor("nextLife");
    const auto placeOf = [](const char* name) {
        return Engine::Canvas::ScreenRectOf(Engine::Hand::Find(name));
    };
    EXPECT_FALSE(placeOf("nextLife").Overlaps(placeOf("boost")));
}

}  // namespace
}  // namespace Tallow
