#include <filesystem>
#include <fstream>
#include <set>

#include "app/Events_testing.h"
#include "app/Player_testing.h"
#include "client/config/gamedata/GameDataModelProvider.h"
#include "client/foundation/injection/Module.h"
#include "client/foundation/time/TimeConversion.h"
#include "client/foundation/time/TimeProviders.h"
#include "client/gameflow/machine/TallowGameStateMachine.h"
#include "client/meta/economy/PlayerInventoryDataManager.h"
#include "client/meta/liveops/events/EventApi.h"
#include "client/meta/liveops/events/EventController.h"
#include "client/meta/liveops/events/EventSchedules.h"
#include "client/meta/liveops/eventscreens/EventHubMenuState.h"
#include "client/meta/liveops/rewards/RewardSequenceController.h"
#include "client/meta/progression/TrackController.h"
#include "client/namedvalues/NamedValueLayers.h"
#include "combat/schemas/shared/Track.proto.h"
#include "engine/core/SceneObject.h"
#include "engine/pointer/Hand.h"
#include "engine/text/Label.h"
#include "event/schemas/shared/EventConfig.proto.h"
#include "server/LocalServer.h"
#include "server/ServerContent.h"
#include "tutorial/schemas/shared/TutorialConditionDefinition.proto.h"
#include "tutorial/schemas/shared/TutorialConfig.proto.h"

namespace Tallow {
namespace {

class Events : public PlayerTest {
  protected:
    static constexpr double kWeek = 7 * 24 * 3600;

