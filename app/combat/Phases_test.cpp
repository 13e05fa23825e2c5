#include "ApiError.proto.h"
#include "app/combat/PlayedBattle_testing.h"
#include "client/combat/hud/model/CombatGuiModel.h"
#include "client/combat/hud/start/BattleDataController.h"
#include "client/combat/presentation/puppets/CombatScenePuppets.h"
#include "client/combat/rating/DynamicDifficultyController.h"
#include "client/combat/session/CombatStateController.h"
#include "client/combat/session/TerrainMap.h"
#include "client/diagnostics/errors/IErrorRouter.h"
#include "client/diagnostics/errors/TallowError.h"
#include "client/foundation/files/PlayerFiles.h"
#include "client/gameflow/machine/GameStateController.h"
#include "client/meta/economy/CoinConfigDefinitionProvider.h"
#include "client/meta/economy/PlayerInventoryDataManager.h"
#include "client/meta/economy/PlayerLivesDataManager.h"
#include "client/meta/social/profiles/PublicProfileApi.h"
#include "client/meta/social/seeds/SeedDonationApiV2.h"
#include "client/network/account/ClientVariablesApi.h"
#include "client/persistence/records/WinStreakDataManager.h"
#include "combat/schemas/shared/WaveDefinition.proto.h"
#include "engine/platform/Input.h"
#include "engine/platform/SafeFile.h"
#include "server/LocalServer.h"
#include "sim/database/GameModeConfigFactory.h"
#include "simcore/messages/CheatLoseGameMessage.proto.h"
#include "simcore/messages/CheatRemoveAllZombiesMessage.proto.h"
#include "simcore/messages/CheatSpawnOnBoardPlantFoodBoostMessage.proto.h"
#include "simcore/messages/CheatWinGameMessage.proto.h"

namespace Tallow {

namespace {

struct BattlePhases : PlayedBattleTest {
    BattlePhases() { player.SetThrottle("EstablishingShots", false); }

