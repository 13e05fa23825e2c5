#pragma once

#include "client/debug/paths/DebugPath.h"

// The paths of the commands in the menu. Don't tidy up their blanks and slashes, because some of these are
// part of a command's key (see PathString). DebugPath::Format fills in a "{0}". Most paths that end with a
// slash are levels, to which managers add commands.
// clang-format off
namespace Tallow::TallowDebugMenuPaths {

namespace ABTestExperiment {
inline constexpr DebugPath ABTestPath{DebugOptionPathCategory::ABTest};
inline constexpr DebugPath Experiment{ABTestPath, "Experiment Variant/"};
inline constexpr DebugPath Info{Experiment, "Info"};
inline constexpr DebugPath Status{Experiment, "Status"};
inline constexpr DebugPath Override{Experiment, "Override"};
inline constexpr DebugPath Clear{Experiment, "Clear"};
}

namespace AgeGate {
inline constexpr DebugPath BasePath{DebugOptionPathCategory::Kestrel};
inline constexpr DebugPath AgeGatePath{BasePath, "AgeGate/"};
inline constexpr DebugPath GetAgeStatus{AgeGatePath, "GetAgeComplianceStatus"};
}

namespace AppInfo {
inline constexpr DebugPath BasePath{DebugOptionPathCategory::AppInfo};
inline constexpr DebugPath BuildInfoLabel{BasePath, "Build Info: "};
inline constexpr DebugPath AppSettingsLabel{BasePath, "App Settings: "};
}

namespace AppLifecycle {
inline constexpr DebugPath MenuPath{DebugOptionPathCategory::AppLifecycle};
inline constexpr DebugPath HardReboot{MenuPath, "Hard reboot"};
inline constexpr DebugPath LogRegisteredList{MenuPath, "Print registered list"};
}

namespace AssetBundles {
inline constexpr DebugPath MenuPath{DebugOptionPathCategory::Assets};
inline constexpr DebugPath BlockingDownload{MenuPath, "Test Blocking Download"};
inline constexpr DebugPath BackgroundDownloadStart{MenuPath, "Start Background Download"};
inline constexpr DebugPath BackgroundDownloadStatus{MenuPath, "Background Download Status"};
inline constexpr DebugPath BundleNetwork{MenuPath, "Network"};
inline constexpr DebugPath DownloadSuccesses{MenuPath, "Downloaded Bundles"};
inline constexpr DebugPath DownloadFailures{MenuPath, "Download Failures"};
inline constexpr DebugPath LoadedBundles{MenuPath, "Loaded Bundles"};
inline constexpr DebugPath OutputLoadedBundles{MenuPath, "Log Out Bundles"};
inline constexpr DebugPath DownloadingBundles{MenuPath, "Downloading Bundles"};
inline constexpr DebugPath OutputAssetManifest{MenuPath, "Log Out Manifest"};
inline constexpr DebugPath ShowAssetManifestContents{MenuPath, "Show Asset Manifest Contents"};
inline constexpr DebugPath CacheStatus{MenuPath, "Cache Status"};
inline constexpr DebugPath MemoryLimit{MenuPath, "Memory Status"};
}

namespace AssetManifestInfo {
inline constexpr DebugPath BasePath{DebugOptionPathCategory::Assets};
inline constexpr DebugPath ManifestHash{BasePath, "Manifest Hash"};
inline constexpr DebugPath AssetBasePath{BasePath, "Asset Base Path"};
inline constexpr DebugPath AssetManifestURL{BasePath, "Asset Manifest URL"};
}

namespace AssetSystemDebug {
inline constexpr DebugPath MenuPath{DebugOptionPathCategory::System, "AssetSystem/"};
inline constexpr DebugPath OutputAllBundles{MenuPath, "/5. Output All Bundles (and copy)"};
}

namespace Attribution {
inline constexpr DebugPath AttributionDebugMenuBasePath{DebugOptionPathCategory::Attribution};
inline constexpr DebugPath ApiKey{AttributionDebugMenuBasePath, "ApiKey"};
inline constexpr DebugPath ApiSecret{AttributionDebugMenuBasePath, "ApiSecret"};
inline constexpr DebugPath SendTestEvent{AttributionDebugMenuBasePath, "Send Test Event"};
}

namespace Audio {
inline constexpr DebugPath AudioBasePath{DebugOptionPathCategory::Audio};
inline constexpr DebugPath DownloadAndPlayStreamingAudio{AudioBasePath, "Download & Play Test Streaming Audio"};
}

namespace BackendAnalytics {
inline constexpr DebugPath MenuPath{DebugOptionPathCategory::BackendAnalytics};
inline constexpr DebugPath LogTestEvent{MenuPath, "Log Test Event"};
inline constexpr DebugPath OverrideReporting{MenuPath, "Override Backend Analytics Reporting"};
inline constexpr DebugPath Info{MenuPath, "Info"};
}

namespace BattleStateMenu {
inline constexpr DebugPath MenuPath{DebugOptionPathCategory::Meta, "Battle State/"};
inline constexpr DebugPath ShowSavedBattleProgress{MenuPath, "Show Saved Battle Progress"};
inline constexpr DebugPath ClearSavedBattleProgress{MenuPath, "Clear Saved Battle Progress"};
inline constexpr DebugPath BattleMessagingBasePath{MenuPath, "Battle Messaging/"};
inline constexpr DebugPath BattleMessagingToggleRandomMessaging{BattleMessagingBasePath, "Toggle Random Messaging: "};
inline constexpr DebugPath BattleMessagingIncreaseIntrosIndex{BattleMessagingBasePath, "Increase Index"};
}

namespace Checkpoints {
inline constexpr DebugPath MenuPath{DebugOptionPathCategory::Meta, "Checkpoints"};
inline constexpr DebugPath SetCheckpointExpectedProgressBasePath{MenuPath, "/{0}/Set Checkpoint To (Intended Progress)/"};
inline constexpr DebugPath SetCheckpointTowerRewardBasePath{MenuPath, "/{0}/Set Checkpoint To (Tower Rewards Only)/"};
inline constexpr DebugPath CurrentCheckpoint{MenuPath, "/{0}/Current Checkpoint"};
inline constexpr DebugPath IsTrackEnabled{MenuPath, "/{0}/Is Track Enabled"};
inline constexpr DebugPath RestartCheckpoint{MenuPath, "/{0}/Restart Checkpoint"};
}

namespace Config {
inline constexpr DebugPath MenuPath{DebugOptionPathCategory::Config};
inline constexpr DebugPath Diagnostics{MenuPath, "Diagnostics"};
inline constexpr DebugPath Retry{MenuPath, "Retry"};
inline constexpr DebugPath ForceExpireConfig{MenuPath, "Force Expire Config Hash"};
}

namespace ContentUpdateDebug {
inline constexpr DebugPath MenuPath{DebugOptionPathCategory::System, "AssetSystem/"};
inline constexpr DebugPath CurrentContentHashPath{MenuPath, "/1. Current Content Hash"};
inline constexpr DebugPath RefreshPath{MenuPath, "/2. Refresh"};
inline constexpr DebugPath ForceContentUpdateRootPath{MenuPath, "/3. Force Content Update"};
inline constexpr DebugPath ClearAssetBundleCacheOnBootPath{MenuPath, "/4. Clear Asset Bundle Cache On Boot"};
}

namespace CopyDebugPaths {
inline constexpr const char* MenuPath = "Copy Debug Paths";
}

namespace CutScene {
inline constexpr DebugPath MenuPath{DebugOptionPathCategory::Meta, "Cut Scenes/"};
inline constexpr DebugPath SkipCutScene{MenuPath, "Skip Current Cut Scene"};
inline constexpr DebugPath DisableCutScenes{MenuPath, "Disable All Cut Scenes"};
inline constexpr DebugPath EnableCutScenes{MenuPath, "Enable Cut Scenes"};
}

namespace Deeplink {
inline constexpr DebugPath MenuBasePath{DebugOptionPathCategory::Deeplink};
}

namespace Deeplink::EventBroadcast {
inline constexpr DebugPath BasePath{MenuBasePath, "EventBroadcastNavigationAction/"};
inline constexpr DebugPath Info{BasePath, "Info"};
inline constexpr DebugPath VantorLoginAutoVerify{BasePath, "Vantor Login - AutoVerify[DebugVantorPRVerificationCode = verification code]"};
}

namespace Deeplink::Navigation {
inline constexpr DebugPath BasePath{MenuBasePath, "StatelyNavigationAction/"};
inline constexpr DebugPath ToStore{BasePath, "Go To Store"};
inline constexpr DebugPath ToMap{BasePath, "Go To Map"};
inline constexpr DebugPath ToTeamManager{BasePath, "Go To TeamManager"};
inline constexpr DebugPath ToSocial{BasePath, "Go To Social"};
inline constexpr DebugPath ToInbox{BasePath, "Go To Inbox"};
inline constexpr DebugPath ToSettings{BasePath, "Go To Settings"};
inline constexpr DebugPath ToVantorLogin{BasePath, "Go To VantorLogin"};
inline constexpr DebugPath ToDailyTasks{BasePath, "Go To DailyTasks"};
inline constexpr DebugPath ToLoginCalendar{BasePath, "Go To LoginCalendar"};
inline constexpr DebugPath ToDudiVevedor{BasePath, "Go To DudiVevedor"};
inline constexpr DebugPath ToEvents{BasePath, "Go To Events"};
inline constexpr DebugPath ToBossmawTower{BasePath, "Go To BossmawTower"};
inline constexpr DebugPath ToDefaultBlockStreetView{BasePath, "Go To Default Block StreetView"};
inline constexpr DebugPath ToStoreSectionDailyDeals{BasePath, "Go to Store DailyDeals"};
inline constexpr DebugPath ToStoreSectionClub{BasePath, "Go to Store Club"};
inline constexpr DebugPath ToStoreSectionCoins{BasePath, "Go to Store Coins"};
inline constexpr DebugPath ToStoreSectionGems{BasePath, "Go to Store Gems"};
inline constexpr DebugPath ToStoreSectionPinata{BasePath, "Go to Store Pinata"};
inline constexpr DebugPath ToStoreSectionLto{BasePath, "Go to Store Lto"};
inline constexpr DebugPath ToStoreSectionDudiVevedor{BasePath, "Go to Store DudiVevedor"};
}

namespace DeveloperCheats {
inline constexpr DebugPath MenuPath{DebugOptionPathCategory::Meta};
inline constexpr DebugPath FeatureUnlockOverrideBasePath{MenuPath, "Feature Unlocks/"};
std::string GetFeatureUnlockOverrideCheatPath(std::string_view feature, int32_t id);
}

namespace Donations {
inline constexpr DebugPath MenuPath{DebugOptionPathCategory::Meta, "Donations/"};
inline constexpr DebugPath SetAskForSeedsCooldown{MenuPath, "Set AskforSeeds Cooldown"};
}

namespace Energy {
inline constexpr DebugPath MenuPath{DebugOptionPathCategory::Meta, "Energy/"};
inline constexpr DebugPath EnergySubMenuFormat{MenuPath, "{0} Energy/"};
inline constexpr DebugPath CurrentEnergyLabel{EnergySubMenuFormat, "Current {0} Energy"};
inline constexpr DebugPath AddEnergyFormat{EnergySubMenuFormat, "Add {0} Energy"};
inline constexpr DebugPath DeductEnergyFormat{EnergySubMenuFormat, "Deduct {0} Energy"};
inline constexpr DebugPath PurchaseEnergyWithAdDisplay{EnergySubMenuFormat, "Gain with Ad (Display Ad)"};
inline constexpr DebugPath PurchaseEnergyWithAdSkip{EnergySubMenuFormat, "Gain with Ad (Skip Ad)"};
inline constexpr DebugPath PurchaseEnergyWithGems{EnergySubMenuFormat, "Purchase with Gems"};
}

namespace ErrorHandling {
inline constexpr DebugPath ErrorHandlingDebugMenuBasePath{DebugOptionPathCategory::ErrorHandling};
inline constexpr DebugPath NetworkConnectionError{ErrorHandlingDebugMenuBasePath, "Network Connection Error"};
inline constexpr DebugPath UnrecoverableError{ErrorHandlingDebugMenuBasePath, "Force Unrecoverable Error"};
inline constexpr DebugPath FatalError{ErrorHandlingDebugMenuBasePath, "Fatal Error"};
inline constexpr DebugPath FatalErrorThreaded{ErrorHandlingDebugMenuBasePath, "Fatal Error (Threaded)"};
inline constexpr DebugPath FatalErrorWithLargeStackTrace{ErrorHandlingDebugMenuBasePath, "Fatal Error Lg. Stack"};
inline constexpr DebugPath FatalErrorThreadedWithLargeStackTrace{ErrorHandlingDebugMenuBasePath, "Fatal Error Lg. Stack (Threaded)"};
inline constexpr DebugPath ForceRetryableServerErrorResponseBase{ErrorHandlingDebugMenuBasePath, "Force Retryable Server Error/"};
inline constexpr DebugPath ForceFatalServerErrorResponseBase{ErrorHandlingDebugMenuBasePath, "Force Fatal Server Error/"};
inline constexpr DebugPath ForceApplicationErrorBase{ErrorHandlingDebugMenuBasePath, "Force Application Error/"};
inline constexpr DebugPath ForceHttpErrorBase{ErrorHandlingDebugMenuBasePath, "Force Http Error/"};
inline constexpr DebugPath ReportErrorToLog{ErrorHandlingDebugMenuBasePath, "Report Error To Log"};
inline constexpr DebugPath RegisterFatalErrorForBeforeBootAssets{ErrorHandlingDebugMenuBasePath, "Register Fatal Error For Before Boot Assets"};
inline constexpr DebugPath RegisterFatalErrorForAfterBootAssets{ErrorHandlingDebugMenuBasePath, "Register Fatal Error For After Boot Assets"};
inline constexpr DebugPath Force412ErrorOnNextNetworkResponse{ErrorHandlingDebugMenuBasePath, "Force 412 Error On Next Network Response"};
inline constexpr DebugPath ForceFatalMultipleLoginErrorResponseBase{ErrorHandlingDebugMenuBasePath, "Force Fatal MultipleLogin Error"};
inline constexpr DebugPath ForceFatalSessionExpiredErrorResponseBase{ErrorHandlingDebugMenuBasePath, "Force Fatal SessionExpired Error"};
inline constexpr DebugPath ForceNonFatalError{ErrorHandlingDebugMenuBasePath, "Force Nonfatal Error:"};
inline constexpr DebugPath ForceApiErrorOnNextNetworkResponse{ErrorHandlingDebugMenuBasePath, "Force Api Error On Next Network Response/"};
inline constexpr DebugPath InfiniteLoopError{ErrorHandlingDebugMenuBasePath, "Trigger Infinite Loop"};
}

namespace Ftue {
inline constexpr DebugPath MenuPath{DebugOptionPathCategory::Meta, "Ftue"};
inline constexpr DebugPath TalkingHeadPath{DebugOptionPathCategory::Meta, "Ftue/Talking Head"};
inline constexpr DebugPath EnableTutorials{MenuPath, "/EnableTutorials"};
inline constexpr DebugPath DisableTutorials{MenuPath, "/DisableTutorials"};
inline constexpr DebugPath KillActiveTutorial{MenuPath, "/KillActiveTutorial"};
inline constexpr DebugPath FireTutorialTrigger{MenuPath, "/FireTutorialTrigger"};
inline constexpr DebugPath HotReloadTutorials{MenuPath, "/Hot Reload Tutorials"};
inline constexpr DebugPath SetTalkingUnit{TalkingHeadPath, "/Set Head/Unit/"};
inline constexpr DebugPath SetTalkingHost{TalkingHeadPath, "/Set Head/Host/"};
inline constexpr DebugPath SetLeftRight{TalkingHeadPath, "/Toggle IsLeft"};
inline constexpr DebugPath SetMood{TalkingHeadPath, "/Set Mood/"};
inline constexpr DebugPath ShowTalkingHead{TalkingHeadPath, "/Show Talking Head"};
inline constexpr DebugPath CloseTalkingHead{TalkingHeadPath, "/Close Talking Head"};
inline constexpr DebugPath ShowTalkingHeadConfig{TalkingHeadPath, "/Current Config"};
}

namespace GameLanding {
inline constexpr DebugPath MenuPath{DebugOptionPathCategory::GameLanding};
inline constexpr DebugPath LevelSelect{MenuPath, "Level Select"};
inline constexpr DebugPath Default{MenuPath, "Default Menu"};
}

namespace GameNavigation {
inline constexpr DebugPath MenuPath{DebugOptionPathCategory::GameNavigation};
inline constexpr DebugPath EnterPuppetEditorMode{MenuPath, "Enter Puppet Editor"};
inline constexpr DebugPath EnterVoid{MenuPath, "Enter Void"};
inline constexpr DebugPath EnterCombatSandboxMode{MenuPath, "Enter Combat Sandbox"};
inline constexpr DebugPath ExitCombatSandboxMode{MenuPath, "Exit Combat Sandbox"};
inline constexpr DebugPath EnterCombatLoadingTest{MenuPath, "Enter Combat Loading Test"};
inline constexpr DebugPath SandboxMenuPath{MenuPath, "Sandbox Options/"};
inline constexpr DebugPath ClearSaveState{SandboxMenuPath, "Clear Save State"};
inline constexpr DebugPath ToggleStage{SandboxMenuPath, "Stage"};
inline constexpr DebugPath TownLevel{SandboxMenuPath, "Town Level"};
inline constexpr DebugPath UseCurrentTeam{SandboxMenuPath, "Use Current Team"};
inline constexpr DebugPath BuildingPerksMenuPath{SandboxMenuPath, "Building Perks/"};
inline constexpr DebugPath ToggleEstablishingShots{SandboxMenuPath, "Establishing Shots"};
inline constexpr DebugPath BoardMenuPath{SandboxMenuPath, "Board/"};
inline constexpr DebugPath PreviewZombiesMenuPath{SandboxMenuPath, "Add Preview Zombies/"};
inline constexpr DebugPath ResetPreviewZombies{SandboxMenuPath, "Reset Preview Zombies"};
inline constexpr DebugPath PreviewZombies{SandboxMenuPath, "Preview Zombies"};
inline constexpr DebugPath ToggleFinishLine{SandboxMenuPath, "Finish Line"};
inline constexpr DebugPath ToggleBattleGen{SandboxMenuPath, "Battle Gen"};
inline constexpr DebugPath ToggleEnableWinByBossDeath{SandboxMenuPath, "Win By Boss Death"};
inline constexpr DebugPath ToggleEnableWinByAllZombiesKilled{SandboxMenuPath, "Win By All Zombies Killed"};
inline constexpr DebugPath ToggleLoseByZombiesReachHouse{SandboxMenuPath, "Lose By Zombies Reaching House"};
inline constexpr DebugPath GenerateBossBattle{SandboxMenuPath, "Generate Boss Battle"};
inline constexpr DebugPath GenerateMiniBossBattle{SandboxMenuPath, "Generate Mini Boss Battle"};
inline constexpr DebugPath ToggleOverridePools{SandboxMenuPath, "Override Zombie Pools"};
inline constexpr DebugPath PoolOverrides{SandboxMenuPath, "Pool Overrides"};
inline constexpr DebugPath BossMasteryOverrides{SandboxMenuPath, "Boss Mastery/"};
inline constexpr DebugPath BonusSun{BuildingPerksMenuPath, "Bonus Sun"};
inline constexpr DebugPath BonusTacos{BuildingPerksMenuPath, "Tacos"};
inline constexpr DebugPath ToggleShovel{BuildingPerksMenuPath, "Enable Shovel"};
inline constexpr DebugPath ShovelPercentSunReturned{BuildingPerksMenuPath, "Shovel Percent Sun Returned"};
inline constexpr DebugPath ShovelCooldown{BuildingPerksMenuPath, "Shovel Cooldown"};
inline constexpr DebugPath ToggleInstantUsePlant{BuildingPerksMenuPath, "Enable Instant Use Plant"};
inline constexpr DebugPath InstantUsePlantLevel{BuildingPerksMenuPath, "Instant Use Plant Level"};
}

namespace GameService {
inline constexpr DebugPath MenuPath{DebugOptionPathCategory::GameService};
inline constexpr DebugPath TestApi{MenuPath, "Test API"};
}

namespace Gameplay {
inline constexpr DebugPath MenuPath{DebugOptionPathCategory::Gameplay};
inline constexpr DebugPath BattleGenBasePath{MenuPath, "BattleGen/"};
inline constexpr DebugPath WinGame{MenuPath, "Win Stage"};
inline constexpr DebugPath WinAllStagesWithMaxStars{MenuPath, "Win All Stages With Max Stars"};
inline constexpr DebugPath WinAllStagesWithOneScore{MenuPath, "Win All Stages With Score 1"};
inline constexpr DebugPath LoseGame{MenuPath, "Lose Stage"};
inline constexpr DebugPath VisualizeStates{MenuPath, "Visualize States (Toggle)"};
inline constexpr DebugPath StartSimScript{MenuPath, "Start Sim Script"};
inline constexpr DebugPath SpawnPlantBaseKey{MenuPath, "Spawn Plant (Next Tap)/"};
inline constexpr DebugPath SpawnZombieBaseKey{MenuPath, "Spawn Zombie (Next Tap)/"};
inline constexpr DebugPath SpawnNeutralUnitBaseKey{MenuPath, "Spawn Neutral Unit (Next Tap)/"};
inline constexpr DebugPath SpawnPlantMiddleLaneBaseKey{MenuPath, "Spawn Plant in Middle Lane/"};
inline constexpr DebugPath SpawnZombieMiddleLaneBaseKey{MenuPath, "Spawn Zombie in Middle Lane/"};
inline constexpr DebugPath SpawnPlantsFillBoardBaseKey{MenuPath, "Spawn Plants in each gridcell/"};
inline constexpr DebugPath SpawnZombiesFillBoardBaseKey{MenuPath, "Spawn Zombie in each gridcell/"};
inline constexpr DebugPath SpawnZombieRandomGridCellBaseKey{MenuPath, "Spawn Zombie in random gridcell/"};
inline constexpr DebugPath SpawnOnBoardInstantUsePlantBoost{MenuPath, "Spawn Instant Use Plant Boost/"};
inline constexpr DebugPath SpawnOnBoardPlantFoodBoost{MenuPath, "Spawn Plant Food Boost"};
inline constexpr DebugPath MakeUnitImmuneToEnemies{MenuPath, "Make Immune To Enemies (Next Tap)"};
inline constexpr DebugPath MakeAllUnitsImmuneToEnemies{MenuPath, "Make All Plants Immune to Enemies"};
inline constexpr DebugPath RemoveUnit{MenuPath, "Remove Unit (Next Tap)"};
inline constexpr DebugPath RemoveAllZombies{MenuPath, "Remove All Zombies"};
inline constexpr DebugPath RemoveAllPlants{MenuPath, "Remove All Plants"};
inline constexpr DebugPath DisableBossMovement{MenuPath, "Disable Boss Movement"};
inline constexpr DebugPath ForceBossAbilityBasePath{MenuPath, "Force Boss Ability/"};
inline constexpr DebugPath SetUnitLevel{MenuPath, "Set Level For Cheat Spawned Units"};
inline constexpr DebugPath SpeedUp{MenuPath, "Speed Up (Double)"};
inline constexpr DebugPath SpeedDown{MenuPath, "Speed Down (Half)"};
inline constexpr DebugPath ShowUnitLevels{MenuPath, "Toggle Unit Levels"};
inline constexpr DebugPath ToggleUnitHealth{MenuPath, "Toggle Unit Health"};
inline constexpr DebugPath ToggleUnitHealthBars{MenuPath, "Toggle Unit Health Bars"};
inline constexpr DebugPath ToggleUnitArmor{MenuPath, "Toggle Unit Armor"};
inline constexpr DebugPath ToggleUnitName{MenuPath, "Toggle Unit Names"};
inline constexpr DebugPath ToggleDamageNumbers{MenuPath, "Toggle Damage Numbers"};
inline constexpr DebugPath ToggleHitbox{MenuPath, "Toggle Hitbox"};
inline constexpr DebugPath ToggleSpeed{MenuPath, "Toggle Unit Speed"};
inline constexpr DebugPath ScoringBasePath{MenuPath, "Scoring/"};
inline constexpr DebugPath SandboxBasePath{MenuPath, "Sandbox/"};
inline constexpr DebugPath DisableCombatBackground{MenuPath, "Debug/Disable Combat Background"};
inline constexpr DebugPath DisableCombatPuppets{MenuPath, "Debug/Disable Combat Puppets"};
inline constexpr DebugPath DisableCombatHud{MenuPath, "Debug/Disable Combat HUD"};
inline constexpr DebugPath FirstStrikeBasePath{MenuPath, "First Strike/"};
inline constexpr DebugPath TacoStrikeBasePath{MenuPath, "Taco Strike/"};
inline constexpr DebugPath GameResourcesBasePath{MenuPath, "Resources/"};
inline constexpr DebugPath EnterUnlimitedResourcesMode{MenuPath, "Super Plant Food Mode"};
inline constexpr DebugPath ToggleWaveBreakUi{MenuPath, "Toggle Taco Time UI (SPF Mode Only)"};
inline constexpr DebugPath FtueBasePath{MenuPath, "FTUE/"};
inline constexpr DebugPath BattleMessagingBasePath{MenuPath, "Battle Messaging/"};
inline constexpr DebugPath ModifyUnitStatsBasePath{MenuPath, "Unit Stats/"};
inline constexpr DebugPath CombatLogBasePath{MenuPath, "Combat Log/"};
inline constexpr DebugPath PerformanceBasePath{MenuPath, "Performance/"};
inline constexpr DebugPath ForceBossAbilityUpdate{ForceBossAbilityBasePath, "Update Ability List"};
inline constexpr DebugPath ShowUnitScores{ScoringBasePath, "Toggle Unit Scores"};
inline constexpr DebugPath ModifyScore{ScoringBasePath, "Increment Score"};
inline constexpr DebugPath ShowScoringLog{ScoringBasePath, "Log"};
inline constexpr DebugPath SandboxInfiniteAutoPlayPerf1{SandboxBasePath, "Start Infinite Auto Play - Perf 1"};
inline constexpr DebugPath SandboxInfiniteAutoPlayPerf2{SandboxBasePath, "Start Infinite Auto Play - Perf 2"};
inline constexpr DebugPath SandboxInfiniteAutoPlayPerf3{SandboxBasePath, "Start Infinite Auto Play - Perf 3"};
inline constexpr DebugPath SandboxInfiniteAutoPlay{SandboxBasePath, "Start Infinite Auto Play"};
inline constexpr DebugPath StopInfiniteAutoPlay{SandboxBasePath, "Stop Infinite Auto Play"};
inline constexpr DebugPath SetSandboxMaxPlants{SandboxBasePath, "Set Max Plants"};
inline constexpr DebugPath SetSandboxMaxZombies{SandboxBasePath, "Set Max Zombies"};
inline constexpr DebugPath SetSandboxPlants{SandboxBasePath, "Add Plant Overrides/"};
inline constexpr DebugPath SetSandboxZombies{SandboxBasePath, "Add Zombie Overrides/"};
inline constexpr DebugPath SelectRandomPlantOverrides{SandboxBasePath, "Select Random Plant Overrides"};
inline constexpr DebugPath SelectRandomZombieOverrides{SandboxBasePath, "Select Random Zombie Overrides"};
inline constexpr DebugPath ShowSandboxPlants{SandboxBasePath, "Show Plant Overrides/"};
inline constexpr DebugPath ShowSandboxZombies{SandboxBasePath, "Show Zombie Overrides/"};
inline constexpr DebugPath ClearSandboxOverrides{SandboxBasePath, "Clear Overrides"};
inline constexpr DebugPath WriteBattleGenReport{BattleGenBasePath, "Write BattleGen Report"};
inline constexpr DebugPath ShowBattleGenPreview{BattleGenBasePath, "Show BattleGen Preview"};
inline constexpr DebugPath SetAllPlantsFirstStrikeChance{FirstStrikeBasePath, "Set Chance (%)"};
inline constexpr DebugPath ToggleFirstStrikeRollDebugView{FirstStrikeBasePath, "Toggle Roll Log"};
inline constexpr DebugPath SetAllPlantsTacoStrikeChance{TacoStrikeBasePath, "Set Chance (%)"};
inline constexpr DebugPath ToggleTacoStrikeRollDebugView{TacoStrikeBasePath, "Toggle Roll Log"};
inline constexpr DebugPath ModifyInstantUsePlantCharges{GameResourcesBasePath, "Add Berry Burst Charges"};
inline constexpr DebugPath ModifyPlantFood{GameResourcesBasePath, "Add Plant Food Meter"};
inline constexpr DebugPath ModifyPromotions{GameResourcesBasePath, "Add Promotion Tacos"};
inline constexpr DebugPath ToggleFtueHideTacos{FtueBasePath, "Toggle Hide Tacos"};
inline constexpr DebugPath ToggleFtueHidePlantFood{FtueBasePath, "Toggle Hide Plant Food"};
inline constexpr DebugPath ToggleFtueHideQuitButtons{FtueBasePath, "Toggle Hide Quit Buttons"};
inline constexpr DebugPath FtuePause{FtueBasePath, "Pause for FTUE"};
inline constexpr DebugPath ResumeGame{FtueBasePath, "Resume Game"};
inline constexpr DebugPath BattleMessagingToggleRandomMessaging{BattleMessagingBasePath, "Toggle Random Messaging"};
inline constexpr DebugPath BattleMessagingSetIntrosIndex{BattleMessagingBasePath, "Set Intro Index"};
inline constexpr DebugPath BattleMessagingSetFinalWaveStageOneIndex{BattleMessagingBasePath, "Set Final Wave Stage One Index"};
inline constexpr DebugPath BattleMessagingSetFinalWaveStageTwoIndex{BattleMessagingBasePath, "Set Final Wave Stage Two Index"};
inline constexpr DebugPath BattleMessagingSetLoseIndex{BattleMessagingBasePath, "Set Lose Index"};
inline constexpr DebugPath ButterUnit{ModifyUnitStatsBasePath, "Butter"};
inline constexpr DebugPath ChillUnit{ModifyUnitStatsBasePath, "Chill"};
inline constexpr DebugPath FreezeUnit{ModifyUnitStatsBasePath, "Freeze"};
inline constexpr DebugPath ModifyUnitSpeed{ModifyUnitStatsBasePath, "Modify Speed"};
inline constexpr DebugPath StunUnit{ModifyUnitStatsBasePath, "Stun"};
inline constexpr DebugPath SnotUnit{ModifyUnitStatsBasePath, "Snot"};
inline constexpr DebugPath StartRecordingCombatLog{CombatLogBasePath, "Start Recording"};
inline constexpr DebugPath WriteCombatLog{CombatLogBasePath, "Write Combat Log"};
inline constexpr DebugPath SetupRegularStagePerfScenario{PerformanceBasePath, "Setup Regular Stage Perf Scenario"};
inline constexpr DebugPath SetupBossStagePerfScenario{PerformanceBasePath, "Setup Boss Stage Perf Scenario"};
}

namespace Inventory {
inline constexpr DebugPath MenuPath{DebugOptionPathCategory::Meta, "Inventory/"};
inline constexpr DebugPath BlueprintCheatMenuPath{DebugOptionPathCategory::Meta, "Inventory/Blueprint/"};
inline constexpr DebugPath BlueprintCheats{BlueprintCheatMenuPath, "Add {0} Blueprint"};
inline constexpr DebugPath ResetCurrencies{MenuPath, "Reset Currencies"};
inline constexpr DebugPath AddAllCurrencies{MenuPath, "Add All Currencies"};
inline constexpr DebugPath AddCurrencyFormat{MenuPath, "Add {0}"};
inline constexpr DebugPath ZeroCurrencies{MenuPath, "Zero Currencies"};
}

namespace InventoryInfo {
inline constexpr DebugPath BasePath{DebugOptionPathCategory::Meta, "/Inventory/"};
inline constexpr DebugPath AllInfoLabel{BasePath, "Info: "};
}

namespace KestrelTelemetry {
inline constexpr DebugPath BasePath{DebugOptionPathCategory::Telemetry};
inline constexpr DebugPath LogCustomEvent{BasePath, "Log Custom Event"};
inline constexpr DebugPath LogCustomQvProbeEvent{BasePath, "Log Custom Qv Probe Event"};
}

namespace Keystone {
inline constexpr DebugPath MenuPath{DebugOptionPathCategory::Kestrel};
inline constexpr DebugPath IdentityPath{MenuPath, "Identity/"};
inline constexpr DebugPath MessagingInfo{MenuPath, "MessagingInfo"};
inline constexpr DebugPath SavePlayerTemplate{MenuPath, "Save Player Data Template"};
inline constexpr DebugPath KeystoneStatus{IdentityPath, "Keystone Status"};
inline constexpr DebugPath SetKeystoneStatus{IdentityPath, "Set Keystone Status"};
inline constexpr DebugPath CurrentPersona{IdentityPath, "Current Persona"};
}

namespace LagoonService {
inline constexpr DebugPath MenuPath{DebugOptionPathCategory::LagoonService};
inline constexpr DebugPath EnableLagoonService{MenuPath, "/Enable Lagoon"};
inline constexpr DebugPath DisableLagoonService{MenuPath, "/Disable Lagoon"};
inline constexpr DebugPath CheckAdapters{MenuPath, "/CheckAdapters/"};
inline constexpr DebugPath CheckRewardedVideoLiveIds{MenuPath, "/CheckRewardedVideoLiveIds/"};
inline constexpr DebugPath AdvertisementId{MenuPath, "/Advertisement ID/"};
inline constexpr DebugPath UnitId{MenuPath, "/Unit ID/"};
inline constexpr DebugPath AdStatus{MenuPath, "/Ad Status/"};
}

namespace Localization {
inline constexpr DebugPath MenuPath{DebugOptionPathCategory::Localization};
inline constexpr DebugPath InfoPath{MenuPath, "/Info"};
inline constexpr DebugPath ShowStringId{MenuPath, "/Toggle Show String Ids"};
inline constexpr DebugPath PadStringWithExtraCharacters{MenuPath, "/Pad String With Extra Characters"};
std::string GetPathForSetLanguageCheat(std::string_view language);
}

namespace Logging {
inline constexpr DebugPath MenuPath{DebugOptionPathCategory::Logging};
inline constexpr DebugPath SetLoggingLevel{MenuPath, "Set log level"};
inline constexpr DebugPath LogTallowDebugLogs{MenuPath, "Log Tallow logs at all levels"};
inline constexpr DebugPath LogLarkhillLogs{MenuPath, "Log Larkhill logs at all levels"};
}

namespace Metrics {
inline constexpr DebugPath MenuPath{DebugOptionPathCategory::System, "Metrics/"};
inline constexpr DebugPath WriteReports{MenuPath, "Write Reports"};
inline constexpr DebugPath FpsBasePath{MenuPath, "FPS/"};
inline constexpr DebugPath FpsInfo{FpsBasePath, "Info"};
inline constexpr DebugPath ResetFpsAverage{FpsBasePath, "Reset Average"};
inline constexpr DebugPath SetTargetFps{FpsBasePath, "Set Target Fps"};
}

namespace NamedValues {
inline constexpr DebugPath DebugMenuPath{DebugOptionPathCategory::NamedValues, "Debug Overrides"};
inline constexpr DebugPath MenuPath{DebugOptionPathCategory::NamedValues};
inline constexpr DebugPath DebugOverrideBools{DebugMenuPath, "/Bools"};
inline constexpr DebugPath DebugOverrideFloats{DebugMenuPath, "/Floats"};
inline constexpr DebugPath DebugOverrideInts{DebugMenuPath, "/Ints"};
inline constexpr DebugPath DebugOverrideStrings{DebugMenuPath, "/Strings"};
inline constexpr DebugPath DebugOverrideThrottles{DebugMenuPath, "/Throttles"};
inline constexpr DebugPath DebugOverrideClearAll{DebugMenuPath, "/Clear all overrides"};
inline constexpr DebugPath Bools{MenuPath, "/Bools"};
inline constexpr DebugPath Floats{MenuPath, "/Floats"};
inline constexpr DebugPath Ints{MenuPath, "/Ints"};
inline constexpr DebugPath Strings{MenuPath, "/Strings"};
inline constexpr DebugPath Throttles{MenuPath, "/Throttles"};
}

namespace Network {
inline constexpr DebugPath ProxyBasePath{DebugOptionPathCategory::Network, "Proxy Settings/"};
inline constexpr DebugPath MenuPath{DebugOptionPathCategory::Network};
inline constexpr DebugPath HttpProxy{ProxyBasePath, "HTTP Proxy"};
inline constexpr DebugPath HttpProxyEdit{ProxyBasePath, "Edit HTTP Proxy"};
inline constexpr DebugPath HttpProxyReset{ProxyBasePath, "Reset HTTP Proxy"};
inline constexpr DebugPath ConnectivitySettings{MenuPath, "Network Connectivity Settings/"};
inline constexpr DebugPath FormatBytes{MenuPath, "Format Bytes"};
inline constexpr DebugPath Diagnostics{MenuPath, "Diagnostics"};
inline constexpr DebugPath SimulateNetworkLost{MenuPath, "Simulate Network Lost"};
inline constexpr DebugPath SimulateNetworkConnected{MenuPath, "Simulate Network Connected"};
}

namespace NewTownToggles {
inline constexpr DebugPath MenuPath{DebugOptionPathCategory::Meta, "New Town Toggles/"};
inline constexpr DebugPath ToggleNewTownEnabledAndDeletePersona{MenuPath, "Toggle New Town Enabled & Delete Persona"};
inline constexpr DebugPath ToggleBossmawTowerAlwaysAvailable{MenuPath, "Toggle Bossmaw Tower Always Available"};
}

namespace Notifications {
inline constexpr DebugPath NotificationsBasePath{DebugOptionPathCategory::Notifications};
inline constexpr DebugPath Schedule30{NotificationsBasePath, "Schedule Notification for after 30 secs"};
inline constexpr DebugPath Schedule60{NotificationsBasePath, "Schedule Notifications for after 60 secs"};
inline constexpr DebugPath CancelScheduled{NotificationsBasePath, "Cancel All Scheduled Notifications"};
inline constexpr DebugPath LogRegisteredNotificationCallbacks{NotificationsBasePath, "Log all registered notification callbacks"};
inline constexpr DebugPath RequestPermissionsOnIOS{NotificationsBasePath, "Request Permissions on Ios"};
inline constexpr DebugPath EnableNotifcations{NotificationsBasePath, "Enable Notifications in Client"};
inline constexpr DebugPath DisableNotifcations{NotificationsBasePath, "Disable Notifications in Client"};
inline constexpr DebugPath TriggerEditorNotifications{NotificationsBasePath, "Trigger Notifications for Editor"};
}

namespace PerformanceMetrics {
inline constexpr DebugPath MenuPath{DebugOptionPathCategory::System, "PerformanceMetrics/"};
inline constexpr DebugPath ShowActiveMonitors{MenuPath, "Show Active Monitors"};
inline constexpr DebugPath DebugFpsOn{MenuPath, "Debug FPS monitor on"};
inline constexpr DebugPath DebugFpsOff{MenuPath, "Debug FPS monitor off"};
}

namespace Persistence {
inline constexpr DebugPath BasePath{DebugOptionPathCategory::Kestrel};
inline constexpr DebugPath PersistencePath{BasePath, "Persistence/"};
inline constexpr DebugPath WipeAllDataAndForceTerminate{PersistencePath, "Wipe All PersistenceService Data"};
}

namespace PersistentData {
inline constexpr DebugPath MenuPath{DebugOptionPathCategory::PersistentData};
inline constexpr DebugPath ResetLocalData{MenuPath, "Reset Local Data"};
inline constexpr DebugPath ResetAllData{MenuPath, "Reset All Data"};
inline constexpr DebugPath DeletePersona{MenuPath, "Delete Persona"};
}

namespace Plants {
inline constexpr DebugPath MenuPath{DebugOptionPathCategory::Meta, "Plants/"};
inline constexpr DebugPath AddSeedsBasePath{MenuPath, "Add Seeds/"};
inline constexpr DebugPath AddSeedsAllPlants{AddSeedsBasePath, "All Plants"};
inline constexpr DebugPath AddSeedsSinglePlantBasePath{AddSeedsBasePath, "Specific Plant/"};
}

namespace PlayerInventory {
inline constexpr DebugPath MenuPath{DebugOptionPathCategory::PlayerInventory};
inline constexpr DebugPath Info{MenuPath, "/Info/"};
inline constexpr DebugPath AddAmountPrefix{MenuPath, "/Add "};
inline constexpr DebugPath AddCoins{MenuPath, "/Add Coins/"};
inline constexpr DebugPath DeductCoins{MenuPath, "/Deduct Coins/"};
}

namespace PlayerLives {
inline constexpr DebugPath MenuPath{DebugOptionPathCategory::PlayerLives};
inline constexpr DebugPath Info{MenuPath, "/Info/"};
inline constexpr DebugPath Refill{MenuPath, "/Refill/"};
inline constexpr DebugPath Lose{MenuPath, "/Lose/"};
}

namespace PlayerSession {
inline constexpr DebugPath MenuPath{DebugOptionPathCategory::PlayerSession};
inline constexpr DebugPath SessionData{MenuPath, "SessionData/"};
inline constexpr DebugPath SessionExpiresIn{MenuPath, "SessionExpiresIn"};
}

namespace PreBattleUnitSpawn {
inline constexpr DebugPath MenuPath{DebugOptionPathCategory::BattleGen};
inline constexpr DebugPath PreBattleUnitSpawnBasePath{MenuPath, "Pre-Battle Unit Spawn/"};
inline constexpr DebugPath ClearAllUnits{PreBattleUnitSpawnBasePath, "Clear All Units"};
inline constexpr DebugPath SetSpawnCount{PreBattleUnitSpawnBasePath, "Spawn Count Per Unit"};
inline constexpr DebugPath ShowSelectedUnits{PreBattleUnitSpawnBasePath, "Show Selected Units"};
inline constexpr DebugPath AddUnitBasePath{PreBattleUnitSpawnBasePath, "Add Unit/"};
}

namespace ProgressionSkips {
inline constexpr DebugPath MenuPath{DebugOptionPathCategory::Meta, "Progression Skips/"};
inline constexpr DebugPath AllPlants{MenuPath, "Everything Unlocked & Poor"};
inline constexpr DebugPath SuperProfile{MenuPath, "Everything Unlocked & Rich"};
inline constexpr DebugPath SkipToLevelIntendedProgress{MenuPath, "Skip to Level - Intended Progress/"};
inline constexpr DebugPath SkipToLevelMinimalProgress{MenuPath, "Skip to Level - Minimal Progress/"};
}

namespace PublicPlayerProfile {
inline constexpr DebugPath MenuPath{DebugOptionPathCategory::PublicProfile};
inline constexpr DebugPath GetPublicProfile{MenuPath, " GetProfile"};
inline constexpr DebugPath PublicProfile{MenuPath, " PublicProfile"};
}

namespace QuickStore {
inline constexpr DebugPath MenuPath{DebugOptionPathCategory::Meta, "Quick Store/"};
inline constexpr DebugPath ShowPersistentGems{MenuPath, "Show Persistent (Gems)"};
inline constexpr DebugPath ShowPersistentCoins{MenuPath, "Show Persistent (Coins)"};
inline constexpr DebugPath ShowOutOfCurrencyGems{MenuPath, "Show OOC (Gems)"};
inline constexpr DebugPath ShowOutOfCurrencyCoins{MenuPath, "Show OOC (Coins)"};
inline constexpr DebugPath ShowOutOfCurrencyHotSauce{MenuPath, "Show OOC (Hot Sauce)"};
}

namespace RateMyApp {
inline constexpr DebugPath MenuPath{DebugOptionPathCategory::Meta, "Rate My App/"};
inline constexpr DebugPath TriggerRateMyAppFlow{MenuPath, "Trigger Rate My App Flow."};
inline constexpr DebugPath ResetRateMyAppFlow{MenuPath, "Reset Rate My App Flow."};
inline constexpr DebugPath SetLastPromptDateInThePast{MenuPath, "Set Last Prompt Date In The Past."};
inline constexpr DebugPath SetLastSetupDateInThePast{MenuPath, "Set Existing Player Prompt Setup Date In The Past."};
}

namespace RecentAccomplishments {
inline constexpr DebugPath MenuPath{DebugOptionPathCategory::Meta, "RecentAccomplishments/"};
inline constexpr DebugPath SetLastIdOfPlantLeveled{MenuPath, "Last Id Of Plant Leveled"};
inline constexpr DebugPath SetLastIdOfBuildingUpgraded{MenuPath, "Last Id Of Building Upgraded"};
inline constexpr DebugPath SetLastFloorOfDevourTowerCompleted{MenuPath, "Last Floor Of Devour Tower Completed"};
inline constexpr DebugPath SetLastIdOfTownBlockUnlocked{MenuPath, "Last Id Of Town Block Unlocked"};
inline constexpr DebugPath SetLastIdOfBossTowerFloorCompleted{MenuPath, "Last Id Of Boss Tower Floor Completed"};
}

namespace SimpleIdentity {
inline constexpr DebugPath MenuPath{DebugOptionPathCategory::SimpleIdentity};
inline constexpr DebugPath CurrentPersona{MenuPath, "Current Persona"};
inline constexpr DebugPath CopyPlayerId{MenuPath, "Copy Player ID"};
inline constexpr DebugPath ResetUserAgreement{MenuPath, "Reset User Agreement"};
}

namespace Store {
inline constexpr DebugPath CommonMenuPath{DebugOptionPathCategory::Store, "Common/"};
inline constexpr DebugPath MtxMenuPath{DebugOptionPathCategory::Store, "Mtx/"};
inline constexpr DebugPath StoreErrors{DebugOptionPathCategory::Store, "StoreErrors/"};
inline constexpr DebugPath DailyDealReset{CommonMenuPath, "DailyDeal Reset"};
inline constexpr DebugPath ForceFetchOffers{CommonMenuPath, "ForceFetchOffers"};
inline constexpr DebugPath MockErrors{MtxMenuPath, "ForceMtxErrors/"};
inline constexpr DebugPath MtxOffers{MtxMenuPath, "Offers/"};
inline constexpr DebugPath PendingTransactions{MtxMenuPath, "PendingTransactions/"};
inline constexpr DebugPath ProcessPendingTransactions{MtxMenuPath, "ProcessPendingTransactions"};
inline constexpr DebugPath ForceApiErrorOnPurchaseOfferCall{StoreErrors, "ForceErrorOnPurchaseOffer"};
inline constexpr DebugPath ForceApiErrorOnPurchaseMtxOfferCall{StoreErrors, "ForceErrorOnPurchaseMtxOffer"};
}

namespace ThreatVectors {
inline constexpr DebugPath ThreatVectorsBasePath{DebugOptionPathCategory::BattleGen, "Threat Vector Values/"};
inline constexpr DebugPath PlantThreatVectors{ThreatVectorsBasePath, "Plants"};
inline constexpr DebugPath ZombieThreatVectors{ThreatVectorsBasePath, "Zombies"};
}

namespace Time {
inline constexpr DebugPath MenuPath{DebugOptionPathCategory::System, "Time/"};
inline constexpr DebugPath AddTimeOffsetDays{MenuPath, "Add Offset Days"};
inline constexpr DebugPath AddTimeOffsetHours{MenuPath, "Add Offset Hours"};
inline constexpr DebugPath AddTimeOffsetMinutes{MenuPath, "Add Offset Minutes"};
inline constexpr DebugPath AddTimeOffsetSeconds{MenuPath, "Add Offset Seconds"};
inline constexpr DebugPath ResetTimeOffsetTime{MenuPath, "Reset Offset Time"};
inline constexpr DebugPath EnableCheatSinglePlayerTime{MenuPath, "Toggle Time Cheat"};
inline constexpr DebugPath ShowCurrentTime{MenuPath, "Show Current Time"};
inline constexpr DebugPath SetTimezone{MenuPath, "Set Timezone/"};
}

namespace ToSReporting {
inline constexpr DebugPath MenuPath{DebugOptionPathCategory::ToSReporting};
inline constexpr DebugPath AddWarningPath{DebugOptionPathCategory::ToSReporting, "Add Warning/"};
inline constexpr DebugPath OpenToSReport{MenuPath, "Open ToS Report"};
inline constexpr DebugPath AddUserNameWarning{AddWarningPath, "User Name"};
inline constexpr DebugPath AddClubNameWarning{AddWarningPath, "Club Name"};
inline constexpr DebugPath AddClubDescriptionWarning{AddWarningPath, "Club Description"};
}

namespace ToastSystem {
inline constexpr DebugPath MenuPath{DebugOptionPathCategory::Meta, "Toasts/"};
inline constexpr DebugPath ShowToastPath{MenuPath, "Add Toast/"};
}

namespace Track {
inline constexpr DebugPath MenuPath{DebugOptionPathCategory::Track};
inline constexpr DebugPath SelectTrack{MenuPath, "Select Track/"};
inline constexpr DebugPath SelectLevel{MenuPath, "Select Level/"};
inline constexpr DebugPath ClearTrack{MenuPath, "Clear Track Progress/"};
inline constexpr DebugPath SkipLevelOnLossPrompt{MenuPath, "Skip Level On Loss Prompt"};
}

namespace UI {
inline constexpr DebugPath BasePath{DebugOptionPathCategory::UI};
inline constexpr DebugPath SelectionPath{BasePath, "Selection/"};
inline constexpr DebugPath InputBlockerState{BasePath, "InputBlockerState"};
}

namespace UnitDetails {
inline constexpr DebugPath MenuPath{DebugOptionPathCategory::Meta, "Unit Details/"};
inline constexpr DebugPath ShowPlantUnitDetailsPath{MenuPath, "Plants/"};
inline constexpr DebugPath ShowZombieUnitDetailsPath{MenuPath, "Zombies/"};
}

namespace UnitIntro {
inline constexpr DebugPath MenuPath{DebugOptionPathCategory::Meta, "Unit Intro/"};
inline constexpr DebugPath AddUnitToIntroPath{MenuPath, "Add Unit/"};
inline constexpr DebugPath EnableUnitIntro{MenuPath, "Enable Unit Intro"};
inline constexpr DebugPath DisableUnitIntro{MenuPath, "Disable Unit Intro"};
}

namespace WatchAd {
inline constexpr DebugPath MenuPath{DebugOptionPathCategory::LagoonService, "WatchAd/"};
inline constexpr DebugPath CheckAdPlacements{MenuPath, "/CheckAdPlacements/"};
}

}  // namespace Tallow::TallowDebugMenuPaths

namespace Tallow::GroveNovaDebugMenuPaths {

namespace CombatAI {
inline constexpr DebugPath MenuPath{DebugOptionPathCategory::CombatAi};
inline constexpr DebugPath Status{MenuPath, "Status"};
inline constexpr DebugPath Enable{MenuPath, "Enable"};
inline constexpr DebugPath Disable{MenuPath, "Disable"};
}

namespace CrashReport {
inline constexpr DebugPath MenuPath{DebugOptionPathCategory::CrashReport};
inline constexpr DebugPath ForceNonFatal{MenuPath, "Force Non-fatal"};
inline constexpr DebugPath OverrideReporting{MenuPath, "Override CrashReport Reporting"};
}

namespace Event {
inline constexpr DebugPath MenuPath{DebugOptionPathCategory::Meta, "/Event/"};
inline constexpr DebugPath IncrementProgress{MenuPath, "{0}/Increment Progress"};
}

namespace GameData {
inline constexpr DebugPath MenuPath{DebugOptionPathCategory::GameData};
inline constexpr DebugPath DisplayGameDataVersion{MenuPath, "Display GameDataVersion"};
}

}  // namespace Tallow::GroveNovaDebugMenuPaths
