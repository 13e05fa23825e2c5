#include "app/dev/DevPlayer_testing.h"
#include "app/Events_testing.h"
#include "app/Pupil.h"
#include "client/combat/hud/start/BattleDataController.h"
#include "client/config/gamedata/GameDataModelProvider.h"
#include "client/debug/cheats/combat/PreBattleUnitSpawnController.h"
#include "client/debug/cheats/meta/flow/TrackManagers.h"
#include "client/debug/cheats/meta/owned/TimeCheat.h"
#include "client/foundation/time/TimeProviders.h"
#include "client/gameflow/machine/GameStateController.h"
#include "client/meta/economy/PlayerLivesDataManager.h"
#include "client/meta/liveops/events/EventDataSource.h"
#include "client/meta/progression/TrackController.h"
#include "client/namedvalues/INamedValueService.h"
#include "client/namedvalues/NamedValueKeys.h"
#include "client/ui/interaction/ITutorialScriptManager.h"
#include "client/ui/overlays/FullScreenOverlayController.h"
#include "combat/schemas/shared/GameInitState.proto.h"
#include "combat/schemas/shared/Track.proto.h"
#include "engine/core/SceneObject.h"
#include "engine/pointer/Hand.h"
#include "sim/logging/TallowSimLog.h"

namespace Tallow {

namespace MenuPaths = TallowDebugMenuPaths;
using testing::HasSubstr;
using testing::StartsWith;

struct DeviceCheats : DevPlayerTest {
    void WaitForState(TallowGameStateId state) {
        const auto& game = player.Get<GameStateController>();
        player.WaitUntil("the state", [&] { return !game.IsInTransition() && game.IsStateActive(state); });
    }
    static bool Offers(const DevPlayer::Path& path) {
        return DebugMenuRegistry::Instance().GetDebugMenuCommand(path) != nullptr;
    }
    static double SecondsAhead() {
        return (Player::Get<MutableTimeProvider>().Now() - Player::Get<IServerClock>().Now()).TotalSeconds();
    }
};

TEST_F(DeviceCheats, TheTimeCheatRestoresALifeAndLastsUntilItIsDisabled) {
    player.ReachHub();
    const auto& lives = player.Get<IPlayerLivesDataManager>();
    const int32_t full = lives.AvailableLives();
    player.Run(MenuPaths::PlayerLives::Lose);
    EXPECT_THAT(player.Page(MenuPaths::PlayerLives::Info),
                StartsWith("Available: " + std::to_string(full - 1) + "\nStatus: Earning\n"));
    EXPECT_THAT(player.Page(MenuPaths::PlayerLives::Info),
                testing::ContainsRegex("\nCurrent Time: [0-9]+/[0-9]+/[0-9]{4} [0-9:]+ [AP]M\n"));
    player.Run(MenuPaths::Time::AddTimeOffsetHours, 1);
    player.Run(MenuPaths::Time::AddTimeOffsetMinutes, 60);
    player.Frame();
    EXPECT_EQ(lives.AvailableLives(), full);
    player.Run(MenuPaths::Time::SetTimezone + "UTC+09:00", "Asia/Tokyo");
    EXPECT_THAT(player.Page(MenuPaths::Time::ShowCurrentTime), testing::EndsWith("M +09:00"));

    player.Kill();
    player.ReachHub();
    EXPECT_NEAR(SecondsAhead(), 7200, 1);
    player.Run(MenuPaths::Time::EnableCheatSinglePlayerTime);
    EXPECT_NEAR(SecondsAhead(), 0, 1);
    player.Run(MenuPaths::Time::AddTimeOffsetDays, INT32_MAX);
    EXPECT_EQ(TimeCheatConfigUtils::GetTimeOffsetSeconds(), INT32_MAX);
    player.Run(MenuPaths::Time::ResetTimeOffsetTime);
    EXPECT_TRUE(TimeCheatConfigUtils::IsEnabled());
    EXPECT_NEAR(SecondsAhead(), 0, 1);
}

TEST_F(DeviceCheats, ChangeCoinsLevelsRatingAndSavedBattles) {
    player.ReachHub();
    const int before = std::stoi(player.Page(MenuPaths::PlayerInventory::Info).substr(7));
    player.Run(MenuPaths::PlayerInventory::AddCoins, 500);
    player.Run(MenuPaths::PlayerInventory::DeductCoins, 120);
    const std::string purse = player.Page(MenuPaths::PlayerInventory::Info);
    EXPECT_THAT(purse, StartsWith("Coins: " + std::to_string(before + 380) + '\n'));
    const size_t line = purse.find('\n') + 1, colon = purse.find(':', line);
    const std::string boost = purse.substr(line, colon - line);
    player.Run(MenuPaths::PlayerInventory::AddAmountPrefix + boost, 40);
    EXPECT_THAT(player.Page(MenuPaths::PlayerInventory::Info),
                HasSubstr(boost + ": " + std::to_string(std::stoi(purse.substr(colon + 1)) + 40) + '\n'));

    player.Choose(MenuPaths::Track::SelectLevel + "Level 4");
    player.SavePicture("cheats-levels");
    player.ToggleMenu();
    WaitForState(TallowGameStateId::GameHub);
    EXPECT_EQ(player.Get<TrackController>().GetCurrentLevelNumber(), 4);
    const TrackDefinition& track = *player.Get<TrackController>().CurrentTrackDefinition();
    for (const TrackDefinition& other : player.Get<TrackController>().Tracks().Tracks())
        if (&other != &track) player.Run(MenuPaths::Track::ClearTrack + other.Name());
    EXPECT_EQ(player.Get<TrackController>().GetCurrentLevelNumber(), 4);
    player.Run(MenuPaths::Track::ClearTrack + track.Name());
    EXPECT_EQ(player.Get<TrackController>().GetCurrentLevelNumber(), 1);

    namespace Rating = GroveNovaDebugMenuPaths::DynamicDifficulty;
    player.Run(Rating::SetPlayerAbilityRatingDifficulty, 777);
    player.Run(Rating::SetLossesForBattle, 3);
    EXPECT_EQ(player.Page(Rating::CurrentPlayerAbilityRating), "777");
    EXPECT_EQ(player.Page(Rating::CurrentLossesForBattle), "3");
    player.Run(Rating::SetPlayerAbilityRatingDifficulty, 1'000'000);
    EXPECT_EQ(player.Page(Rating::CurrentPlayerAbilityRating), "2400") << "the highest there is";

    using namespace TallowSimCoreLib::Game;
    player.ExpectError("from the simulation");
    TallowSimLog::Error(SimLogCategory::GameSystems, "from the simulation");
    EXPECT_EQ(player.CountInLog("from the simulation"), 1);

    GameInitState saved;
    saved.MutableBattleData()->SetBattleId("12");
    player.Get<BattleDataManager>().SaveBattleState(saved);
    EXPECT_THAT(player.Page(MenuPaths::BattleStateMenu::ShowSavedBattleProgress),
                StartsWith("Battle Id: 12\nBattle Type: "));
    player.Run(MenuPaths::BattleStateMenu::ClearSavedBattleProgress);
    EXPECT_EQ(player.Page(MenuPaths::BattleStateMenu::ShowSavedBattleProgress), "");

    player.Run(MenuPaths::CutScene::DisableCutScenes);
    EXPECT_TRUE(player.Get<INamedValueService>().IsDisabled(NamedThrottles::CutScenesEnabled));
    EXPECT_THAT(player.Page(MenuPaths::ThreatVectors::PlantThreatVectors),
                testing::ContainsRegex("Burrbow\n  [A-Z]"));

    player.Run(MenuPaths::GameNavigation::EnterVoid);
    WaitForState(TallowGameStateId::Void);
    player.Run(MenuPaths::GameLanding::LevelSelect);
    WaitForState(TallowGameStateId::LevelSelectHub);
    player.Run(MenuPaths::GameLanding::Default);
    WaitForState(TallowGameStateId::GameHub);
}

TEST_F(DeviceCheats, TutorialsStayDisabledAndAnyUnitTalks) {
    player.SetThrottle("TutorialsEnabled", true);
    player.Start();
    player.Run(MenuPaths::Ftue::DisableTutorials);
    player.Quit();
    player.ReachHub();
    EXPECT_FALSE(player.Get<ITutorialScriptManager>().TutorialsEnabled());

    EXPECT_EQ(player.Page(MenuPaths::Ftue::ShowTalkingHeadConfig),
              "Alias: ''\nMood: Default\nIs On Left: True\n");
    EXPECT_FALSE(Offers(MenuPaths::Ftue::ShowTalkingHead));
    player.Run(MenuPaths::Ftue::SetTalkingUnit + "Burrbow");
    player.Run(MenuPaths::Ftue::SetLeftRight);
    player.Run(MenuPaths::Ftue::ShowTalkingHead);
    player.Wait(3);
    player.SavePicture("cheats-talking-head");
    EXPECT_FALSE(Offers(MenuPaths::Ftue::ShowTalkingHead));
    player.Run(MenuPaths::Ftue::CloseTalkingHead);
    player.WaitUntilGone("speech", 1);
    player.Run(MenuPaths::Ftue::SetTalkingUnit + "Nodder");
    player.Run(MenuPaths::Ftue::ShowTalkingHead);
    player.Wait(1);
    EXPECT_NEAR(player.Hand().Find("stage/model").LocalScale().y, 1, 0.1) << "it has risen";

    player.SoftReboot();
    player.ReachHub();
    player.Run(MenuPaths::Ftue::HotReloadTutorials);
    EXPECT_TRUE(player.Get<ITutorialScriptManager>().TutorialsEnabled());
}

TEST_F(DeviceCheats, DisablingARunningTutorialReleasesTheBattleAndTheInput) {
    Pupil pupil(player);
    player.ReachHub();
    player.WaitFor("speech");
    player.Run(MenuPaths::GameNavigation::EnterPuppetEditorMode);
    EXPECT_TRUE(player.Get<ITutorialScriptManager>().HasActiveTutorial());
    player.Run(MenuPaths::Ftue::DisableTutorials);
    player.Wait(1);
    player.SavePicture("cheats-lessons-off");
    player.Tap("openPreview");
    player.WaitForScreen("preview");

    // The first tutorial pauses the battle, and the next tutorial also blocks taps. Both must end when the
    // menu disables the tutorials.
    player.Run(MenuPaths::Ftue::EnableTutorials);
    player.Tap("play");
    pupil.FollowUpTo("marked patch");
    player.Run(MenuPaths::Ftue::DisableTutorials);
    EXPECT_NE(LawnHand::Phase(), "PausedForFtue");
    player.Run(MenuPaths::Ftue::EnableTutorials);
    player.WaitUntil("the first sun", [] { return LawnHand::Phase() == "PausedForFtue"; }, 60);
    player.Run(MenuPaths::Ftue::DisableTutorials);
    EXPECT_EQ(LawnHand::Phase(), "RunningGame");
    EXPECT_FALSE(player.Get<InputBlockerController>().IsActive());
}

TEST_F(DeviceCheats, UnitsAreChosenForTheNextBattleAndForAnIntro) {
    namespace Spawn = MenuPaths::PreBattleUnitSpawn;
    player.UseFullBoot();
    player.ReachHub();
    player.Run(Spawn::SetSpawnCount, 3);
    player.Choose(Spawn::SetSpawnCount);
    EXPECT_EQ(player.ReadEntry(Spawn::SetSpawnCount), "Spawn Count Per Unit: 3");
    player.ToggleMenu();
    for (int times = 0; times < 2; ++times) {
        player.Run(Spawn::AddUnitBasePath + "Burrbow");
        player.Run(MenuPaths::UnitIntro::AddUnitToIntroPath + "Burrbow");
    }
    EXPECT_EQ(player.Page(Spawn::ShowSelectedUnits), "Burrbow\nBurrbow\n");
    EXPECT_THAT(player.Get<PreBattleUnitSpawnController>().UnitIds, testing::ElementsAre(2, 2));
    EXPECT_EQ(player.Get<PreBattleUnitSpawnController>().SpawnCount, 3);
    player.Run(Spawn::ClearAllUnits);
    EXPECT_EQ(player.Page(Spawn::ShowSelectedUnits), "");

    EXPECT_EQ(player.Page(MenuPaths::UnitIntro::MenuPath + "Chosen Units"), "Burrbow\n");
    for (const std::string& opener :
         {MenuPaths::UnitIntro::MenuPath + "Play Unit Intro",
          MenuPaths::UnitDetails::ShowPlantUnitDetailsPath + "Burrbow",
          DevPlayer::Paths(MenuPaths::UnitDetails::ShowZombieUnitDetailsPath).at(0),
          MenuPaths::UnitIntro::MenuPath + "Play Unit Intro"}) {
        const std::string before = player.Describe();
        player.Run(opener);
        player.Wait(1);
        EXPECT_NE(player.Describe(), before) << opener;
        player.PressBack();
        player.Wait(1);
        EXPECT_EQ(player.Describe(), before) << opener;
    }
}

TEST_F(DeviceCheats, TheProgressOfARunningEventCanBeAdvanced) {
    RunWeeklyEventAtOnce(player);
    player.ReachHub();
    const auto& events = player.Get<EventDataSource>().ActiveEvents();
    player.Run(GroveNovaDebugMenuPaths::Event::IncrementProgress.Format(events.at(0).EventInstanceId), 2);
    EXPECT_EQ(events.at(0).Progress, 2);
}

}  // namespace Tallow