    void ReachPointOfLoss() {
        EnterPractice();
        SpawnZombie(kWalker, {2, 0});
        WaitForPhase("PausedForLossAversion", 60);
        player.Rest();
    }
    static void SetCoins(int32_t coins) {
        auto& inventory = Player::Get<IPlayerInventoryDataManager>();
        const ResourceChangeContext why{BackendResourceChangeType::Cheat, BackendResourceChangeSource::Cheat};
        inventory.DeductCoins(static_cast<int32_t>(inventory.Coins()), why);
        inventory.AddCoins(coins, why);
    }
    static int CountSceneObjects() {
        const std::function<int(const SceneObject&)> count = [&](const SceneObject& object) {
            int sum = 1;
            for (const SceneObject* child : object.Children())
                sum += count(*child);
            return sum;
        };
        int sum = 0;
        for (const SceneObject* root : SceneObject::Roots())
            sum += count(*root);
        return sum;
    }
};

TEST_F(BattlePhases, TheBackKeyPausesAndAPauseEndsTurbo) {
    EnterPractice();
    Press(GameEvents::Combat::TurboTapped);
    const int32_t before = Simulation().CurrentTick();
    player.Wait(1);
    EXPECT_NEAR(Simulation().CurrentTick() - before, 60, 3);

    player.PressBack();
    EXPECT_EQ(Phase(), "PausedGame");
    EXPECT_EQ(Scene().Speed(), 1);
    const int32_t paused = Simulation().CurrentTick();
    player.Wait(1);
    Press(GameEvents::Combat::ResumeCombat);
    EXPECT_EQ(Simulation().CurrentTick(), paused);
    player.PressBack();
    EXPECT_EQ(Phase(), "RunningGame");
}

TEST_F(BattlePhases, ADoubleTapStartsTurboAndALaterTapEndsIt) {
    EnterPractice();
    Press(GameEvents::Combat::TurboTapped);
    player.Wait(0.2);
    Press(GameEvents::Combat::TurboTapped);
    EXPECT_GT(Scene().Speed(), 1);
    player.Wait(0.5);
    Press(GameEvents::Combat::TurboTapped);
    EXPECT_EQ(Scene().Speed(), 1);
}

TEST_F(BattlePhases, ABattlePausesIfThePlayerLeavesTheWindowWhileItLoads) {
    const auto expectToWait = [&] {
        WaitForPhase("PausedGame");
        const int32_t tick = Simulation().CurrentTick();
        player.Wait(2);
        EXPECT_EQ(Simulation().CurrentTick(), tick);
    };
    player.ReachHub();
    Engine::Input::Post({Engine::InputEvent::Kind::FocusLost});  // the player switches to another window
    RequestPractice();
    player.WaitUntil("the battle", IsInBattle);
    expectToWait();
    EXPECT_LT(Simulation().CurrentTick(), 3);
    player.SavePicture("battle-left-while-loading");
    Engine::Input::Post({Engine::InputEvent::Kind::FocusGained});
    player.Tap("resume");
    player.Wait(1);
    EXPECT_EQ(Phase(), "RunningGame");

    player.ExpectError("InternalError");
    Player::Get<IErrorRouter>().OnError(TallowError::Builder(ClientErrorCode::InternalError)
                                            .SetIgnorableObject(DoNothingIgnorableObject::Instance));
    expectToWait();
    player.Tap("button1");
    player.Tap("resume");
    player.Wait(1);
    EXPECT_EQ(Phase(), "RunningGame");
}

TEST_F(BattlePhases, ABattleWaitsUnderAPopupThatALateAnswerOpens) {
    EnterPractice();
    player.Server().Script("groups/v2/donate", {GameServer::Response::Error(400, grovenova::BadData)});
    Player::Get<SeedDonationApiV2>().GiveSeeds("somebody", "burrbow", 1);
    player.WaitFor("donationOk");
    const int32_t tick = Simulation().CurrentTick();
    player.Wait(1);
    EXPECT_EQ(Simulation().CurrentTick(), tick);
    player.Tap("donationOk");
    player.Tap("resume");
    player.Wait(1);
    EXPECT_EQ(Phase(), "RunningGame");
}

TEST_F(BattlePhases, ABattleContinuesIfTheServerForgetsTheSession) {
    EnterPractice();
    player.Server().Change([](GameServer::World& world) { world.sessions = {}; });
    player.Skip(12'000);
    player.WaitUntil("a new session",
                     [&] { return player.Server().Requests("session/v1/init").size() == 2; });
    player.Wait(2);
    EXPECT_FALSE(player.Sees("button1"));
    EXPECT_EQ(Phase(), "RunningGame");
}

TEST_F(BattlePhases, ABattleContinuesIfTheSessionCannotBeRenewed) {
    player.ExpectError("HttpKitException");
    EnterPractice();
    player.Server().SetReachable(false);
    player.Skip(12'000);
    player.Wait(5);
    EXPECT_FALSE(player.Sees("button1"));
    EXPECT_EQ(Phase(), "RunningGame");

    player.Server().SetReachable(true);
    ReturnToHub();
    const auto countRenewals = [&] { return player.Server().Requests("session/v1/").size(); };
    const size_t before = countRenewals();
    player.Tap("button1");
    player.WaitUntilGone("button1");
    EXPECT_GT(countRenewals(), before);
}

TEST_F(BattlePhases, ABattleContinuesIfTheAnswerForAnEarlierScreenIsAnError) {
    player.ExpectError("Http");
    EnterPractice();
    player.Server().Script("public-profile/v1/get-public-profiles", {GameServer::Response{500}}, 99);
    Player::Get<PublicProfileApi>().GetPublicPlayerProfiles({"7001"}, [](const auto&) {});
    player.Wait(8);
    EXPECT_FALSE(player.Sees("button1"));
    EXPECT_EQ(Phase(), "RunningGame");
    ReturnToHub();
    player.WaitFor("button1", 2);
}

// During a battle, the server can refuse a call, for example one that the client sent before the battle. The
// error dialog opens only after the battle.
TEST_F(BattlePhases, ABattleContinuesIfARefusedCallAsksForARestart) {
    using GameServer::Response;
    const Response kRefusals[] = {Response::Error(401, grovenova::SessionExpired),
                                  Response::Error(401, grovenova::MultipleLoginsDetected),
                                  Response::Error(400, grovenova::BadData),
                                  Response::Error(400, grovenova::ClientUpdateRequired),
                                  {412}};
    for (const char* error : {"ServerApi", "Http", "ConfigOutOfDate"})
        player.ExpectError(error);
    for (const bool isEntering : {false, true}) {
        for (const Response& refusal : kRefusals) {
            SCOPED_TRACE(refusal.status);
            player.ReachHub();
            player.Server().Script("client-variables/v1/", {refusal});
            if (isEntering) {
                RequestPractice();
                Player::Get<ClientVariablesApi>().SyncClientVariables({});
                WaitUntilEntered();
            } else {
                EnterPractice();
                Player::Get<ClientVariablesApi>().SyncClientVariables({});
            }
            WaitForPhase("RunningGame");
            player.Wait(2);
            EXPECT_FALSE(player.Sees("button1"));
            EXPECT_EQ(Phase(), "RunningGame");
            ReturnToHub();
            player.WaitFor("button1", 2);
            player.Quit();
        }
    }
}

TEST_F(BattlePhases, ABattleContinuesIfTheDiskBecomesFull) {
    player.ExpectError("Can't save");
    EnterPractice();
    Engine::SafeFile::Watch(
        [] { throw std::system_error(std::make_error_code(std::errc::no_space_on_device)); });
    SetCoins(321);
    PlayerFiles::Flush();
    player.Wait(2);
    EXPECT_FALSE(player.Sees("button1"));
    EXPECT_EQ(Phase(), "RunningGame");

    ReturnToHub();
    player.WaitFor("button1", 2);
    EXPECT_EQ(player.Read("code"), "4:1006");
    Engine::SafeFile::Watch({});
    player.Tap("button1");
    player.WaitForScreen("home");
    EXPECT_EQ(Player::Get<IPlayerInventoryDataManager>().Coins(), 321);
}

TEST_F(BattlePhases, ContinuingAfterALossCostsCoinsAndTheOfferStaysUntilItIsAnswered) {
    ReachPointOfLoss();
    player.SavePicture("battle-point-of-loss");
    const int32_t cost = Player::Get<ICoinConfigDefinitionProvider>().PointOfLossContinueCost();

    SetCoins(cost - 1);
    Press(GameEvents::PointOfLoss::Continue);
    EXPECT_EQ(Phase(), "PausedForLossAversion");
    Press(GameEvents::Combat::ResumeTapped);
    player.Frame();
    EXPECT_EQ(Phase(), "PausedForLossAversion");
    player.Rest();

    SetCoins(cost + 5);
    player.Tap("goOn");
    Press(GameEvents::PointOfLoss::Continue);
    EXPECT_EQ(Player::Get<IPlayerInventoryDataManager>().Coins(), 5);
    player.Wait(10);
    EXPECT_EQ(Phase(), "RunningGame");
    EXPECT_TRUE(Context().Puppets->GetAllUnits().empty());
}

TEST_F(BattlePhases, ABlinkingBottleFadesOnlyWhileTheBattleRuns) {
    EnterPractice();
    const auto bottle = [] { return Context().Puppets->FindClosestPlantFoodBoost({}, 100); };
    Cheat<CheatSpawnOnBoardPlantFoodBoostMessage>();
    player.Wait(24.5);
    SpawnZombie(kWalker, {2, 0});
    WaitForPhase("PausedForLossAversion");
    player.Wait(5);
    EXPECT_TRUE(bottle());

    SetCoins(1000);
    player.Tap("goOn");
    player.Wait(1);
    Scene().FtuePause();
    player.Wait(5);
    EXPECT_TRUE(bottle());

    Scene().TriggerTransition(CombatSceneTransition::ResumeGame);
    player.Wait(2);
    EXPECT_FALSE(bottle());
}

TEST_F(BattlePhases, GivingUpAndAbandoningEachCostALife) {
    ReachPointOfLoss();
    auto& lives = Player::Get<IPlayerLivesDataManager>();
    const auto before = lives.AvailableLives();
    player.Tap("giveUp");
    player.WaitFor("option1");
    player.Wait(1.5);
    player.SavePicture("battle-give-up");
    player.Tap("option1");
    WaitForPhase("GameOver");
    player.Wait(2);
    player.SavePicture("battle-lost");
    EXPECT_FALSE(player.Sees("left"));  // "left" is the text for players who quit
    player.Tap("leave");
    player.WaitForScreen("landing");

    EnterPractice();
    player.Tap("pause");
    player.Tap("quit");
    player.WaitFor("option1");
    player.Wait(1.5);
    player.SavePicture("battle-quit");
    player.Tap("option1");
    Press(GameEvents::Combat::AbandonTapped);
    EXPECT_EQ(Phase(), "GameOver");
    EXPECT_EQ(lives.AvailableLives(), before - 2);
    EXPECT_EQ(Player::Get<IWinStreakDataManager>().Losses(), 2);
}

TEST_F(BattlePhases, TheFinalRatingIsForThePlayedLevelNotForTheTracksCurrentLevel) {
    constexpr int32_t kPlayed = 1013;
    struct Listener : Larkhill::Object {
        void Hear(const AfterBattleEndedEventArgs& end) {
            expected = end.AbilityRatingUpdateSummary.ExpectedBoardStrength;
        }
        int32_t expected = 0;
    };
    auto expectedOf = [](int32_t battleId) {
        return Player::Get<DynamicDifficultyController>()
            .UpdatePlayerAbilityForLoss(battleId, {}, {})
            .ExpectedBoardStrength;
    };
    for (bool isWon : {false, true}) {
        Request(kPlayed);
        WaitUntilRunning();
        Listener end;
        Larkhill::Subscribe<&Listener::Hear>(Context().CombatModel.OnAfterBattleEnded, &end);
        if (isWon)
            Cheat<CheatWinGameMessage>();
        else
            Cheat<CheatLoseGameMessage>();
        player.WaitUntil("the rating", [&] { return end.expected != 0; });
        EXPECT_EQ(end.expected, expectedOf(kPlayed)) << isWon;
        ReturnToHub();
    }
    for (int32_t ofTheTrack : {1001, 1002})
        EXPECT_NE(expectedOf(ofTheTrack), expectedOf(kPlayed));
}

TEST_F(BattlePhases, ABattleThatBeginsByItselfRunsAtOnceAndShowsItsCountdownLater) {
    BattleElementaryDefinition battle;
    battle.SetEntryInterstitialDelayMs(3000);
    RequestPractice([&](StartCombatConfig& config) { config.BattleElementaryDefinition = &battle; });
    player.WaitUntil("the battle", IsInBattle);
    EXPECT_EQ(Phase(), "RunningGame");
    EXPECT_EQ(InputMode(), "NoSelection");

    WaitForPhase("PausedForEntryInterstitial");
    EXPECT_NEAR(Simulation().CurrentTick(), 90, 2);
    WaitForPhase("RunningGame");
    ReturnToHub();
}

TEST_F(BattlePhases, TheWinOverABossComesAfterThreeSecondsOfTheBattleUnlessTheBattleIsLeft) {
    const auto defeatBoss = [&] {
        EnterPractice([](StartCombatConfig& config) { config.GameModeConfig.SetEnableWinByBossDeath(true); });
        SpawnZombie(220, {2, 7});
        Scene().EnterUnlimitedResourcesMode();
        player.WaitUntil(
            "the boss's end",
            [] {
                Scene().CoreSim().PlaceInstantUsePlant(120, {2, 7});
                return !Simulation().IsActive();
            },
            120);
    };
    const auto wins = [] { return Player::Get<IWinStreakDataManager>().Wins(); };
    defeatBoss();
    ReturnToHub();
    player.Wait(4);
    EXPECT_EQ(wins(), 0);

    defeatBoss();
    player.Wait(1);
    player.PressBack();
    player.Wait(4);
    EXPECT_EQ(Phase(), "PausedGame");
    player.PressBack();
    player.Wait(1.8);
    EXPECT_EQ(Phase(), "RunningGame");
    player.Wait(0.4);
    EXPECT_EQ(Phase(), "GameOver");
    EXPECT_EQ(wins(), 1);
    ReturnToHub();

    defeatBoss();
    player.PressBack();
    const auto lives = Player::Get<IPlayerLivesDataManager>().AvailableLives();
    Press(GameEvents::Combat::AbandonTapped);
    player.WaitForScreen("win");
    EXPECT_EQ(wins(), 2);
    EXPECT_EQ(Player::Get<IPlayerLivesDataManager>().AvailableLives(), lives);
}

TEST_F(BattlePhases, ANextStageInTheSameSceneLoadsMissingAssetsAndBeginsInTheWaveBreak) {
    EnterPractice([](StartCombatConfig& config) {
        InstantUsePlantData& mower = *config.GameInitState.MutableInstantDefensePlant();
        mower.SetCurrentCharges(1);
        mower.MutableCurrentInstantUsePlant()->SetEnabled(true);
        mower.MutableCurrentInstantUsePlant()->SetUnitId(124);
    });
    Scene().CoreSim().PlacePlant(kShooter, {2, 2});
    constexpr int32_t puddle = 130;
    SpawnZombie(puddle, {0, 5});
    EXPECT_EQ(Context().TerrainMap->GetTiles({0, 5}).size(), 1u);
    Cheat<CheatWinGameMessage>();
    WaitForPhase("GameOver");
    player.Rest();

    BattleElementaryDefinition second;
    second.MutableWaves()->Add()->MutableStandardWave()->MutableUnitSpawns()->Add()->SetUnitId(203);
    auto next = std::make_shared<StartCombatConfig>(*Context().DefinitionData.BattleProperties);
    next->GameInitState = Scene().CoreSim().CreateSaveState();
    next->SetStageIndex(1);
    next->BattleElementaryDefinition = &second;
    Player::Get<BattleDataManager>().SetActiveBattle(next);
    player.WaitUntil("the wave break, however often it is asked for", [] {
        if (Phase() == "GameOver") Player::Get<CombatStateController>().TransitionToCombat();
        return Phase() == "WaveBreak";
    });

    EXPECT_EQ(
        std::ranges::count_if(Engine::Hand::FindAll("unit.Plant_SmartMowerTripwire"), &SceneObject::IsActive),
        1);
    EXPECT_THAT(Context().TerrainMap->GetTiles({0, 5}), testing::IsEmpty());
    EXPECT_EQ(PlantOn({2, 2}), kShooter);
    Press(GameEvents::Combat::StartTapped);
    player.WaitUntil("its zombie",
                     [] { return Context().CombatModel.SpawnedUnits.SpawnedZombies.contains(203); });
    ReturnToHub();
}

TEST_F(BattlePhases, APuddleRegainsItsShoreOnceItsNeighbourHasDriedUp) {
    const auto joins = [] {
        return std::ranges::count_if(Engine::Hand::FindAll("rightJoin"), &SceneObject::IsActive);
    };
    EnterPractice();
    constexpr int32_t puddle = 130;
    SpawnZombie(puddle, {2, 5});
    player.Wait(6);
    SpawnZombie(puddle, {2, 4});
    player.Wait(1);
    EXPECT_EQ(joins(), 1);
    player.Wait(10);
    EXPECT_EQ(Context().TerrainMap->GetTiles({2, 4}).size(), 1u);
    EXPECT_EQ(joins(), 0);
}

TEST_F(BattlePhases, APuddleRegainsItsShoreOnceTheFloodOverItHasDriedUp) {
    const auto joins = [] {
        return std::ranges::count_if(Engine::Hand::FindAll("topJoin"), &SceneObject::IsActive);
    };
    EnterPractice();
    constexpr int32_t puddle = 130, flood = 131;
    for (int row : {3, 2, 1})  // the flood dries up in this order
        SpawnZombie(flood, {row, 5});
    player.Wait(6);
    SpawnZombie(puddle, {2, 5});
    player.Wait(1);
    EXPECT_GT(joins(), 0);
    player.Wait(10);
    EXPECT_EQ(Context().TerrainMap->GetTiles({2, 5}).size(), 1u);
    EXPECT_EQ(joins(), 0);
}

TEST_F(BattlePhases, AnEatingZombieSplashesWhileItStandsInWater) {
    const auto splashes = [] {
        return std::ranges::count_if(Engine::Hand::FindAll("vfx.Ripples"), &SceneObject::IsActive);
    };
    EnterPractice();
    SpawnZombie(kWall, {2, 3});
    SpawnZombie(kWalker, {2, 4});
    player.Wait(5);
    constexpr int32_t puddle = 130;
    SpawnZombie(puddle, {2, 4});
    player.Wait(1);
    EXPECT_EQ(splashes(), 1);
    player.Wait(15);
    EXPECT_EQ(splashes(), 0);
}

TEST_F(BattlePhases, ATutorialAbandonsItsBattleWithoutAResult) {
    EnterPractice();
    Scene().FtuePause();
    EXPECT_EQ(Phase(), "PausedForFtue");
    Scene().FtueSilentlyAbandon();
    EXPECT_EQ(Player::Get<BattleDataController>().EndCombatConfig->Result, EndCombatResult::Abandoned);
    EXPECT_EQ(Player::Get<IWinStreakDataManager>().Losses(), 0);
    ReturnToHub();
}

TEST_F(BattlePhases, TwentyBattlesLeaveNoMoreObjectsThanOneBattle) {
    int afterTheFirst = 0;
    for (int battles = 1; battles <= 20; ++battles) {
        EnterPractice();
        Scene().CoreSim().PlacePlant(kShooter, {2, 2});
        SpawnZombie(kWalker, {2, 7});
        player.Wait(2);
        ReturnToHub();
        player.Wait(3);
        if (battles == 1) afterTheFirst = CountSceneObjects();
    }
    EXPECT_EQ(CountSceneObjects(), afterTheFirst);
    EXPECT_FALSE(Player::Get<CombatGuiModel>().OnBackButtonPressed.HasListeners());
}

TEST_F(BattlePhases, ASoftRebootAtAnyFrameOfTheEntryLeavesNoScene) {
    player.ReachHub();
    bool wasEntered = false;
    for (int frames = 0; !wasEntered; ++frames) {
        ASSERT_LT(frames, 200);
        RequestPractice();
        player.WaitUntil("the state", [] { return Player::Get<GameStateController>().IsInBattle(); });
        for (int frame = 0; frame < frames; ++frame)
            player.Frame();
        wasEntered = IsInBattle();
        player.SoftReboot();
        player.ReachHub();
        EXPECT_THAT(Engine::Hand::FindAll("CombatSceneRoot"), testing::IsEmpty()) << frames;
    }
}

TEST_F(BattlePhases, AMissingAssetOpensTheErrorDialog) {
    player.ExpectError("Board_Nowhere");
    RequestPractice(
        [](StartCombatConfig& config) { config.BoardAssetInfo.PrefabId = "prefab.Board_Nowhere"; });
    player.WaitUntil("the dialog",
                     [&] { return player.Describe().find("ErrorDialog") != std::string::npos; });
    EXPECT_FALSE(IsInBattle());
}

}  // namespace

}  // namespace Tallow
