#include "app/Player_testing.h"
#include "client/meta/economy/PlayerInventoryDataManager.h"
#include "client/meta/liveops/events/EventApi.h"
#include "client/meta/liveops/events/EventController.h"
#include "client/meta/liveops/rewards/RewardSequenceController.h"
#include "client/meta/progression/TrackController.h"

namespace Tallow {
namespace {

class Events : public PlayerTest {
  protected:
    static constexpr double kWeek = 7 * 24 * 3600;

    void SetUp() override { player.SetThrottle("Events", true); }

    void Join() {
        player.ReachHub();
        player.Tap("joinEvent");
        player.WaitUntilGone("joinEvent");
    }
    void Win(int battles = 1) {
        for (int i = 0; i < battles; ++i)
            Player::Get<EventApi>().FakeServerHandleBattleWon();
    }
    void ShowFirstReward() {
        Player::Get<RewardSequenceController>().SetRewardMomentToShow(
            Player::Get<EventController>().GetEventRewards().at(0));
        player.Navigate("show_event_rewards");
    }
    static int64_t Coins() { return Player::Get<IPlayerInventoryDataManager>().Coins(); }
};

TEST_F(Events, AnnounceThemselvesOnceAndThenStandOnTheHub) {
    player.ReachHub();
    player.WaitFor("joinEvent");
    EXPECT_FALSE(player.Sees("eventProgress"));
    player.SavePicture("event-start");
    player.Tap("joinEvent");
    EXPECT_EQ(player.Read("eventProgress"), "0 / 8");

    player.Quit();
    player.ReachHub();
    EXPECT_EQ(player.Read("eventProgress"), "0 / 8");
    EXPECT_FALSE(player.Sees("joinEvent"));
}

TEST_F(Events, PayAMilestoneOnce) {
    player.SetLocale("ru_RU");
    Join();
    const int64_t before = Coins();
    Win();
    EXPECT_EQ(player.Read("eventProgress"), "1 / 8");
    ShowFirstReward();
    EXPECT_EQ(player.Read("eventRewards/name"), "Монеты");
    EXPECT_EQ(Coins(), before);
    player.Tap("claimEventRewards");
    EXPECT_EQ(Coins(), before + 100);

    Win(3);
    player.WaitUntilGone("claimEventRewards");
    player.SavePicture("event-panel");
    ShowFirstReward();
    player.SavePicture("event-rewards");
    player.Tap("claimEventRewards");
    player.Tap("event");
    player.WaitFor("closeEventInfo");
    player.SavePicture("event-info");
    player.PressBack();
    player.Navigate("open_event_hub");
    player.SavePicture("event-hub");

    player.Quit();
    player.ReachHub();
    EXPECT_EQ(Coins(), before + 250);
}

TEST_F(Events, PayAtTheNextStartWhatAKillLeftUnclaimed) {
    Join();
    const int64_t before = Coins();
    const int64_t boosts = Player::Get<IPlayerInventoryDataManager>().BoostsOnHand(120);
    Win(4);
    player.Wait(1);
    player.Kill();

    player.ReachHub();
    EXPECT_EQ(Coins(), before + 250);
    EXPECT_EQ(Player::Get<IPlayerInventoryDataManager>().BoostsOnHand(120), boosts + 1);
    EXPECT_FALSE(Player::Get<EventController>().HasEventRewards());
}

TEST_F(Events, SayGoodbyeAWeekLaterAndBeginAnew) {
    Join();
    Win();
    player.Skip(kWeek);
    player.Wait(1);
    EXPECT_FALSE(
        player.Sees("eventProgress"));  // the timer has found the new one, which is not announced yet

    player.Quit();
    player.ReachHub();
    player.WaitFor("leaveEvent");
    player.SavePicture("event-end");
    player.PressBack();
    player.WaitFor("joinEvent");
    player.PressBack();
    EXPECT_EQ(player.Read("eventProgress"), "0 / 8");
    EXPECT_FALSE(player.Sees("leaveEvent"));
}

TEST_F(Events, SayGoodbyeOnTheLevelPreviewAlike) {
    Join();
    player.Skip(kWeek);
    player.Tap("openPreview");
    player.Tap("leaveEvent");
    player.Tap("joinEvent");
    player.WaitUntilGone("joinEvent");
    EXPECT_TRUE(player.IsOn("preview"));
}

TEST_F(Events, SwitchedOffStillLetAWinAdvanceTheTrack) {
    player.SetThrottle("Events", false);
    player.ReachHub();
    int completed = Player::Get<TrackController>().GetCurrentLevelNumber();
    Win();
    EXPECT_EQ(Player::Get<TrackController>().GetCurrentLevelNumber(), completed + 1);
    EXPECT_FALSE(Player::Get<EventController>().HasEventRewards());
    EXPECT_FALSE(player.Sees("joinEvent"));
}

}  // namespace
}  // namespace Tallow