    void SetUp() override { RunWeeklyEventAtOnce(player); }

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
    void Claim() {
        player.Tap("claimEventRewards");
        player.Navigate("hide_event_rewards");  // the end of a battle does the same
    }
    static int64_t Coins() { return Player::Get<IPlayerInventoryDataManager>().Coins(); }
};

TEST_F(Events, AreAnnouncedOnceAndThenShownOnTheHub) {
    player.ReachHub();
    player.WaitFor("joinEvent");
    EXPECT_FALSE(player.Sees("eventProgress"));
    player.SavePicture("event-start");
    player.Tap("joinEvent");
    EXPECT_EQ(player.Read("eventProgress"), "Wins: 0 / 8");

    player.Quit();
    player.ReachHub();
    EXPECT_EQ(player.Read("eventProgress"), "Wins: 0 / 8");
    EXPECT_FALSE(player.Sees("joinEvent"));
}

TEST_F(Events, TheSignHasRoomForItsWinsBesideALongTimeInEachLanguage) {
    Join();
    player.Skip(5.5 * 24 * 3600);  // 23 hours of the event are left
    for (const std::string locale : {"en_US", "es_ES", "ru_RU"}) {
        player.Quit();
        player.SetLocale(locale);
        player.ReachHub();
        player.SavePicture("event-sign-" + locale);
        for (const char* text : {"eventProgress", "event/_label"})
            EXPECT_TRUE(Engine::Hand::Find(text).Get<Engine::Label>()->Layout().fits) << player.Read(text);
    }
}

using ShippedEvents = PlayerTest;

TEST_F(ShippedEvents, WaitUntilTheTutorialsAreOver) {
    const auto nextLevelHasTutorial = [] {
        const int32_t battle = Player::Get<TrackController>().GetCurrentTrackLevel()->BattleId();
        for (const auto& tutorial : Player::Get<GameDataModelProvider>().Model().TutorialConfig->Tutorials())
            for (const auto& condition : tutorial.Conditions())
                if (condition.PlayerAtBattle().BattleId() == battle) return true;
        return false;
    };
    player.SetThrottle("Events", true);
    player.ReachHub();
    for (int level = 1; nextLevelHasTutorial(); ++level) {
        EXPECT_THAT(Player::Get<EventDataSource>().ActiveEvents(), testing::IsEmpty()) << level;
        Player::Get<EventApi>().FakeServerHandleBattleWon();
    }
    player.Tap("openPreview");
    player.WaitFor("joinEvent");
}

// An event may begin months after it was written, so nobody would notice in time that it can't be won.
TEST_F(ShippedEvents, ReturnAndCanBeWon) {
    player.Start();
    const DateTime today = TimeConversion::FromTimestampToDateTime(player.Server().Now());
    const grovenova::EventConfig config = EventConfigOf(player);
    std::set<int32_t> ids;
    for (const grovenova::EventDefinition& event : config.Events()) {
        SCOPED_TRACE(event.Name());
        EXPECT_TRUE(ids.insert(event.Id()).second) << "events with the same id would share their rewards";
        EXPECT_TRUE(event.Contents().ProgressionType().HasWinBattle());
        for (const auto& condition : event.AvailabilityConditions())
            EXPECT_GE(condition.PlayerProgress().MaxLevel(), condition.PlayerProgress().MinLevel());

        std::set<int> years;
        for (int day = 0; day < 4 * 365; ++day)
            if (EventSchedules::FindActiveInstance(event, today + TimeSpan::FromDays(day)))
                years.insert(day / 365);
        EXPECT_GE(years.size(), event.Schedule().HasOnce() ? 1u : 2u);

        int32_t progress = 0;
        for (const grovenova::EventMilestoneReward& milestone : event.Contents().Rewards()) {
            EXPECT_GT(milestone.Progress(), std::exchange(progress, milestone.Progress()));
            EXPECT_FALSE(milestone.Rewards().empty());
        }
        EXPECT_GT(progress, 0);
    }
}

TEST_F(Events, PayAMilestoneOnce) {
    player.SetLocale("ru_RU");
    Join();
    const int64_t before = Coins();
    Win();
    EXPECT_EQ(player.Read("eventProgress"), "Побед: 1 / 8");
    ShowFirstReward();
    EXPECT_EQ(player.Read("eventRewards/name"), "Монеты");
    EXPECT_EQ(Coins(), before);
    Claim();
    EXPECT_EQ(Coins(), before + 100);

    Win(3);
    player.SavePicture("event-panel");
    ShowFirstReward();
    player.SavePicture("event-rewards");
    Claim();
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
    const int64_t boosts = Player::Get<IPlayerInventoryDataManager>().BoostsOnHand(121);
    Win(8);
    player.Wait(1);
    player.Kill();

    player.ReachHub();
    EXPECT_EQ(Coins(), before + 650);
    EXPECT_EQ(Player::Get<IPlayerInventoryDataManager>().BoostsOnHand(121), boosts + 2);
    EXPECT_FALSE(Player::Get<EventController>().HasEventRewards());
}

TEST_F(Events, PayAClaimOnceWheneverTheyAreKilled) {
    Join();
    Win();
    ShowFirstReward();
    const int64_t before = Coins();
    std::vector<int64_t> gains;
    player.KillAtEachWrite([&] { player.Tap("claimEventRewards"); },
                           [&] {
                               player.ReachHub();
                               gains.push_back(Coins() - before);
                           });
    EXPECT_THAT(gains, testing::Each(100));
}

TEST_F(Events, StartEmptyFromADamagedRecord) {
    Join();
    player.Quit();
    for (const auto& file : std::filesystem::recursive_directory_iterator(player.DataFolder()))
        if (file.path().filename() == "event") std::ofstream(file.path()) << "\xff\xff\xff damaged";
    player.ExpectError("Exception during loadOrCreate");
    player.ExpectError("is damaged, and was set aside");
    Join();
    EXPECT_EQ(player.Read("eventProgress"), "Wins: 0 / 8");
}

TEST_F(Events, AdmitPlayersByTheirConditionsWhileTheHubShowsTheFirstOne) {
    grovenova::EventConfig config = EventConfigOf(player);
    grovenova::EventDefinition& second = *config.MutableEvents()->Mutable(0);
    *second.MutableSchedule() = config.Events()[1].Schedule();
    grovenova::EventDefinition rival = second, daily = second;
    auto& levels = *second.MutableAvailabilityConditions()->Mutable(0)->MutablePlayerProgress();
    levels.SetMinLevel(2);
    levels.SetMaxLevel(2);
    grovenova::EventDefinition late = second;
    late.SetId(5);
    rival.SetId(3);
    rival.MutableAvailabilityConditions()->Mutable(0)->MutableEventNotActive()->SetEventId(1);
    daily.SetId(4);
    daily.MutableSchedule()->MutableDaily();
    *config.MutableEvents()->Add() = daily;
    player.Content().SetPart("EventConfig", config.SerializeAsString());
    player.ExpectError("Daily schedule type not supported");
    const auto running = [] { return Player::Get<EventDataSource>().ActiveEvents(); };
    Join();
    EXPECT_EQ(running().size(), 1u);
    Win();
    ASSERT_EQ(running().size(), 2u);
    Win();
    EXPECT_EQ(running().size(), 2u) << "who has outgrown an event stays in it";

    // The player can join neither `rival` nor `late`: `rival` is closed while the first event runs, and the
    // player is past the levels of `late`.
    player.Quit();
    *config.MutableEvents()->Add() = rival;
    *config.MutableEvents()->Add() = late;
    player.Content().SetPart("EventConfig", config.SerializeAsString());
    Join();
    ASSERT_EQ(running().size(), 2u);
    Player::Get<EventApi>().CheatIncrementEventProgress(running()[0].EventInstanceId, 2);
    EXPECT_EQ(player.Read("eventProgress"), "Wins: 3 / 6");

    Player::Get<ServerNamedValueLayer>().Throttles.SetValue("Events", ThrottleStatus::Disabled);
    player.WaitUntilGone("eventProgress");
}

TEST_F(Events, HaveAMenuInTheOlderHub) {
    struct OlderHub final : Larkhill::Module {
        void Configure() override { BindConcreteType<EventHubMenuState>(); }
    };
    player.Install(std::make_unique<OlderHub>());
    Join();
    auto& machine = Player::Get<TallowGameStateMachine>();
    auto& menu = Player::Get<EventHubMenuState>();
    constexpr int32_t kToTheMenu = 100;
    machine.AddChild(menu);
    machine.RegisterTransitionFromAnyChildToChild(kToTheMenu, menu);
    machine.TriggerTransition(kToTheMenu);
    player.WaitForScreen("eventHub");
}

TEST_F(Events, ShowAPopupAtTheirEndAfterAWeekAndBeginAnew) {
    Join();
    Win();
    player.Skip(kWeek);
    player.Wait(1);
    EXPECT_FALSE(player.Sees("eventProgress"));  // the new event has begun, but is not announced yet

    player.Quit();
    player.ReachHub();
    player.WaitFor("leaveEvent");
    player.SavePicture("event-end");
    player.PressBack();
    player.WaitFor("joinEvent");
    player.PressBack();
    EXPECT_EQ(player.Read("eventProgress"), "Wins: 0 / 8");
    EXPECT_FALSE(player.Sees("leaveEvent"));
}

TEST_F(Events, KeepTheirProgressWhileTheClockIsSetBack) {
    constexpr double kYear = 365 * 86'400;
    Join();
    Win(3);
    for (const double turn : {-kYear, kYear}) {
        player.Quit();
        player.TurnClock(turn);
        player.ReachHub();
    }
    EXPECT_EQ(player.Read("eventProgress"), "Wins: 3 / 8");
}

TEST_F(Events, CloseTheirDetailsWhenTheyEnd) {
    Join();
    player.Navigate("open_event_info");
    player.WaitFor("closeEventInfo");
    player.StayInBackground(kWeek);
    player.WaitUntilGone("closeEventInfo", 1);
}

TEST_F(Events, SayGoodbyeInTheLanguageThatThePlayerHasChosenMeanwhile) {
    grovenova::EventConfig spanish = EventConfigOf(player);
    spanish.MutableEvents()->Mutable(1)->MutablePresentation()->SetEventEndDescription("Adiós");
    player.Content().SetPart("EventConfig", spanish.SerializeAsString(), "es");
    Join();
    player.Quit();
    player.SetLocale("es_ES");
    player.ReachHub();
    player.Skip(kWeek);
    player.Tap("openPreview");
    EXPECT_EQ(player.Read("eventEndText"), "Adiós");
}

TEST_F(Events, AlsoShowTheirEndPopupOnTheLevelPreview) {
    Join();
    player.Skip(kWeek);
    player.Tap("openPreview");
    player.Tap("leaveEvent");
    player.Tap("joinEvent");
    player.WaitUntilGone("joinEvent");
    EXPECT_TRUE(player.IsOn("preview"));
}

TEST_F(Events, SayGoodbyeOnlyIfThePlayerHasSeenThemBegin) {
    Join();
    player.Skip(kWeek);  // the next event begins, but the player sees no screen that announces it
    player.Wait(1);
    player.Quit();
    player.TurnClock(kWeek);
    player.ReachHub();
    player.Tap("leaveEvent");
    player.Tap("joinEvent");
    player.WaitUntilGone("joinEvent");
    player.Tap("openPreview");
    player.Rest();
    player.Wait(1);
    EXPECT_FALSE(player.Sees("leaveEvent"));
}

TEST_F(Events, ThatEndTogetherAllSayGoodbyeBeforeTheNextEventBegins) {
    grovenova::EventConfig config = EventConfigOf(player);
    grovenova::EventDefinition& second = *config.MutableEvents()->Mutable(0);
    second.ClearAvailabilityConditions();
    *second.MutableSchedule() = config.Events()[1].Schedule();
    player.Content().SetPart("EventConfig", config.SerializeAsString());
    Join();
    player.Tap("openPreview");
    player.Tap("joinEvent");
    player.Skip(kWeek);
    player.PressBack();
    player.Tap("leaveEvent");
    player.WaitUntilGone("leaveEvent");
    player.Wait(1);
    EXPECT_FALSE(player.Sees("joinEvent")) << "the other event is over, too";
    player.Tap("openPreview");
    player.Tap("leaveEvent");
    player.Tap("joinEvent");
}

TEST_F(Events, LetAWinAdvanceTheTrackEvenIfTheyAreDisabled) {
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
