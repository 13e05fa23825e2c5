// A player may keep tapping without looking. A button that appears under the finger must ignore all taps
// until the player can have seen it, and then accept the next tap.

#include "app/haste/HastyFinger_testing.h"
#include "app/hud/Hud_testing.h"
#include "app/Pupil.h"
#include "app/store/Store_testing.h"
#include "client/combat/presentation/puppets/CombatScenePuppets.h"
#include "client/foundation/util/GlobalDataTransfer.h"
#include "client/meta/economy/PlayerLivesDataManager.h"
#include "client/meta/liveops/events/EventApi.h"
#include "client/meta/liveops/toasts/ToastController.h"
#include "client/meta/progression/TrackController.h"
#include "client/meta/units/details/UnitDetailsConfigs.h"
#include "client/ui/scrolling/TallowScrollRect.h"
#include "client/ui/stately/INavigationService.h"
#include "engine/core/Time.h"
#include "server/OfferFile.proto.h"
#include "server/owned/Owned.h"
#include "server/PlayerFile.proto.h"
#include "server/PlayerStore.h"

namespace Tallow {
namespace {

// Matches a time of `notBefore` to 2 seconds: how long a HastyFinger tapped until the game reacted.
auto IsHeard(double notBefore = 0) { return testing::AllOf(testing::Ge(notBefore), testing::Lt(2)); }
// Like IsHeard, for a button that appears under the tapping finger. If less than 0.4 seconds pass between two
// taps, the button ignores the finger for a second, so that the player can see the button first.
auto IsHeardHere(double pace) { return IsHeard(pace < 0.4 ? 1 : 0); }

const auto kPaces = testing::Values(0.15, 0.3, 0.45);  // seconds from tap to tap

struct WaysForward : HudTest, testing::WithParamInterface<double> {
    static constexpr int32_t kEarlyBud = 123;

    // Taps through all speeches, line by line, and does what the tutorial's arrow shows.
    void FollowUntil(const std::function<bool()>& isOver) {
        while (!isOver()) {
            finger.MoveTo({640, 450});
            const std::string line = Line();
            if (!line.empty())
                EXPECT_THAT(finger.TapUntil([&] { return Line() != line; }), IsHeard()) << line;
            else if (const auto step = player.Sees("tutorialArrow") ? pupil.Look() : std::nullopt)
                pupil.Do(*step);
            else
                finger.Frame();
        }
    }
    static std::string Line() {
        if (!HastyFinger::IsInSight("tapSign") && !HastyFinger::IsInSight("narrativeVeil")) return "";
        return Engine::Hand::Read(HastyFinger::IsInSight("speech") ? "speech" : "overlayText");
    }

