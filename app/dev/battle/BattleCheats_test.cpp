#include <ctime>
#include <fstream>

#include "app/dev/DevPlayer_testing.h"
#include "app/LawnHand.h"
#include "client/combat/definition/CombatDefinitionData.h"
#include "client/combat/hud/model/CombatGuiModel.h"
#include "client/combat/hud/model/CombatSceneGuiData.h"
#include "client/combat/hud/start/BattleDataController.h"
#include "client/combat/presentation/effects/IVfxSystem.h"
#include "client/combat/presentation/handlers/PuppetStateChangeController.h"
#include "client/combat/presentation/puppets/CombatScenePuppets.h"
#include "client/combat/session/CombatOptionsController.h"
#include "client/combat/session/CombatSceneState.h"
#include "client/combat/session/CombatStateController.h"
#include "client/combat/simbridge/ICheatCoreSimWrapper.h"
#include "client/config/gamedata/GameDataModelProvider.h"
#include "client/debug/cheats/combat/PreBattleUnitSpawnController.h"
#include "client/debug/cheats/combat/sandbox/CombatCheatUnits.h"
#include "client/debug/cheats/combat/sandbox/SandboxNavigationDebugManager.h"
#include "client/diagnostics/automation/Automation.h"
#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/foundation/injection/Module.h"
#include "client/gameflow/machine/GameStateController.h"
#include "client/meta/economy/CoinConfigDefinitionProvider.h"
#include "client/meta/economy/PlayerInventoryDataManager.h"
#include "client/meta/economy/PlayerLivesDataManager.h"
#include "client/meta/progression/TrackController.h"
#include "client/meta/units/teams/ITeamDataManager.h"
#include "engine/core/Scene.h"
#include "engine/ui/CanvasGroup.h"
#include "sim/database/CombatData.h"
#include "sim/recorders/BucketedMessageAggregator.h"

namespace Tallow {

namespace Cheats = TallowDebugMenuPaths::Gameplay;
namespace Places = TallowDebugMenuPaths::GameNavigation;

// A test harness that only counts how often a simulation is attached to it.
struct CountingHarness : NullAutomationSystem {
    struct Combat : NullAutomationCombatController {
        void AttachSimInterface() override { ++simulations; }
        int simulations = 0;
    };
    struct Module : Larkhill::Module {
        void Configure() override {
            BindInterfaceFromTo<IAutomationSystem, CountingHarness>().AndShareBindingWith<CountingHarness>();
        }
    };

    IAutomationCombat* AutomationCombat() const override { return &combat; }
    mutable Combat combat;
};

// Replaces the game's own team, which is always empty.
struct TeamOfTwo final : TeamDataManager {
    struct Module final : Larkhill::Module {
        void Configure() override { BindInterfaceFromTo<ITeamDataManager, TeamOfTwo>(); }
    };

    const std::vector<int32_t>& CurrentTeam() const override { return plantIds; }
    const std::vector<int32_t> plantIds{2, 3};
};

struct BattleCheats : DevPlayerTest, LawnHand {
    BattleCheats() : LawnHand(player) { player.SetThrottle("EstablishingShots", false); }

    void WaitForPhase(const std::string& phase) {
        player.WaitUntil(phase, [&] {
            return IsInBattle() && Phase() == phase && !Player::Get<GameStateController>().IsInTransition();
        });
    }

    void WaitForHub() {
        player.WaitUntil("the hub", [] { return !Player::Get<GameStateController>().IsInTransition(); });
        player.WaitForScreen("landing");
    }

    void EnterSandbox() {
        player.ReachHub();
        player.Run(Places::EnterCombatSandboxMode);
        WaitForPhase("RunningGame");
    }

    static int Count(Faction faction) {
        return std::ranges::count(Context().Puppets->GetAllUnits(), faction, &UnitPuppet::Faction);
    }
    static bool HasBattleCommands() { return DevPlayer::Paths(Cheats::MenuPath).size() > 0; }

