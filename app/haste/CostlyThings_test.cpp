// The player taps at a steady pace without looking, and each tap hits the next of the buttons that together
// cost the player something, such as gems. Nothing may be lost that way. Upgrades are
// missing here, because players tap these repeatedly on purpose.

#include "app/clubs/Clubs_testing.h"
#include "app/haste/HastyFinger_testing.h"
#include "app/hud/Hud_testing.h"
#include "app/store/Store_testing.h"
#include "client/boot/accounts/linked/Authenticators.h"
#include "client/meta/economy/PlayerLivesDataManager.h"
#include "client/meta/progression/TrackController.h"
#include "engine/core/Time.h"
#include "sdk/kestrel/identity/IdentityControl.h"
#include "server/PlayerStore.h"
#include "simcore/messages/CheatLoseGameMessage.proto.h"

namespace Tallow {
namespace {

constexpr double kCalm = 0;                                   // the player looks first, and then taps once
const auto kTapIntervals = testing::Values(kCalm, 0.3, 1.0);  // in seconds

// Expects that taps every `interval` seconds cost the player nothing, and that a calm tap afterwards works.
// way: the buttons that lead to the loss; a tap on the last button causes the loss. owned: returns what the
// player has.
void ExpectOnlyACalmTapToCount(Player& player, double interval, const std::vector<std::string>& way,
                               const std::function<std::string()>& owned) {
    SCOPED_TRACE(way.back());
    const auto waitForSightOf = [&](const std::string& button) {
        player.WaitUntil(button, [&] { return HastyFinger::IsInSight(button); });
    };
    const std::string before = owned();
    if (interval != kCalm) {
        waitForSightOf(way.front());
        Engine::Vector2 point;
        for (const double end = Engine::Time::Real() + 8; Engine::Time::Real() < end;) {
            player.Wait(interval - 2 * Player::kFrameTime);  // a tap takes two frames
            const auto button = std::find_if(way.rbegin(), way.rend(), Engine::Hand::CanTouch);
            if (button != way.rend()) point = Engine::Hand::PointOf(*button);
            player.Hand().Tap(point);
            ASSERT_EQ(owned(), before) << "lost by a tap every " << interval << " s";
        }
    }
    if (!HastyFinger::IsInSight(way.back())) {
        for (size_t i = 0; i + 1 < way.size(); ++i)
            player.Tap(way[i]);
        waitForSightOf(way.back());
    }
    player.Wait(1.25);
    player.Hand().Tap(way.back());
    player.Wait(2);
    EXPECT_NE(owned(), before) << "a calm tap does nothing";
}

struct BlindTapsInABattle : HudTest, testing::WithParamInterface<double> {
    void ExpectNoLoss(const std::vector<std::string>& way, const std::function<std::string()>& owned) {
        ExpectOnlyACalmTapToCount(player, GetParam(), way, owned);
    }
    static std::string Battle() { return IsInBattle() && Phase() != "GameOver" ? "a battle" : "none"; }
    static std::string Coins() { return std::to_string(Inventory().Coins()); }
    static std::string Level() {
        return std::to_string(Player::Get<TrackController>().GetCurrentLevelNumber());
    }
};

TEST_P(BlindTapsInABattle, DoNotQuitIt) {
    EnterPractice();
    ExpectNoLoss({"pause", "quit", "option1"}, Battle);
}

TEST_P(BlindTapsInABattle, DoNotGiveItUpAtTheDoor) {
    EnterPractice();
    SpawnZombie(kWalker, {2, 0});
    ExpectNoLoss({"giveUp", "option1"}, Battle);
}

TEST_P(BlindTapsInABattle, BuyNoBoost) {
    EnterPractice();
    SetCoins(1000);
    SetBoosts(kFirstBoost, 0);
    ExpectNoLoss({"boost0/buy", "buyBoost"}, Coins);
}

TEST_P(BlindTapsInABattle, SkipNoLevelAfterALoss) {
    player.ReachHub();
    Player::Get<TrackController>().SwitchLevel(13);
    Player::Get<TrackController>().EnterCurrentLevel();
    WaitUntilRunning();
    Cheat<CheatLoseGameMessage>();
    ExpectNoLoss({"skip", "option1"}, Level);
}

TEST_P(BlindTapsInABattle, RefillNoLivesOnTheWayThere) {
    player.ReachHub();
    SetCoins(1000);
    auto& lives = Player::Get<IPlayerLivesDataManager>();
    while (lives.AvailableLives() > 0)
        lives.ConsumeOneLife();
    player.Tap("openPreview");
    ExpectNoLoss({"play", "refill"}, Coins);
}
INSTANTIATE_TEST_SUITE_P(, BlindTapsInABattle, kTapIntervals);

struct BlindTapsInTheStore : StoreTest, testing::WithParamInterface<double> {};

TEST_P(BlindTapsInTheStore, PayForNothing) {
    OpenStore();
    for (const char* offer : {"seeds_burrbow", "gems_100"}) {
        const std::string buy = Card(offer) + "/buy";
        ScrollTo(buy);
        ExpectOnlyACalmTapToCount(player, GetParam(), {buy, "confirm"},
                                  [] { return std::to_string(Balance()); });
        AcceptThanks();
    }
}
INSTANTIATE_TEST_SUITE_P(, BlindTapsInTheStore, kTapIntervals);

struct BlindTapsAmongOthers : ClubsTest, testing::WithParamInterface<double> {
    void ExpectNoLoss(const std::vector<std::string>& way, const std::function<std::string()>& owned) {
        ExpectOnlyACalmTapToCount(player, GetParam(), way, owned);
    }
};

TEST_P(BlindTapsAmongOthers, ThrowNobodyOutOfAClubAndLeaveNone) {
    StartInClub();
    KestrelClubs::SetRole("club-1", OwnId(), "Leader");
    player.WaitFor("openJoinRequests");
    player.Tap("membersTab");
    TapBeside("memberName", "Old Turnip", "memberMenu");
    ExpectNoLoss({"kick/_button", "option1"},
                 [] { return std::to_string(KestrelClubs::MembershipOf(OwnId()).memberIds.size()); });
    ExpectNoLoss({"leaveClub", "option1"}, ClubId);
}

TEST_P(BlindTapsAmongOthers, LogOutOfNoAccount) {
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
    ExpectNoLoss({"email", "logOut"}, [] {
        const bool isLinked = Player::Get<AuthenticatorController>().IsLoggedIn(
            SecondaryAuthenticatorType::AuthenticatorLantern);
        return std::string(isLinked ? "linked" : "none");
    });
}
INSTANTIATE_TEST_SUITE_P(, BlindTapsAmongOthers, kTapIntervals);

}  // namespace
}  // namespace Tallow
