// Tests the buttons that cost the player something, such as gems. A tap counts only if the player can have
// seen the button. But a player who is in a hurry must not have to wait long.

#include "app/clubs/Clubs_testing.h"
#include "app/haste/HastyFinger_testing.h"
#include "app/hud/Hud_testing.h"
#include "app/store/Store_testing.h"
#include "client/boot/accounts/linked/Authenticators.h"
#include "client/meta/economy/PlayerLivesDataManager.h"
#include "client/meta/progression/TrackController.h"
#include "client/meta/units/plants/PlantDataManager.h"
#include "engine/core/Time.h"
#include "sdk/kestrel/identity/IdentityControl.h"
#include "server/PlayerStore.h"
#include "simcore/messages/CheatLoseGameMessage.proto.h"

namespace Tallow {
namespace {

const auto kTapIntervals = testing::Values(0.15, 0.3, 0.5);  // in seconds

// The last button of `way` costs the player something. The buttons before it open its window.
//
// Taps the last button while the window is still opening. This tap must cost nothing, because the player
// can't have seen the button yet. Then taps the button every `interval` seconds: within a second, a tap must
// count. `owned` returns what the player has.
void ExpectOnlySeenButtonsToCount(Player& player, double interval, const std::vector<std::string>& way,
                                  const std::function<std::string()>& owned) {
    player.NeedFastAnswers();
    const std::string& last = way.back();
    SCOPED_TRACE(last);
    const std::string before = owned();
    for (size_t i = 0; i + 1 < way.size(); ++i)
        player.Tap(way[i]);
    player.WaitUntil(last, [&] { return HastyFinger::IsInSight(last); });
    player.Wait(0.1);
    const double start = Engine::Time::Real();
    player.Hand().Tap(HastyFinger::RectOf(last).Center());
    player.Wait(0.2);
    EXPECT_EQ(owned(), before) << "lost by a tap that nobody can have meant";

    double lastTap = start;
    while (HastyFinger::IsInSight(last) && owned() == before && lastTap < start + 5) {
        lastTap = Engine::Time::Real();
        player.Hand().Tap(HastyFinger::RectOf(last).Center());
        player.Wait(interval - 2 * Player::kFrameTime);  // a tap takes two frames
    }
    EXPECT_LT(lastTap - start, 1) << "the button seems to be locked";
    player.WaitUntil("the effect", [&] { return owned() != before; });
}

struct CostlyTapsInABattle : HudTest, testing::WithParamInterface<double> {
    void ExpectNoUnseenLoss(const std::vector<std::string>& way, const std::function<std::string()>& owned) {
        ExpectOnlySeenButtonsToCount(player, GetParam(), way, owned);
    }
    static std::string Battle() { return IsInBattle() && Phase() != "GameOver" ? "a battle" : "none"; }
    static std::string Coins() { return std::to_string(Inventory().Coins()); }
    static std::string Level() {
        return std::to_string(Player::Get<TrackController>().GetCurrentLevelNumber());
    }
};

TEST_P(CostlyTapsInABattle, QuitIt) {
    EnterPractice();
    ExpectNoUnseenLoss({"pause", "quit", "option1"}, Battle);
}

TEST_P(CostlyTapsInABattle, GiveItUpAtTheDoor) {
    EnterPractice();
    SpawnZombie(kWalker, {2, 0});
    ExpectNoUnseenLoss({"giveUp", "option1"}, Battle);
}

TEST_P(CostlyTapsInABattle, BuyABoost) {
    EnterPractice();
    SetCoins(1000);
    SetBoosts(kFirstBoost, 0);
    ExpectNoUnseenLoss({"boost0/buy", "buyBoost"}, Coins);
}

TEST_P(CostlyTapsInABattle, SkipTheLevelAfterALoss) {
    player.ReachHub();
    Player::Get<TrackController>().SwitchLevel(13);
    Player::Get<TrackController>().EnterCurrentLevel();
    WaitUntilRunning();
    Cheat<CheatLoseGameMessage>();
    ExpectNoUnseenLoss({"skip", "option1"}, Level);
}

TEST_P(CostlyTapsInABattle, RefillTheLivesOnTheWayThere) {
    player.ReachHub();
    SetCoins(1000);
    auto& lives = Player::Get<IPlayerLivesDataManager>();
    while (lives.AvailableLives() > 0)
        lives.ConsumeOneLife();
    player.Tap("openPreview");
    ExpectNoUnseenLoss({"play", "refill"}, Coins);
}
INSTANTIATE_TEST_SUITE_P(, CostlyTapsInABattle, kTapIntervals);

struct CostlyTapsInTheStore : StoreTest, testing::WithParamInterface<double> {};

TEST_P(CostlyTapsInTheStore, PayForSeedsAndGems) {
    OpenStore();
    for (const char* offer : {"seeds_burrbow", "gems_100"}) {
        const std::string buy = Card(offer) + "/buy";
        ScrollTo(buy);
        ExpectOnlySeenButtonsToCount(player, GetParam(), {buy, "confirm"},
                                     [] { return std::to_string(Balance()); });
        AcceptThanks();
    }
}
INSTANTIATE_TEST_SUITE_P(, CostlyTapsInTheStore, kTapIntervals);

struct CostlyTapsAmongOthers : ClubsTest, testing::WithParamInterface<double> {
    static int64_t SeedCount() {
        int64_t seeds = 0;
        for (const char* plant : {"burrbow", "barrichoke", "lampberry"})
            seeds += Player::Get<PlantDataManager>()
                         .GetPlantInfoBySeedItemAlias(std::string(plant) + "_SEED")
                         ->SeedCount;
        return seeds;
    }
    void ExpectNoUnseenLoss(const std::vector<std::string>& way, const std::function<std::string()>& owned) {
        ExpectOnlySeenButtonsToCount(player, GetParam(), way, owned);
    }
};

TEST_P(CostlyTapsAmongOthers, GiveSeedsAway) {
    StartInClub();
    player.Tap("seedsTab");
    ExpectNoUnseenLoss({"give", "confirmDonation"}, [] { return std::to_string(SeedCount()); });
}

TEST_P(CostlyTapsAmongOthers, GiveAsManySeedsAsWereJustChosen) {
    StartInClub();
    player.Tap("seedsTab");
    player.Tap("give");
    player.WaitFor("fewer");
    const int64_t before = SeedCount();
    for (int tap = 0; tap < 3; ++tap) {
        player.Hand().Tap("fewer");
        player.Wait(GetParam());
    }
    player.Wait(0.5);
    player.Hand().Tap("confirmDonation");
    player.WaitUntilGone("confirmDonation");
    EXPECT_EQ(SeedCount(), before - 1);
}

TEST_P(CostlyTapsAmongOthers, ThrowAMemberOutOfTheClubAndLeaveIt) {
    StartInClub();
    KestrelClubs::SetRole("club-1", OwnId(), "Leader");
    player.WaitFor("openJoinRequests");
    player.Tap("membersTab");
    TapBeside("memberName", "Old Turnip", "memberMenu");
    ExpectNoUnseenLoss({"kick/_button", "option1"},
                       [] { return std::to_string(KestrelClubs::MembershipOf(OwnId()).memberIds.size()); });
    ExpectNoUnseenLoss({"leaveClub", "option1"}, ClubId);
}

TEST_P(CostlyTapsAmongOthers, LogOutOfAnAccount) {
    player.ReachHub();
    player.Navigate("enter_settings");
    player.Tap("openAccounts");
    player.Tap("email");
    Fill("emailInput", "ivy@example.org");
    player.Tap("sendCode");
    player.WaitFor("codeInput");
    Fill("codeInput", Kestrel::Control::CodeInTheMail());
    player.Tap("confirmCode");
    player.Tap("loginDone");
    player.WaitForScreen("linkedAccounts");
    ExpectNoUnseenLoss({"email", "logOut"}, [] {
        const bool isLinked = Player::Get<AuthenticatorController>().IsLoggedIn(
            SecondaryAuthenticatorType::AuthenticatorLantern);
        return std::string(isLinked ? "linked" : "none");
    });
}
INSTANTIATE_TEST_SUITE_P(, CostlyTapsAmongOthers, kTapIntervals);

}  // namespace
}  // namespace Tallow