    void RunAndTap(const DevPlayer::Path& path, const std::string& banner, GridCell cell) {
        player.Run(path);
        EXPECT_EQ(player.Read("cheatBanner"), banner);
        TapCell(cell);
        player.Frame();
        EXPECT_FALSE(player.Sees("cheatBanner"));
    }
};

TEST_F(BattleCheats, TapsSpawnAndRemoveUnitsAndTheWinIsRecordedOnce) {
    player.Install(std::make_unique<CountingHarness::Module>());
    player.ReachHub();
    const auto coins = Player::Get<IPlayerInventoryDataManager>().Coins();
    Player::Get<PreBattleUnitSpawnController>().UnitIds = {111};
    auto& track = Player::Get<TrackController>();
    player.Run(TallowDebugMenuPaths::Track::SelectLevel + "Level 3");
    WaitForHub();
    track.EnterCurrentLevel();
    WaitForPhase("RunningGame");
    EXPECT_EQ(PlantOn({0, 0}), 111);
    EXPECT_EQ(Player::Get<CountingHarness>().combat.simulations, 0);
    const auto witness = Scene().CheatCoreSim().CreateMessageAggregator();
    player.Run(Cheats::StartRecordingCombatLog);

    player.Run(Cheats::SetUnitLevel, 3);
    RunAndTap(Cheats::SpawnPlantBaseKey + "Quillreed", "Cheat spawning Quillreed", {2, 2});
    EXPECT_EQ(PlantOn({2, 2}), 105);
    EXPECT_EQ(Context().Puppets->GetPlantOnCell(GridCell{2, 2})->Progression.Level, 3);
    RunAndTap(Cheats::SpawnZombieBaseKey + "Bolster", "Cheat spawning Bolster", {2, 6});
    RunAndTap(Cheats::FreezeUnit, "Cheat freezing unit", {2, 6});
    RunAndTap(Cheats::MakeUnitImmuneToEnemies, "Cheat granting enemy immunity", {2, 2});

    for (const DebugPath& overlay :
         {Cheats::ShowUnitLevels, Cheats::ShowUnitScores, Cheats::ToggleUnitHealth,
          Cheats::ToggleUnitHealthBars, Cheats::ToggleUnitArmor, Cheats::ToggleUnitName, Cheats::ToggleHitbox,
          Cheats::ToggleSpeed, Cheats::ToggleDamageNumbers})
        player.Run(overlay);
    player.WaitUntil("a hit", [&] { return player.Sees("prefab.sharedCombatDebug.DamageNumber"); });
    EXPECT_TRUE(player.Sees("prefab.sharedCombat.PuppetDebugUi/name"));
    player.Run(Cheats::SnotUnit);
    EXPECT_EQ(player.Read("cheatBanner"), "Cheat modifying SnottedStat stat by 1");
    player.SavePicture("cheat_overlays");
    player.Run(Cheats::ToggleUnitName);
    EXPECT_FALSE(player.Sees("prefab.sharedCombat.PuppetDebugUi/name"));
    EXPECT_TRUE(player.Sees("prefab.sharedCombat.PuppetDebugUi/level"));

    RunAndTap(Cheats::RemoveUnit, "Cheat removing unit", {2, 2});
    EXPECT_EQ(PlantOn({2, 2}), -1);
    const auto recorded = static_cast<ptrdiff_t>(witness->AllMessages().size());
    player.Run(Cheats::WriteCombatLog);
    std::ifstream file(player.DataFolder() + "/combat/combat.log");
    EXPECT_EQ(std::count(std::istreambuf_iterator<char>(file), {}, '\n'), recorded);

    player.Run(Cheats::WinAllStagesWithMaxStars);
    player.Run(Cheats::WinGame);
    EXPECT_GE(Context().GuiData->ScoreGuiData.TotalScore, 0x3FFFFFFF);
    player.WaitForScreen("win");
    player.Wait(2);
    player.Tap("collect");
    player.WaitForScreen("landing");
    EXPECT_FALSE(HasBattleCommands());
    EXPECT_EQ(track.GetCurrentLevelNumber(), 4);
    EXPECT_EQ(Player::Get<IPlayerInventoryDataManager>().Coins(),
              coins + Player::Get<ICoinConfigDefinitionProvider>().BaseEarnedForBattleWin());
}

TEST_F(BattleCheats, ACheatForTheNextTapWaitsUntilTheCountdownIsOver) {
    player.ReachHub();
    Player::Get<TrackController>().EnterCurrentLevel();
    player.Run(Cheats::RemoveUnit);
    player.Run(Cheats::SpawnPlantBaseKey + "Quillreed");
    EXPECT_NE(Phase(), "RunningGame");
    WaitForPhase("RunningGame");
    player.Frame();
    EXPECT_EQ(player.Read("cheatBanner"), "Cheat spawning Quillreed");
    TapCell({2, 2});
    EXPECT_EQ(PlantOn({2, 2}), 105);
}

TEST_F(BattleCheats, ANewCheatReplacesTheOneThatWaitsForItsTap) {
    EnterSandbox();
    player.Run(Cheats::SpawnPlantBaseKey + "Lampberry");
    RunAndTap(Cheats::SpawnPlantBaseKey + "Quillreed", "Cheat spawning Quillreed", {2, 2});
    EXPECT_EQ(PlantOn({2, 2}), 105);
    player.Run(Cheats::RemoveUnit);
    RunAndTap(Cheats::RemoveUnit, "Cheat removing unit", {2, 2});
}

TEST_F(BattleCheats, TheSandboxCarriesItsPlantsIntoASecondStageAndCostsNoLife) {
    player.Install(std::make_unique<CountingHarness::Module>());
    player.ReachHub();
    const auto lives = Player::Get<IPlayerLivesDataManager>().AvailableLives();
    player.Run(Places::BoardMenuPath + "Board", std::string("Nowhere"));
    player.Run(Places::PreviewZombiesMenuPath + "Nodder");
    Player::Get<PreBattleUnitSpawnController>().UnitIds = {111};
    EnterSandbox();
    EXPECT_EQ(Context().DefinitionData.BattleProperties->Loadout().size(), 6);
    player.Run(Cheats::SpawnPlantMiddleLaneBaseKey + "Boingfern");
    player.WaitUntil("the plant", [] { return PlantOn({2, 0}) == 110; });

    player.Run(Cheats::WinGame);
    WaitForPhase("WaveBreak");
    EXPECT_EQ(PlantOn({2, 0}), 110);
    EXPECT_EQ(Player::Get<CountingHarness>().combat.simulations, 2);
    EXPECT_EQ(Count(PLANTS), 2) << "the pre-battle unit comes in the first stage alone";
    for (const DebugPath& path : {Cheats::SpeedUp, Cheats::SpeedUp, Cheats::SpeedDown})
        player.Run(path);
    EXPECT_EQ(Scene().Speed(), 2);
    player.Run(Cheats::ModifyScore, 250);
    EXPECT_GE(Context().GuiData->ScoreGuiData.TotalScore, 250);
    player.Run(Cheats::WinAllStagesWithOneScore);
    EXPECT_EQ(Phase(), "WaveBreak");
    Player::Get<GameEventManager>().Broadcast(GameEvents::Combat::StartTapped);
    player.WaitForScreen("landing");
    EXPECT_EQ(Player::Get<IPlayerLivesDataManager>().AvailableLives(), lives);

    // The next battle begins at the second stage, on an empty lawn.
    auto& sandbox = Player::Get<SandboxNavigationDebugManager>();
    for (int entry = 0; entry < 7; ++entry)
        sandbox.AddPlantToLoadout(104 + entry, 2, 1, 1);
    EXPECT_EQ(sandbox.GetStageIndex(), 1);
    bool hasStarted = false;
    sandbox.EnterCombatSandboxForHat(1, "Fogged", 7, 100, 4, {}, [&] { hasStarted = true; });
    WaitForPhase("WaveBreak");
    player.WaitUntil("the call back", [&] { return hasStarted; });
    EXPECT_TRUE(player.Sees("mist"));
    EXPECT_EQ(Count(PLANTS), 0);
    EXPECT_EQ(Context().DefinitionData.BattleProperties->Loadout().size(), 6);
    EXPECT_EQ(Context().DefinitionData.BattleProperties->Loadout()[5].UnitId(), 109);
    player.Run(Cheats::LoseGame);
    Player::Get<GameEventManager>().Broadcast(GameEvents::Combat::StartTapped);
    player.WaitForScreen("landing");
    EXPECT_EQ(Player::Get<IPlayerLivesDataManager>().AvailableLives(), lives);
}

TEST_F(BattleCheats, TheSandboxOffersNoContinuationIfLossesAreDisabled) {
    EnterSandbox();
    RunAndTap(Cheats::SpawnZombieBaseKey + "Latecomer", "Cheat spawning Latecomer", {2, 0});
    player.WaitUntil("it", [] { return Count(ZOMBIES) == 1; });
    player.WaitUntil("the house", [] { return Count(ZOMBIES) == 0 || Phase() != "RunningGame"; }, 60);
    EXPECT_EQ(Phase(), "RunningGame");
}

TEST_F(BattleCheats, TheAutoplayerStopsForGoodAndNoCheatOutlastsItsBattle) {
    EnterSandbox();
    auto& commands = DebugMenuRegistry::Instance();
    commands.InvokeSimpleCommand(Cheats::SandboxInfiniteAutoPlayPerf3);
    commands.InvokeSimpleCommand(Cheats::StopInfiniteAutoPlay);
    player.Run(Cheats::SpawnZombieMiddleLaneBaseKey + "Snugbug");
    player.Wait(1);
    EXPECT_EQ(Context().Puppets->GetAllUnits().size(), 1u);

    player.Run(Cheats::SandboxInfiniteAutoPlayPerf2);
    player.WaitUntil("the cap", [] { return Count(ZOMBIES) == 45; });
    player.Wait(0.3);
    EXPECT_EQ(Context().Puppets->GetAllUnits().size(), 45u);

    const auto startEverything = [&] {
        for (const DebugPath& path : {Cheats::SandboxInfiniteAutoPlayPerf2, Cheats::ToggleHitbox,
                                      Cheats::SetupBossStagePerfScenario, Cheats::RemoveUnit})
            player.Run(path);
        player.WaitUntil("the autoplayer", [] { return Count(ZOMBIES) > 0; });
        commands.InvokeSimpleCommand(Cheats::SpawnPlantMiddleLaneBaseKey + "Twirlwing");
    };
    startEverything();
    commands.InvokeSimpleCommand(Places::ExitCombatSandboxMode);
    WaitForHub();
    EXPECT_FALSE(HasBattleCommands());
    player.Run(Places::EnterCombatLoadingTest);
    WaitForPhase("WaveBreak");
    EXPECT_EQ(Context().DefinitionData.BattleProperties->StageIndex(), 2);
    EXPECT_EQ(Context().Puppets->GetAllUnits().size(), 0u);

    Player::Get<GameEventManager>().Broadcast(GameEvents::Combat::StartTapped);
    startEverything();
    player.SoftReboot();
    EXPECT_FALSE(HasBattleCommands());
    player.ReachHub();
    EXPECT_FALSE(player.Sees("cheatBanner"));
}

TEST_F(BattleCheats, CommandsChangeResourcesStrikesTutorialsAndTheBoss) {
    player.Install(std::make_unique<TeamOfTwo::Module>());
    player.ReachHub();
    player.Run(Places::UseCurrentTeam);
    EnterSandbox();
    EXPECT_EQ(Context().DefinitionData.BattleProperties->Loadout().size(), 2);
    Sim::BucketedMessageAggregator heard;
    heard.StartListening(Scene().CoreSim().ContextOnlyForCheatingAndAutomation());
    const CombatSceneGuiData& hud = *Context().GuiData;

    const int32_t meter = hud.PlantFoodGuiData.PlantFoodMeterValue;
    player.Run(Cheats::ModifyPlantFood, 100);
    EXPECT_EQ(hud.PlantFoodGuiData.PlantFoodMeterValue, meter + 100);
    player.Run(Cheats::ModifyPromotions, 2);
    EXPECT_EQ(heard.PromotionUsesChangedEvents.at(0).Delta, 2);
    for (const DebugPath& path : {Cheats::ToggleFtueHidePlantFood, Cheats::ToggleFtueHideQuitButtons,
                                  Cheats::FtuePause, Cheats::VisualizeStates})
        player.Run(path);
    EXPECT_TRUE(hud.PlantFoodGuiData.IsPlantFoodUiHidden && hud.CombatStateGuiData.IsQuitGameUiHidden);
    const std::string mirror = "CombatSceneRoot-" + std::string(Scene().Name()) + "-Playing-";
    EXPECT_TRUE(player.Sees(mirror + "PausedForFtue"));
    player.Run(Cheats::ResumeGame);
    EXPECT_TRUE(player.Sees(mirror + "RunningGame") && !player.Sees(mirror + "PausedForFtue"));
    player.Run(Cheats::VisualizeStates);
    EXPECT_FALSE(player.Sees(mirror + "RunningGame"));

    player.Run(Cheats::EnterUnlimitedResourcesMode);
    player.Run(Cheats::SetAllPlantsFirstStrikeChance, 100);
    player.Run(Cheats::SetAllPlantsTacoStrikeChance, 25);
    player.Run(Cheats::ToggleFirstStrikeRollDebugView);
    Scene().CoreSim().PlacePlant(kShooter, {0, 0});
    EXPECT_THAT(player.Read("cheatBanner"), testing::HasSubstr("first strike rolled. Chance: 100.0"));
    player.Run(Cheats::ToggleFirstStrikeRollDebugView);
    player.Run(Cheats::ToggleTacoStrikeRollDebugView);
    EXPECT_THAT(player.Read("cheatBanner"), testing::HasSubstr("taco strike rolled. Chance: 25.0"));

    player.Run(Cheats::SpawnZombieMiddleLaneBaseKey + "Count Snorington");
    player.WaitUntil("the boss", [] { return Count(ZOMBIES) > 0; });
    // This boss doesn't walk, but the next checks need a boss that does.
    player.Run(Cheats::RemoveAllZombies);
    heard.UnitSpawnedEvents.clear();
    Scene().CheatCoreSim().SpawnUnit(220, {2, 9}, 1);
    const InstanceId boss = heard.UnitSpawnedEvents.at(0).UnitState.InstanceId;
    const auto steps = [&] {
        return std::ranges::count(heard.SimObjectMovedEvents, boss,
                                  &Sim::SimObjectMovedEventArgs::InstanceId);
    };
    player.WaitUntil("its walk", [&] { return steps() > 0; });
    player.Run(Cheats::DisableBossMovement);
    const auto stepsBefore = steps();
    player.Wait(0.5);
    EXPECT_EQ(steps(), stepsBefore);
    player.Run(Cheats::ForceBossAbilityUpdate);
    const int zombies = Count(ZOMBIES);
    player.Run(Cheats::ForceBossAbilityBasePath + "Call the nodders");
    player.WaitUntil(
        "the nodders, which are due after 6 s", [&] { return Count(ZOMBIES) >= zombies + 2; }, 3);

    EXPECT_EQ(player.Page(Cheats::ShowScoringLog), "[Empty]");
    Context().CombatModel.SetScoreBonusGenerated(ScoreBonusTypeHerding, 70);
    EXPECT_THAT(player.Page(Cheats::ShowScoringLog), testing::EndsWith("Herding +70"));
}

TEST_F(BattleCheats, TheScenarioMakesItsPlantsImmuneOnceTheyAreLoadedInANextStage) {
    player.ReachHub();
    Player::Get<TrackController>().EnterCurrentLevel();
    player.Run(Cheats::ToggleFirstStrikeRollDebugView);
    player.Run(Cheats::WinGame);  // wins while the battle's countdown still runs
    WaitForPhase("GameOver");
    player.Rest();
    auto next = std::make_shared<StartCombatConfig>(*Context().DefinitionData.BattleProperties);
    next->SetStageIndex(1);
    Player::Get<BattleDataManager>().SetActiveBattle(next);
    Player::Get<CombatStateController>().TransitionToCombat();
    EXPECT_FALSE(HasBattleCommands() || player.Sees("cheatBanner"));
    WaitForPhase("WaveBreak");

    Sim::BucketedMessageAggregator heard;
    heard.StartListening(Scene().CoreSim().ContextOnlyForCheatingAndAutomation());
    player.Run(Cheats::SetupRegularStagePerfScenario);
    player.WaitUntil("the first zombie", [&] { return heard.CheatSpawnUnitEvents.size() > 45; });
    EXPECT_EQ(heard.CheatSetEnemyImmunityEvents.size(), 45u);

    player.Run(Cheats::RemoveAllPlants);
    EXPECT_EQ(PlantOn({4, 8}), -1);
}

TEST_F(BattleCheats, EveryCommandOfABattleRuns) {
    EnterSandbox();
    player.ExpectError("Could not find prefab Id");
    player.Run(Cheats::SpawnZombieMiddleLaneBaseKey + "Count Snorington");
    player.WaitUntil("the boss", [] { return Count(ZOMBIES) > 0; });
    player.Run(Cheats::ForceBossAbilityUpdate);

    // In each menu that spawns units, run only the first command, because the others do the same with other
    // units.
    std::string lastList;
    for (const std::string& path : DevPlayer::Paths(Cheats::MenuPath)) {
        SCOPED_TRACE(path);
        const std::string list = path.substr(0, path.rfind('/'));
        const auto has = [&](const char* part) { return path.find(part) != path.npos; };
        if (has("/Win ") || has("/Lose ") || has("/Debug/") || has("each gridcell")) continue;
        if (list.find("/Spawn ") != list.npos && std::exchange(lastList, list) == list) continue;
        const auto command = DebugMenuRegistry::Instance().GetDebugMenuCommand(path);
        if (command->CommandType() == Brindle::DebugMenu::DebugMenuCommandType::Label)
            command->Read();
        else
            player.Run(path, command->InitialValue());
    }
    EXPECT_TRUE(Context().GuiData->BattleMessageGuiData.OrderedMessagingCheatActive);
    EXPECT_TRUE(Scene().IsUnlimitedResourcesModeActive());
    EXPECT_TRUE(player.Sees("garden"));

    for (const DebugPath& path :
         {Cheats::DisableCombatBackground, Cheats::DisableCombatHud, Cheats::DisableCombatPuppets})
        player.Run(path);
    EXPECT_FALSE(player.Sees("garden"));
    EXPECT_EQ(Context().Puppets->GetAllUnits().size(), 0u);
    player.Run(Places::ExitCombatSandboxMode);
    player.WaitForScreen("landing");
    EXPECT_FALSE(HasBattleCommands());
    EnterSandbox();
    EXPECT_TRUE(player.Sees("garden"));
    EXPECT_TRUE(Context().GuiData->BattleMessageGuiData.OrderedMessagingCheatActive);
}

// Only measures. Run it with --gtest_also_run_disabled_tests.
TEST_F(BattleCheats, DISABLED_FrameTimeAtTheCaps) {
    EnterSandbox();
    player.Run(Cheats::SandboxInfiniteAutoPlayPerf3);
    player.Wait(10);
    const std::clock_t start = std::clock();
    player.Wait(300 * Player::kFrameTime);
    std::printf("%.2f ms of the processor for a frame, %d plants, %d zombies\n",
                (std::clock() - start) * 1000.0 / CLOCKS_PER_SEC / 300, Count(PLANTS), Count(ZOMBIES));
}

TEST_F(BattleCheats, TheHubHasCommandsForTheAiTheTestScreenAndThePreview) {
    player.ReachHub();
    const auto units = CombatCheatUnits::Load();
    const auto& gameData = Player::Get<GameDataModelProvider>();
    for (const auto& ids : {units->SandboxTeam,
                            units->NoAutoPlayPlants,
                            units->PerfPlants,
                            units->PerfZombies,
                            units->TestScreenPlants,
                            {units->SandboxInstantUsePlant}})
        for (int32_t id : ids)
            EXPECT_TRUE(gameData.FindUnit(id)) << id;
    for (const auto& names : {units->ScenarioZombies, {units->ScenarioPlant}, {units->ScenarioBoss}})
        for (const std::string& name : names)
            EXPECT_EQ(std::ranges::count(gameData.GameplayDatabase().UnitDefinitions().Units(), name,
                                         &UnitDefinition::Name),
                      1)
                << name;

    EXPECT_EQ(units->ToastPlantAlias, gameData.FindUnit(kShooter)->Alias());

    namespace Ai = GroveNovaDebugMenuPaths::CombatAI;
    player.Run(Ai::Enable);
    EXPECT_TRUE(CombatAiController::RunCombatWithAi());
    player.Run(Ai::Disable);
    EXPECT_EQ(player.Page(Ai::Status), "Disabled");

    player.Run(Places::MenuPath + "Enter UI Sandbox");
    EXPECT_EQ(player.Read("sampleText"), "Initial Text");
    for (const char* button : {"test", "foo", "data"})
        player.Tap(button);
    player.SavePicture("ui_sandbox");
    player.Tap("closeUiSandbox");
    player.WaitUntilGone("sampleText");

    player.Run(Places::MenuPath + "Preview Establishing Shots");
    player.Wait(1.5);
    player.SavePicture("shots_preview");
    struct : IVfxSystem {
        VfxHandle SpawnPermanentVfx(const VFXSpawnParameters& parameters) override {
            Spawned.push_back(parameters.VFXId);
            return IVfxSystem::SpawnPermanentVfx(parameters);
        }
        std::vector<std::string> Spawned;
    } effects;
    auto* spawner = Engine::Scene::Find("first")->GetAll<IPuppetVisualEventHandler>().back();
    dynamic_cast<IPuppetVisualModifier&>(*spawner).SetVfxSystem(effects);
    for (PuppetEvent event : {PuppetEvent::Custom1, PuppetEvent::Custom2})
        spawner->TriggerVisualEvent(event, false);
    EXPECT_THAT(effects.Spawned, testing::ElementsAre("vfx.Sparkle"));
    dynamic_cast<IPuppetVisualModifier&>(*spawner).SetVfxSystem(IVfxSystem::Null());

    const auto& buttons = *Engine::Scene::Find("shotButtons")->Get<Engine::CanvasGroup>();
    for (const char* button : {"playCelebration", "closePreview"}) {
        EXPECT_FALSE(buttons.IsInteractable);
        player.WaitUntil("the end of the shots", [&] { return buttons.IsInteractable; });
        player.Tap(button);
    }
    player.WaitForScreen("landing");

    player.Run(Places::MenuPath + "Preview Establishing Shots");
    player.Run(TallowDebugMenuPaths::GameLanding::Default);
    WaitForHub();
    EXPECT_FALSE(Engine::Scene::Find("shotButtons"));

    player.Run(Places::MenuPath + "Preview Establishing Shots");
    player.Quit();  // the preview must survive the end of the game's services
}

}  // namespace Tallow