    HastyFinger finger{player, GetParam()};
    Pupil pupil{player};
};

TEST_P(WaysForward, AnswerAFingerThatTapsOnAndOn) {
    player.ReachHub();
    FollowUntil([] { return HastyFinger::IsInSight("openPreview"); });
    EXPECT_THAT(finger.Take("openPreview"), IsHeard());
    EXPECT_THAT(finger.TakeHere("play"), IsHeardHere(GetParam()));
    FollowUntil([] { return IsInBattle() && Scene().IsRunning() && PlantOn({2, 1}) == kShooter; });
    Scene().WinGame();
    EXPECT_THAT(finger.Take("collect"), IsHeard(0.75));

    Player::Get<TrackController>().SwitchLevel(6);  // the first level without a tutorial
    SetBoosts(kEarlyBud, 0);
    EXPECT_THAT(finger.Take("boost"), IsHeard());
    EXPECT_THAT(finger.Take("closeBoost", HastyFinger::RectOf("closePreview")), IsHeard());
    EXPECT_THAT(finger.TakeHere("closePreview"), IsHeardHere(GetParam()));
    player.WaitForScreen("home");
    EXPECT_THAT(finger.Take("openPreview"), IsHeard());
    EXPECT_THAT(finger.TakeHere("play"), IsHeardHere(GetParam()));
    FollowUntil([] { return IsInBattle() && Scene().IsRunning(); });
    ReturnToHub();

    EnterPractice();
    TapPacket(0);
    player.Tap("pause");
    EXPECT_THAT(finger.Take("resume"), IsHeard(0.15));
    const size_t units = Context().Puppets->GetAllUnits().size();
    const auto isPlanted = [&] { return Context().Puppets->GetAllUnits().size() > units; };
    EXPECT_THAT(finger.TapUntil(isPlanted), IsHeard()) << "on the lawn under \"Resume\"";
    SpawnZombie(kWalker, {2, 0});
    EXPECT_THAT(finger.Take("goOn"), IsHeard(1)) << "it costs coins";
}
INSTANTIATE_TEST_SUITE_P(, WaysForward, kPaces);

struct HasteInBattle : HudTest, testing::WithParamInterface<double> {
    HastyFinger finger{player, GetParam()};
};

TEST_P(HasteInBattle, QuitsNoBattleThatPausesByItself) {
    EnterPractice();
    const auto pause = [&] {
        for (const auto event :
             {Engine::InputEvent::Kind::FocusLost, Engine::InputEvent::Kind::FocusGained}) {
            Engine::Input::Post({.kind = event});
            player.Frame();
        }
        player.WaitFor("quit");
    };
    const auto goOnByKey = [&] {
        player.Wait(0.5);
        player.Hand().PressKey(Engine::Key::Enter);
        WaitForPhase("RunningGame", 1);
    };
    TapPacket(0);
    pause();
    player.Hand().Tap("quit");  // meant for the lawn, but the pause panel has just opened over it
    player.Hand().PressKey(Engine::Key::Enter);
    EXPECT_TRUE(player.Sees("paused"));
    goOnByKey();
    player.Tap("pause");
    goOnByKey();
    pause();
    EXPECT_THAT(finger.Take("quit"), IsHeard(0.15));
    EXPECT_THAT(finger.Take("option1"), IsHeard(0.5));
    EXPECT_THAT(finger.Take("leave"), IsHeard(0.75));
}

TEST_P(HasteInBattle, RefillsNoLivesRightAfterAGiftOfCoins) {
    player.ReachHub();
    Player::Get<IPlayerLivesDataManager>().ConsumeOneLife();
    SetCoins(150);
    player.Tap("purse/lives");
    player.WaitFor("refill");
    player.Wait(2);
    player.Tap("freeCoins");
    player.WaitUntilGone("freeCoins");
    const int64_t coins = Inventory().Coins();
    player.Wait(GetParam());
    player.Hand().Tap("refill");
    EXPECT_EQ(Inventory().Coins(), coins);
    player.Tap("refill");
    EXPECT_LT(Inventory().Coins(), coins);
}

TEST_P(HasteInBattle, SwitchesNoConsentThatHasJustComeUpUnderTheFinger) {
    player.UseFullBoot();
    player.ReachHub();
    player.Tap("openSettings");
    finger.Take("openPrivacy");
    EXPECT_THAT(finger.TapUntil([&] { return player.Sees("ownAds/_off"); }), IsHeard(0.5));
}

TEST_P(HasteInBattle, MissesNoEventThatIsAnnouncedAfterAWin) {
    player.SetThrottle("Events", true);
    player.ReachHub();
    for (int win = 0; win < 4; ++win)
        Player::Get<EventApi>().FakeServerHandleBattleWon();
    EnterPractice();
    Scene().WinGame();
    EXPECT_THAT(finger.Take("collect"), IsHeard(0.75));
    EXPECT_THAT(finger.Take("joinEvent"), IsHeard(0.75));
}
INSTANTIATE_TEST_SUITE_P(, HasteInBattle, kPaces);

struct HasteInStore : StoreTest, testing::WithParamInterface<double> {
    HastyFinger finger{player, GetParam()};
};

TEST_P(HasteInStore, BuysNoUpgradeAtAPriceThatHasJustCome) {
    player.ReachHub();
    player.Tap("openCollection");
    SetBalance("Coins", 10'000);
    ChangePlayer([](GameServer::PlayerFile& file) { GameServer::Owned(file).AddItems("burrbow_seed", 500); });
    Fetch();
    ShowUnitDetailsConfig{2, true}.Open(Player::Get<IGlobalDataTransfer>(),
                                        Player::Get<INavigationService>());
    EXPECT_THAT(finger.Take("levelUp"), IsHeard());
    EXPECT_THAT(finger.TakeHere("levelUp"), IsHeardHere(GetParam()));

    player.Wait(1);
    int64_t acorns = Balance("Coins");
    const auto isPaid = [&] { return Balance("Coins") < acorns; };
    player.Tap("levelUp");
    player.WaitUntil("the next price", isPaid);
    acorns = Balance("Coins");
    for (double time = GetParam(); time < 0.9; time += GetParam()) {
        player.Wait(GetParam());
        player.Hand().PressKey(Engine::Key::Enter);
    }
    EXPECT_EQ(Balance("Coins"), acorns);
    player.Wait(1);
    player.Hand().PressKey(Engine::Key::Enter);
    player.WaitUntil("the next level", isPaid);
}
INSTANTIATE_TEST_SUITE_P(, HasteInStore, kPaces);

using SlowDoubleTap = StoreTest;

TEST_F(SlowDoubleTap, OnAPriceForMoneyPaysNothingIfTheConfirmationOpensUnderTheFinger) {
    // Sell only one pack of gems. Its card is then in the middle of the screen, where the confirmation opens.
    for (GameServer::OfferEntry& offer : *player.Content().storeOffers->MutableOffers())
        if (offer.Type() == "GemPacks") offer.SetOnlyWhenGranted(offer.Alias() != "gems_550");
    OpenStore();
    const std::string price = Card("gems_550") + "/buy";
    ScrollTo(price);
    player.Tap(price);
    player.WaitFor("confirm");
    const Engine::Vector2 place = HastyFinger::RectOf("confirm").Center();
    player.Tap("cancelPurchase");
    player.WaitForScreen("noPurchase");

    auto* shelves = Engine::Hand::Find("shelves").Get<TallowScrollRect>();
    for (int step = 100; step >= 0 && !HastyFinger::RectOf(price).Contains(place); --step) {
        shelves->SetNormalizedPosition(Engine::Axis::Vertical, step / 100.f);
        player.Frame();
    }
    player.Wait(2);
    for (int tap = 0; tap < 2; ++tap) {
        player.Hand().Tap(place);
        player.Wait(0.65);
    }
    player.Wait(1);
    EXPECT_EQ(Balance(), 100);
    player.Hand().Tap(place);
    AcceptThanks();
    EXPECT_EQ(Balance(), 650);
}

using HasteAtTheFirstStart = StoreTest;

TEST_F(HasteAtTheFirstStart, ConfirmsNoAgeAsSoonAsTheQuestionAppears) {
    player.UseFullBoot();
    player.Start();
    player.WaitUntil("the age gate", [] { return Engine::Hand::CanTouch("ageSlider"); });
    player.Hand().Tap("ageSlider");
    player.Hand().Tap("confirmAge");
    player.Wait(0.6);
    EXPECT_TRUE(player.IsOn("ageGate"));
    player.Hand().Tap("confirmAge");
    player.WaitUntil("the end of the age gate", [&] { return !player.IsOn("ageGate"); });
}

TEST_F(HasteAtTheFirstStart, AgreesToNothingThatHasJustOpened) {
    player.UseFullBoot();
    player.Start();
    player.PassAgeGate(15);
    for (const char* button : {"acceptConsent", "accept"}) {
        SCOPED_TRACE(button);
        player.WaitUntil("its first moment", [&] { return Engine::Hand::CanTouch(button); });
        player.Hand().Tap(button);
        player.Wait(1);
        EXPECT_TRUE(HastyFinger::IsInSight(button));
        player.Hand().Tap(button);
        player.WaitUntilGone(button);
    }
    player.WaitForScreen("landing");
}

using HastyEscapes = StoreTest;

TEST_F(HastyEscapes, LeadHomeFromTheStoreAndAskWhetherToQuitOnlyAfterAPause) {
    OpenStore();
    const auto press = [&](int times) {
        for (; times > 0; --times) {
            player.Hand().PressKey(Engine::Key::Escape);
            player.Wait(0.4);
        }
        return player.Sees("option2");
    };
    EXPECT_FALSE(press(6));
    EXPECT_TRUE(player.IsOn("home"));
    player.Wait(0.6);
    EXPECT_TRUE(press(1));
    EXPECT_FALSE(press(2));
}

using HeldFinger = StoreTest;

TEST_F(HeldFinger, PaysForNothingThatItPressedUnseenWhateverGoesMeanwhile) {
    OpenStore();
    const std::string buy = Card("gems_100") + "/buy";
    ScrollTo(buy);
    Player::Get<ToastController>().AddToast(ToastType::VideoAdWatched);
    player.WaitFor("toastTitle");
    player.Wait(2.5);
    player.Hand().Tap(buy);
    player.WaitFor("confirm");
    player.Hand().Press(HastyFinger::RectOf("confirm").Center());
    EXPECT_TRUE(player.Sees("toastTitle"));
    player.Wait(2);
    EXPECT_FALSE(player.Sees("toastTitle"));
    player.Hand().Release();
    player.Wait(1);
    EXPECT_EQ(Balance(), 100);
    player.Tap("confirm");
    AcceptThanks();
}

TEST_F(HeldFinger, PaysNoPriceThatHasChangedUnderIt) {
    OpenStore();
    TapBuy("seeds_burrbow");
    player.Wait(2);
    ChangeOffer("seeds_burrbow",
                [](GameServer::OfferEntry& offer) { offer.MutablePrices()->Mutable(0)->SetAmount(90); });
    Fetch();
    player.Hand().Tap("confirm");
    player.Wait(1);
    EXPECT_EQ(Balance(), 100);
    player.Tap("confirm");
    AcceptThanks();
    EXPECT_EQ(Balance(), 10);
}

}  // namespace
}  // namespace Tallow
