#include "app/hud/Hud_testing.h"
#include "client/combat/hud/start/BattleDataController.h"
#include "client/combat/hud/start/CombatStarter.h"
#include "client/combat/hud/start/PreBattleBoosts.h"
#include "client/combat/objects/CombatAssetPreloader.h"
#include "client/config/gamedata/GameDataModelProvider.h"
#include "client/gameflow/machine/GameStateController.h"
#include "client/meta/economy/CoinConfigDefinitionProvider.h"
#include "client/meta/economy/PlayerLivesDataManager.h"
#include "client/meta/progression/TrackController.h"
#include "combat/schemas/shared/Track.proto.h"
#include "engine/audio/Recording_testing.h"
#include "engine/ui/Canvas.h"
#include "simcore/messages/CheatLoseGameMessage.proto.h"
#include "simcore/messages/CheatWinGameMessage.proto.h"

namespace Tallow {

namespace {

struct StartAndEnd : HudTest {
    static constexpr int32_t kPreBattleBoost = 123;

    static TrackController& Track() { return Player::Get<TrackController>(); }
    static ICoinConfigDefinitionProvider& Prices() { return Player::Get<ICoinConfigDefinitionProvider>(); }
    void PlayCurrentLevel() {
        Track().EnterCurrentLevel();
        WaitUntilRunning();
    }
    // Returns the centre of a button, even if it can't be tapped yet.
    static Engine::Vector2 PlaceOf(std::string_view button) {
        return Engine::Canvas::ScreenRectOf(Engine::Hand::Find(button)).Center();
    }
    void TapTwice(std::string_view button) {
        const Engine::Vector2 point = PlaceOf(button);
        player.Tap(button);
        player.Hand().Tap(point);
    }
};

TEST_F(StartAndEnd, TheClickThatBringsTheWindowBackDoesNotCloseTheStory) {
    player.ReadNarratives();
    player.ReachHub();
    Track().SwitchLevel(6);
    Track().EnterCurrentLevel();
    player.WaitFor("narrativeVeil");
    player.Wait(1);
    Engine::Input::Post({.kind = Engine::InputEvent::Kind::FocusLost});
    player.Wait(1);
    Engine::Input::Post({.kind = Engine::InputEvent::Kind::FocusGained});
    for (const bool isRead : {false, true}) {
        player.Hand().Tap({600, 100});
        player.Wait(1);
        EXPECT_EQ(player.Sees("narrativeVeil"), !isRead);
    }
}

TEST_F(StartAndEnd, AWinPaysOnceAndIsSaved) {
    player.ReachHub();
    const int64_t coins = Inventory().Coins() + 2 * Prices().BaseEarnedForBattleWin();
    for (bool byBackKey : {false, true}) {
        PlayCurrentLevel();
        Model().SetTotalScore(12450);
        Cheat<CheatWinGameMessage>();
        player.WaitForScreen("win");
        player.Wait(4);
        EXPECT_EQ(player.Read("finalScore"), "Score: 12,450");
        EXPECT_EQ(player.Sees("winStreak"), byBackKey);
        player.SavePicture("hud-win");
        if (byBackKey)
            player.PressBack();
        else
            TapTwice("collect");
        player.WaitForScreen("landing");
    }
    player.Quit();
    player.ReachHub();
    EXPECT_EQ(Inventory().Coins(), coins);
    EXPECT_EQ(Track().GetCurrentLevelNumber(), 3);
}

TEST_F(StartAndEnd, AWinThatIsNotCollectedIsPaidOnceByTheNextHub) {
    player.ReachHub();
    const int64_t coins = Inventory().Coins() + Prices().BaseEarnedForBattleWin();
    PlayCurrentLevel();
    Cheat<CheatWinGameMessage>();
    player.WaitForScreen("win");
    for (int start = 0; start < 2; ++start) {
        player.Quit();
        player.ReachHub();
        EXPECT_EQ(Inventory().Coins(), coins);
    }
}

TEST_F(StartAndEnd, WinsEarnStarsForTheMowersLeftAndALostLevelCanBeSkippedOnce) {
    const auto winWithStars = [&](int32_t mowersLeft) {
        PlayCurrentLevel();
        Model().SetInstantDefenseCharges(mowersLeft);
        Cheat<CheatWinGameMessage>();
        player.WaitForScreen("win");
        player.Wait(2);
        const size_t stars = Engine::Hand::FindAll("star").size();
        player.SavePicture("hud-win-stars-" + std::to_string(stars));
        player.Tap("collect");
        player.WaitForScreen("landing");
        return stars;
    };
    player.ReachHub();
    Track().SwitchLevel(11);
    EXPECT_EQ(winWithStars(0), 1u);
    EXPECT_EQ(winWithStars(1), 2u);

    PlayCurrentLevel();
    Cheat<CheatLoseGameMessage>();
    player.WaitForScreen("loss");
    player.SavePicture("hud-loss-skip");
    player.Tap("skip");
    player.WaitFor("option1");
    player.SavePicture("hud-skip-question");
    TapTwice("option1");
    player.WaitForScreen("landing");
    EXPECT_EQ(Track().GetCurrentLevelNumber(), 14);
    EXPECT_EQ(winWithStars(5), 3u);
}

TEST_F(StartAndEnd, ALossShowsATipAboutTheSleepwalkerWhoTookTheHouse) {
    constexpr int32_t kLatecomer = 205, kSheephopper = 206;
    EnterPractice([](StartCombatConfig& config) {
        InstantUsePlantData& mowers = *config.GameInitState.MutableInstantDefensePlant();
        mowers.SetCurrentCharges(1);
        mowers.MutableCurrentInstantUsePlant()->SetEnabled(true);
    });
    SetCoins(0);
    SpawnZombie(kSheephopper, {1, 0});
    player.WaitUntilGone("mowersLeft", 60);
    SpawnZombie(kLatecomer, {2, 0});
    player.WaitForScreen("pointOfLoss", 60);
    player.Tap("giveUp");
    player.WaitForScreen("loss");
    player.SavePicture("hud-loss-tip");
    EXPECT_EQ(player.Read("tip"), "A Barrichoke holds him up. Put a shooter behind it.");
}

// The window at the end of a battle may open while the player still taps on suns.
TEST_F(StartAndEnd, TapsThatWereMeantForTheLawnPayNothingAtALoss) {
    EnterPractice();
    const int32_t coins = Inventory().Coins();
    SpawnZombie(kWalker, {2, 0});
    player.WaitUntil("the window of a loss", [&] { return player.Sees("goOn"); }, 60);
    for (const char* button : {"goOn", "giveUp", "goOn"}) {
        player.Hand().Tap(PlaceOf(button));
        player.Wait(0.3);
    }
    player.Wait(0.5);
    EXPECT_TRUE(Engine::Hand::CanTouch("goOn"));
    EXPECT_EQ(Inventory().Coins(), coins);
}

TEST_F(StartAndEnd, ATapOnAWinWindowThatHasJustOpenedDoesNotCloseIt) {
    player.ReachHub();
    PlayCurrentLevel();
    Cheat<CheatWinGameMessage>();
    player.Wait(1);
    player.PressBack();
    player.WaitUntil("the window of a win", [&] { return player.Sees("collect"); });
    player.Wait(0.2);
    player.Hand().Tap(PlaceOf("collect"));
    player.Wait(1);
    EXPECT_TRUE(Engine::Hand::CanTouch("collect"));
}

// The player presses the back key to pause the battle, but the battle ends before the key is released.
TEST_F(StartAndEnd, ABackKeyThatWasPressedToPauseDoesNotCloseTheResult) {
    using enum Engine::InputEvent::Kind;
    player.ReachHub();
    for (const bool isWon : {true, false})
        for (int framesToRelease = 0; framesToRelease < 4; ++framesToRelease) {
            PlayCurrentLevel();
            Engine::Input::Post({.kind = KeyDown, .key = Engine::Key::Escape});
            player.Frame();
            isWon ? Cheat<CheatWinGameMessage>() : Cheat<CheatLoseGameMessage>();
            for (int frame = 0; frame < framesToRelease; ++frame)
                player.Frame();
            Engine::Input::Post({.kind = KeyUp, .key = Engine::Key::Escape});
            player.Wait(2);
            EXPECT_TRUE(player.IsOn(isWon ? "win" : "loss")) << framesToRelease;
            ReturnToHub();
        }
}

TEST_F(StartAndEnd, ContinuingNeedsCoinsAndQuittingCostsALife) {
    EnterPractice();
    const int32_t lives = Player::Get<IPlayerLivesDataManager>().AvailableLives();
    SetCoins(Prices().PointOfLossContinueCost() - 1);
    SpawnZombie(kWalker, {2, 0});
    player.WaitForScreen("pointOfLoss", 60);
    player.Tap("goOn");
    player.Wait(0.5);
    EXPECT_FALSE(Engine::Hand::CanTouch("resume"));
    SetCoins(Prices().PointOfLossContinueCost());
    player.Wait(0.5);
    player.SavePicture("hud-point-of-loss");
    EXPECT_FALSE(player.Sees("resume") || player.Sees("info"));
    player.Tap("goOn");
    WaitForPhase("RunningGame", 2);
    EXPECT_EQ(Inventory().Coins(), 0);

    QuitBattle();
    player.WaitForScreen("loss");
    player.SavePicture("hud-quit");
    EXPECT_TRUE(player.Sees("left"));
    EXPECT_FALSE(player.Sees("skip"));
    TapTwice("leave");
    player.WaitForScreen("landing");
    EXPECT_EQ(Player::Get<IPlayerLivesDataManager>().AvailableLives(), lives - 1);
}

TEST_F(StartAndEnd, ALifeThatComesBackIsShownInTheLossWindow) {
    EnterPractice();
    auto& lives = Player::Get<IPlayerLivesDataManager>();
    while (lives.AvailableLives() > 1)
        lives.ConsumeOneLife();
    Cheat<CheatLoseGameMessage>();
    player.WaitForScreen("loss");
    EXPECT_EQ(player.Read("lives"), "0");
    player.Skip(1201);
    player.Wait(0.2);
    EXPECT_EQ(player.Read("lives"), "1");
}

TEST_F(StartAndEnd, WhoCannotPayToContinueGivesUpWithoutAQuestion) {
    EnterPractice();
    SetCoins(Prices().PointOfLossContinueCost() - 1);
    SpawnZombie(kWalker, {2, 0});
    player.WaitForScreen("pointOfLoss", 60);
    player.SavePicture("hud-point-of-loss-without-coins");
    SetCoins(Prices().PointOfLossContinueCost());
    player.Tap("giveUp");
    player.Tap("option2");
    SetCoins(0);
    player.Tap("giveUp");
    player.WaitForScreen("loss");
}

TEST_F(StartAndEnd, TheCoinsForContinuingAreReturnedIfTheGameIsKilledBeforeTheEnd) {
    EnterPractice();
    const int32_t cost = Prices().PointOfLossContinueCost();
    SetCoins(cost);
    SpawnZombie(kWalker, {2, 0});
    player.WaitForScreen("pointOfLoss", 60);
    player.Wait(0.5);
    player.Tap("goOn");
    WaitForPhase("RunningGame", 2);
    EXPECT_EQ(Inventory().Coins(), 0);
    player.Wait(0.5);
    player.Kill();
    player.ReachHub();
    EXPECT_EQ(Inventory().Coins(), cost);
}

TEST_F(StartAndEnd, TheListOfAllLevelsHasTheMusicOfHome) {
    Engine::Audio::RecordingDevice speakers;
    player.ReachHub();
    Player::Get<GameStateController>().TransitionTo(TallowGameStateId::LevelSelectHub);
    player.WaitForScreen("levelList");
    EXPECT_EQ(std::ranges::count(speakers.events, "music_town"), 2);
    player.Quit();  // before `speakers` are destroyed
}

// A level that was started from its preview leads back to the preview. A level that was started from the list
// of all levels leads back to its row in that list.
TEST_F(StartAndEnd, EachEndOfABattleLeadsBackToTheScreenThatStartedIt) {
    enum class End { Won, Lost, Left };
    const auto endBattle = [&](End end) -> std::string {
        if (end == End::Left) {
            QuitBattle();
        } else if (end == End::Lost) {
            Cheat<CheatLoseGameMessage>();
        } else {
            Cheat<CheatWinGameMessage>();
            player.Tap("collect");
            return "";
        }
        const std::string text = player.Read("leave");
        player.SavePicture("hud-loss-" + text);
        player.Tap("leave");
        return text;
    };
    for (bool isFullBoot : {false, true}) {
        player.UseFullBoot(isFullBoot);
        player.ReachHub();
        Player::Get<IPlayerLivesDataManager>().RefillLives({});
        player.Navigate("open_level_preview");
        for (auto [end, text, level] : {std::tuple{End::Lost, "Back to the level", "Level 1 of 15"},
                                        {End::Left, "Back to the level", "Level 1 of 15"},
                                        {End::Won, "", "Level 2 of 15"}}) {
            player.Tap("play");
            WaitUntilRunning();
            EXPECT_EQ(endBattle(end), text);
            player.WaitForScreen("preview");
            EXPECT_EQ(player.Read("levelNumber"), level);
        }

        Track().SwitchLevel(Track().CurrentTrackDefinition()->Levels().size());
        Track().RegisterLevelComplete(EndCombatCause::Won);
        player.Tap("allLevels");
        player.WaitForScreen("levelList");
        const int32_t lastLevel = 1015;
        for (auto [end, text] :
             {std::pair{End::Lost, "All levels"}, {End::Left, "All levels"}, {End::Won, ""}}) {
            Player::Get<GameEventManager>().Broadcast(GameEvents::Game::EnterLevel, lastLevel);
            WaitUntilRunning();
            EXPECT_EQ(endBattle(end), text);
            player.WaitForScreen("levelList");
            player.Wait(1);
            EXPECT_GT(Engine::Hand::PointOf(*Engine::Hand::FindAll("enterLevel").back()).y, 0);
        }
        player.SavePicture("hud-replayed");
        player.Tap("closeLevels");
        player.WaitForScreen("home");
        Track().ResetProgress();
        player.Quit();
    }
}

TEST_F(StartAndEnd, NoLevelOfTheListIsPlayedWithoutALife) {
    player.ReachHub();
    auto& lives = Player::Get<IPlayerLivesDataManager>();
    while (lives.AvailableLives() > 0)
        lives.ConsumeOneLife();
    SetCoins(1000);
    Player::Get<GameStateController>().TransitionTo(TallowGameStateId::LevelSelectHub);
    player.Tap("enterLevel");
    player.WaitForScreen("refillLives");
    player.SavePicture("hud-list-without-lives");
}

TEST_F(StartAndEnd, AnUnknownBattleChangesNothingAndAKnownBattleUsesTheChosenBoost) {
    player.ReachHub();
    SetBoosts(kPreBattleBoost, 1);
    auto& chosen = Player::Get<PreBattleBoostController>();
    chosen.SelectBoost(kPreBattleBoost);
    chosen.SelectBoost(999);
    player.ExpectError("There is no battle");
    Player::Get<CombatStarter>().EnterCombat(4711);
    player.Wait(1);
    EXPECT_TRUE(player.IsOn("landing") && chosen.IsSelected(kPreBattleBoost));
    EXPECT_EQ(Inventory().BoostsOnHand(kPreBattleBoost), 1);

    Request(kFirstLevel);
    const GameInitState& saved =
        *Player::Get<BattleDataController>().GetBattleState(std::to_string(kFirstLevel));
    EXPECT_EQ(
        std::ranges::count(saved.PreSpawnData().Units(), kPreBattleBoost, &PreSpawnUnitInstance::UnitId), 1);
    EXPECT_EQ(std::ranges::count(saved.PreSpawnData().Units(), 999, &PreSpawnUnitInstance::UnitId), 0);
    EXPECT_EQ(Inventory().BoostsOnHand(kPreBattleBoost), 0);
    EXPECT_FALSE(chosen.IsSelected(kPreBattleBoost));
    WaitUntilRunning();
}

TEST_F(StartAndEnd, ASoftRebootRemovesABusyHud) {
    EnterPractice();
    Model().SetHugeWaveSpawned();
    Model().SetSunCollectedSourceLocation({2, 0, 1});
    Model().SetPlantTappedForPlantFood({kShooter, "burrbow", {}, "none"});
    player.Wait(0.1);
    player.SoftReboot();
    player.ReachHub();
    player.Wait(4);
    EXPECT_FALSE(player.Sees("tray"));
}

TEST_F(StartAndEnd, ASoftRebootWhileCoinsAreCountedIsHarmless) {
    player.ReachHub();
    PlayCurrentLevel();
    Cheat<CheatWinGameMessage>();
    player.Tap("collect");
    const std::string before = player.Read("purse/_label");
    player.WaitUntil("the first coins", [&] { return Engine::Hand::Read("purse/_label") != before; });
    player.SoftReboot();
    player.ReachHub();
}

TEST_F(StartAndEnd, ASecondTapOnTheLevelListKeepsTheChosenBoost) {
    player.ReachHub();
    auto& game = Player::Get<GameStateController>();
    game.TransitionTo(TallowGameStateId::LevelSelectHub);
    player.WaitUntil("the level list", [&] { return player.Sees("enterLevel") && !game.IsInTransition(); });
    SetBoosts(kPreBattleBoost, 1);
    Player::Get<PreBattleBoostController>().SelectBoost(kPreBattleBoost);
    for (int tap = 0; tap < 2; ++tap)
        Player::Get<GameEventManager>().Broadcast(GameEvents::Game::EnterLevel, kFirstLevel);
    WaitUntilEntered();
    EXPECT_EQ(std::ranges::count(Context().DefinitionData.InitState().PreSpawnData().Units(), kPreBattleBoost,
                                 &PreSpawnUnitInstance::UnitId),
              1);
}

TEST_F(StartAndEnd, TheCombatStateWithoutABattleOpensTheErrorDialog) {
    player.ReachHub();
    player.ExpectError("ActiveConfig null");
    Player::Get<GameStateController>().TransitionTo(TallowGameStateId::Combat);
    player.WaitUntil("the dialog",
                     [&] { return player.Describe().find("ErrorDialog") != std::string::npos; });
}

TEST_F(StartAndEnd, ATeamsTemplatesAreKnownBeforeAnyBattle) {
    player.ReachHub();
    ResourceIds ids;
    Player::Get<CombatAssetPreloader>().AddTeamAssets({kWall}, ids);
    EXPECT_TRUE(ids.contains(Player::Get<GameDataModelProvider>().FindUnit(kWall)->PrefabName()));
}

TEST_F(StartAndEnd, TenBattlesLeaveAsManyListenersOnTheModelAsOneBattle) {
    struct Probe : Larkhill::EventBase {
        static int CountListeners() {
            const CombatGuiModel& m = Model();
            int count = 0;
            // clang-format off
            for (const EventBase* event : std::initializer_list<const EventBase*>{
                &m.OnSunDataChanged, &m.OnSunCountChanged, &m.OnSunGenerated, &m.OnSunCollectedDataChanged,
                &m.OnSunRemovedDataChanged, &m.OnSunGenerationStopped, &m.OnSunGenerationEnding,
                &m.OnPlantFoodValueChanged, &m.OnHideQuitButtonsChanged, &m.OnPlantLoadoutChanged,
                &m.OnPlantFoodInputViewDataChanged, &m.OnMoveInputViewDataChanged,
                &m.OnReclaimInputViewDataChanged, &m.OnTurboViewDataChanged,
                &m.OnInstantUseLoadoutInputViewDataChanged, &m.OnReclaimedPlant, &m.OnPlantFoodUsed,
                &m.OnPlantPromoted, &m.OnPlantPromotedByPlayer, &m.OnPlantPromotedByAbility,
                &m.OnPlantPromotedByTacoCharge, &m.OnPlantDied, &m.OnPlantUsed, &m.OnZombieSpawned,
                &m.OnZombieDied, &m.OnInstantUseLoadoutChanged, &m.OnInstantDefenseLoadoutChanged,
                &m.OnGameStateChanged, &m.OnEstablishingShotsStart, &m.OnEstablishingShotsEnd,
                &m.OnCelebrationMomentStart, &m.OnCelebrationMomentEnd, &m.OnWaveBreakStart,
                &m.OnWaveBreakEnd, &m.OnBattleStarted, &m.OnStageLoaded, &m.OnRealTimeCombatStarted,
                &m.OnStageCombatStarted, &m.OnGameEnded, &m.OnStageEnded, &m.OnAfterBattleEnded,
                &m.OnPlantOnBoardSelected, &m.OnBossMaxHealthSet, &m.OnBossValuesChanged,
                &m.OnBossIntroComplete, &m.OnScoreValuesChanged, &m.OnScoreBonusGenerated,
                &m.OnKillStreakValuesChanged, &m.OnUnitBecamePlantable, &m.OnLoadoutItemSelected,
                &m.OnPlantHoveredOverForPlantFood, &m.OnPlantTappedForPlantFood, &m.OnToolNote,
                &m.OnPlantHoveredOverForPromotion, &m.OnStartedMovingPlant, &m.OnPlantMoved,
                &m.OnPlantTappedForPromotion, &m.CombatEventChanged, &m.OnUpdate, &m.OnHugeWaveSpawned,
                &m.OnFinalWaveSpawned, &m.OnShovelCooldownUpdated, &m.OnZombiesNearHouse,
                &m.OnZombiesNoLongerNearHouse, &m.OnSpentPlantFoodOnSunMeter,
                &m.OnSpentPromotionUseOnSunMeter, &m.OnAntiStallingWarningTimeReached,
                &m.OnSilentAbandonComplete, &m.OnRefreshPersistentDataProviders,
                &m.OnCascadeMeterPercentChanged, &m.OnUnitSpawned, &m.OnUIEventChanged,
                &m.OnBackButtonPressed})
                // clang-format on
                for (Walk listeners(*event); listeners.Next();)
                    ++count;
            return count;
        }
    };
    int afterTheFirst = 0;
    for (int battle = 1; battle <= 10; ++battle) {
        EnterPractice();
        const int inBattle = Probe::CountListeners();
        ReturnToHub();
        if (battle == 1) afterTheFirst = Probe::CountListeners();
        EXPECT_GT(inBattle, afterTheFirst);
        EXPECT_EQ(Probe::CountListeners(), afterTheFirst);
    }
}

}  // namespace

}  // namespace Tallow
