#include "app/Player_testing.h"
#include "client/foundation/files/PlayerFiles.h"
#include "client/gameflow/machine/GameStateController.h"
#include "client/meta/economy/PlayerInventoryDataManager.h"
#include "client/meta/liveops/rewards/RewardsApi.h"
#include "client/meta/progression/TrackController.h"
#include "client/persistence/files/IFilePaths.h"
#include "combat/schemas/shared/Track.proto.h"
#include "engine/platform/Screen.h"
#include "engine/pointer/Hand.h"
#include "engine/ui/Canvas.h"

namespace Tallow {
namespace {

using testing::HasSubstr;

struct Track : PlayerTest {
    TrackController& Tracks() { return player.Get<TrackController>(); }
    void OpenPreview() {
        player.Tap("openPreview");
        player.WaitForScreen("preview");
    }
    void GoHome() {
        player.Tap("closePreview");
        player.WaitForScreen("home");
    }
    void WinLastLevel() {
        Tracks().SwitchLevel(Tracks().CurrentTrackDefinition()->Levels().size());
        Tracks().RegisterLevelComplete(EndCombatCause::Won);
    }
};

TEST_F(Track, EveryLevelOfEveryTrackHasItsPreview) {
    player.ReachHub();
    OpenPreview();
    int hardLevels = 0;
    for (const TrackDefinition& track : Tracks().Tracks().Tracks()) {
        Tracks().SwitchTrack(track.TrackId());
        for (int level = 1; level <= track.Levels().size(); ++level) {
            Tracks().SwitchLevel(level);
            player.Wait(0.3);
            EXPECT_THAT(player.Read("levelName"), testing::Not(HasSubstr("_"))) << level;
            if (!player.Sees("hard")) continue;
            player.SavePicture("hub-preview-hard-" + std::to_string(++hardLevels));
        }
    }
    EXPECT_GT(hardLevels, 0);

    Tracks().SwitchTrack(Tracks().Tracks().Tracks()[0].TrackId());
    Tracks().SwitchLevel(1);
    player.Wait(0.3);
    player.Tap("team/about");
    player.Wait(0.5);
    EXPECT_EQ(player.Read("tooltipText"), "Shoots burrs down its lane.");
}

TEST_F(Track, AfterTheFirstTrackThePlayerCanOpenTheOtherTrackAndTheListOfLevels) {
    player.ReachHub();
    OpenPreview();
    EXPECT_FALSE(player.Sees("switchTrack") || player.Sees("allLevels"));
    GoHome();
    EXPECT_FALSE(player.Sees("risenSun"));

    WinLastLevel();
    player.Wait(1);
    EXPECT_TRUE(player.Sees("risenSun"));
    Engine::Screen::Resize(1024, 768);
    player.Wait(0.1);
    const Engine::Rect sun = Engine::Canvas::ScreenRectOf(Engine::Hand::Find("risenSun"));
    EXPECT_LT(sun.Max().x, 1024);
    // Only the sun's halo may reach up to the buttons.
    EXPECT_LT(sun.At({0, 0.7f}).y, Engine::Canvas::ScreenRectOf(Engine::Hand::Find("openSettings")).Min().y);
    player.SavePicture("hub-home-complete-narrow");
    Engine::Screen::Resize(1280, 720);
    player.Wait(0.1);
    player.SavePicture("hub-home-complete");
    player.Tap("openPreview");
    player.WaitForScreen("lmtComplete");
    player.Wait(1);
    player.SavePicture("hub-track-complete");
    player.Tap("playAgain");
    player.WaitForScreen("levelList");
    player.SavePicture("hub-level-list");
    EXPECT_EQ(player.Read("trackName"), "The Long Night");
    EXPECT_EQ(player.Read("name"), "1. First Watch");
    const auto countListed = [] { return Engine::Hand::FindAll("enterLevel").size(); };
    const size_t won = Tracks().CurrentTrackDefinition()->Levels().size();
    EXPECT_EQ(countListed(), won) << "a win in the list would not count for the other track";
    player.Tap("boost");
    player.WaitFor("boostChosen");
    player.Tap("closeLevels");

    player.WaitForScreen("home");
    player.Tap("openPreview");
    player.WaitForScreen("lmtComplete");
    const std::string otherTrack = player.Read("nextTrack");
    player.Tap("nextTrack");
    player.Wait(2);
    EXPECT_EQ("Go to “" + Tracks().CurrentTrackDefinition()->Name() + "”", otherTrack);
    OpenPreview();
    EXPECT_TRUE(player.Sees("play"));
    player.SavePicture("hub-preview-switch");
    Tracks().RegisterLevelComplete(EndCombatCause::Won);
    player.Tap("switchTrack");
    player.Wait(2);
    player.WaitForScreen("home");
    player.Tap("openPreview");
    player.Tap("playAgain");
    player.WaitForScreen("levelList");
    EXPECT_EQ(countListed(), won + 1);
    player.Tap("closeLevels");
    player.WaitForScreen("home");

    // A restart returns to the first track, but keeps the progress on the other one.
    const auto goToOtherTrack = [&] {
        player.Tap("openPreview");
        player.WaitForScreen("lmtComplete");
        player.Tap("nextTrack");
        player.WaitFor("homeTrack");
        player.Wait(1);
    };
    goToOtherTrack();
    EXPECT_EQ("Go to “" + player.Read("homeTrack") + "”", otherTrack);
    EXPECT_TRUE(player.Sees("risenSun"));
    player.SavePicture("hub-home-other-track");
    player.Quit();
    player.ReachHub();
    player.Wait(1);
    EXPECT_FALSE(player.Sees("homeTrack"));
    goToOtherTrack();
    EXPECT_EQ(player.Read("homeLevel"), "Level 2");
}

TEST_F(Track, AChangeOfTheLanguageKeepsTheTrack) {
    player.ReachHub();
    Tracks().SwitchTrack(Tracks().Tracks().Tracks()[1].TrackId());
    for (const char* button : {"openSettings", "language", "language1/choose", "confirm"})
        player.Tap(button);
    player.WaitFor("homeTrack");
    EXPECT_FALSE(Tracks().IsOnDefaultTrack());
}

TEST_F(Track, TheOtherTrackStaysOpenWhenTheFirstTrackGetsANewLevel) {
    player.ReachHub();
    ActiveTrackState{.TrackId = Tracks().Tracks().Tracks()[1].TrackId(), .HighestStartedLevel = 1}
        .SaveHighestStartedLevel();
    // All levels are completed but the last, as if an update had just added it.
    Tracks().SwitchLevel(Tracks().CurrentTrackDefinition()->Levels().size());
    OpenPreview();
    player.Tap("switchTrack");
    player.WaitUntil("the other track", [&] { return !Tracks().IsOnDefaultTrack(); });
}

TEST_F(Track, TheEndOfATrackLeadsToTheOtherTrackOrToTheListOfLevels) {
    player.ReachHub();
    const int count = Tracks().Tracks().Tracks().size();
    for (int track = 0; track < count; ++track) {
        Tracks().SwitchTrack(Tracks().Tracks().Tracks()[track].TrackId());
        WinLastLevel();
        Player::Get<GameStateController>().TransitionTo(TallowGameStateId::GameHub);
        player.WaitForScreen("lmtComplete");
        EXPECT_EQ(player.Sees("nextTrack"), track + 1 < count) << "there is one left to win";
        player.SavePicture("hub-track-complete-" + std::to_string(track));
        if (track + 1 < count) player.Tap("closeComplete");
    }
    player.Tap("playAgain");
    player.WaitForScreen("levelList");
    player.Tap("closeLevels");
    player.WaitForScreen("home");
    player.Tap("openPreview");
    player.WaitForScreen("levelList");
}

TEST_F(Track, HomeAnnouncesACompleteTrackOnce) {
    const auto expectQuietHome = [&] {
        player.ReachHub();
        player.Wait(1);
        EXPECT_FALSE(player.IsOn("lmtComplete"));
    };
    player.ReachHub();
    OpenPreview();  // open the preview first, so that the battle leads back to it
    WinLastLevel();
    player.Get<GameStateController>().TransitionTo(TallowGameStateId::GameHub);
    player.WaitForScreen("lmtComplete");
    EXPECT_TRUE(player.IsOn("home"));
    player.Kill();
    expectQuietHome();

    // Home announces the end of a track only if IsEndNews is set. This progress lacks IsEndNews, as if an
    // earlier version had saved it.
    Tracks().ResetProgress();
    Tracks().SwitchLevel(Tracks().CurrentTrackDefinition()->Levels().size() + 1);
    player.Quit();
    expectQuietHome();

    player.Tap("openPreview");
    player.WaitForScreen("lmtComplete");
    player.Tap("closeComplete");
    player.WaitForScreen("home");
}

TEST_F(Track, TheEndOfTheSecondTrackIsAnnouncedAfterARestart) {
    player.ReachHub();
    WinLastLevel();
    Player::Get<GameStateController>().TransitionTo(TallowGameStateId::GameHub);
    player.Tap("nextTrack");
    player.WaitFor("homeTrack");
    WinLastLevel();
    player.Quit();
    player.ReachHub();
    player.WaitForScreen("lmtComplete");
    EXPECT_FALSE(player.Sees("nextTrack")) << "both tracks are won";
    player.Quit();
    player.ReachHub();
    player.Wait(1);
    EXPECT_FALSE(player.IsOn("lmtComplete"));
}

TEST_F(Track, CoinsThatWereNotCollectedArriveBeforeTheEndOfTheTrackIsAnnounced) {
    player.ReachHub();
    const int32_t coins = player.Get<IPlayerInventoryDataManager>().Coins();
    player.Get<RewardsApi>().OweCoinsOfBattle(1, 50);
    WinLastLevel();
    player.Quit();
    player.ReachHub();
    player.WaitForScreen("lmtComplete");
    EXPECT_EQ(player.Get<IPlayerInventoryDataManager>().Coins(), coins + 50);
}

TEST_F(Track, TheSecondTrackHasEventsFromItsFirstLevel) {
    player.SetThrottle("Events", true);
    player.ReachHub();
    EXPECT_FALSE(player.Sees("joinEvent"));
    Tracks().SwitchLevel(Tracks().CurrentTrackDefinition()->Levels().size() + 1);
    Tracks().SwitchTrack(Tracks().Tracks().Tracks()[1].TrackId());
    player.Skip(1800);  // until the game looks for events again
    Player::Get<GameStateController>().TransitionTo(TallowGameStateId::GameHub);
    player.WaitFor("joinEvent");
    EXPECT_EQ(Tracks().GetCurrentLevelNumber(), 1);
}

TEST_F(Track, ALevelNumberBeyondTheLastLevelStillHasAPreview) {
    player.ExpectError("Current level exceeds max track level of");
    player.ReachHub();
    Tracks().SwitchLevel(99);
    OpenPreview();
    player.Tap("play");
    GoHome();
}

TEST_F(Track, TheEndingPopupComesOnceItsTimeHasPassed) {
    player.SetThrottle("LMTEndingSoonEnabled", true);
    const std::pair<const char*, bool> cases[] = {
        {"1/2/2001 3:04 PM", true}, {"12/31/2999 23:59", false}, {"2001-01-02T03:04:05Z", true}};
    for (const auto& [time, hasPassed] : cases) {
        player.SetString("LMTEndingSoonStartTime", time);
        player.ReachHub();
        player.Wait(1);
        EXPECT_EQ(player.IsOn("lmtEnding"), hasPassed) << time;
        if (hasPassed) player.SavePicture("hub-track-ending");
        player.Quit();
    }
}

TEST_F(Track, TwoWonLevelsAskTwoQuestionsAndLogTwoAnswers) {
    player.SetThrottle("ShowPostLevelSurvey", true);
    player.ReachHub();
    Tracks().RegisterLevelComplete(EndCombatCause::Won);
    Tracks().RegisterLevelComplete(EndCombatCause::Won);

    OpenPreview();
    player.WaitForScreen("survey");
    EXPECT_EQ(player.Read("answer"), "3");
    player.Drag("slider", {600, 0});
    player.Wait(0.2);
    EXPECT_EQ(player.Read("answer"), "5");
    player.SavePicture("hub-survey-slider");
    player.Tap("submit");
    GoHome();

    OpenPreview();
    player.Tap("option");
    player.Wait(0.2);
    player.SavePicture("hub-survey-buttons");
    player.Tap("submit");
    GoHome();
    OpenPreview();
    player.Wait(1);
    EXPECT_FALSE(player.IsOn("survey"));

    const std::string log =
        PlayerFiles::Read(player.Get<IFilePaths>().PersistentDataPath() + "/survey.log").value();
    EXPECT_EQ(std::ranges::count(log, '\n'), 2);
    EXPECT_THAT(log, testing::StartsWith(
                         R"json({"question":"How difficult was this level (1-5)?","answer":"5",)json"));
    EXPECT_THAT(log, HasSubstr(R"(previous one?","answer":"Much Less",)"));
    EXPECT_THAT(log, testing::EndsWith("\"level\":\"2\"}\n"));
}

}  // namespace
}  // namespace Tallow
