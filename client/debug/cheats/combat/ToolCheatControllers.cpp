/*
 * Registers the tools that show, record or load a battle: overlays, message choices, the combat
 * log, performance scenes and automatic play. The overlay objects live from registration to
 * Cleanup, while a log recording or a board setup starts only on command. The performance setup
 * works through the menu itself and invokes commands of other controllers by path, so these must
 * be registered before it runs. The sandbox commands configure _autoPlayer, which takes over the
 * choice of units when a run starts.
 */
#include "client/debug/cheats/combat/ToolCheatControllers.h"

#include <fstream>

#include "client/combat/board/CombatBackground.h"
#include "client/combat/hud/binders/CombatHud.h"
#include "client/debug/cheats/combat/sandbox/CombatCheatUnits.h"
#include "client/foundation/frame/RoutineCreator.h"
#include "client/foundation/log/TallowLog.h"
#include "engine/platform/DataPath.h"

namespace Tallow {

void CombatVisualsCheatController::RegisterCheatsToDebugMenu() {
    using namespace GameplayPaths;
    using enum PuppetOverlay;
    // Both optionals are filled here and emptied in Cleanup. The commands below dereference them,
    // so they may run only in between; CombatCheatManager keeps to this by unregistering the
    // commands before Cleanup.
    _overlays.emplace(_scene);
    _damageNumbers.emplace(_scene);
    const std::pair<DebugPath, PuppetOverlay> toggles[] = {
        {ShowUnitLevels, Level},    {ShowUnitScores, Score},
        {ToggleUnitHealth, Health}, {ToggleUnitHealthBars, HealthBar},
        {ToggleUnitArmor, Armor},   {ToggleUnitName, Name},
        {ToggleHitbox, Hitbox},     {ToggleSpeed, Speed},
    };
    // Each command gets its own copy of the overlay value, because the table ends with this
    // method.
    for (const auto& toggle : toggles)
        Register(this, toggle.first, [this, overlay = toggle.second] { _overlays->Toggle(overlay); });
    Register(this, ToggleDamageNumbers, [this] { _damageNumbers->ToggleDamageNumbers(); });
    Register(this, DisableCombatHud, &CombatHud::DestroySelf);
    Register(this, DisableCombatBackground, &CombatBackground::Remove);
    Register(this, VisualizeStates, &CombatVisualsCheatController::ToggleVisualizeStates);
}

void CombatVisualsCheatController::ToggleVisualizeStates() {
    _showsStates = !_showsStates;
    // Update stops drawing once the flag is off, so the last drawing has to be removed here.
    if (!_showsStates) _stateVisualizer.Clear();
}

void CombatVisualsCheatController::Update() {
    if (!_showsStates) return;
    _stateVisualizer.Visualize(_scene, _runtime.SceneRoot());
    _stateVisualizer.Visualize(_input, _runtime.SceneRoot());
}

void CombatVisualsCheatController::Cleanup() {
    // The views are removed while the optional still holds its object, so this must stay ahead of
    // the reset.
    _overlays->RemoveAllViews();
    _overlays.reset();
    _damageNumbers.reset();
    _stateVisualizer.Clear();
}

void CombatBattleMessagingCheatController::RegisterCheatsToDebugMenu() {
    using namespace GameplayPaths;
    // Each command refers to the field itself, so its label shows the current index, while
    // DefaultValue is the index at registration. If the index was 2 at registration, a later
    // choice of 5 changes the label to 5 and leaves the default at 2.
    const auto addIndex = [this](const DebugPath& path, int32_t& choice) {
        const auto set = [this, &choice](int32_t index) {
            choice = index;
            BindBattleMessageGuiData();
        };
        Register(this, path, set, {.Min = 0, .DefaultValue = choice, .DynamicLabel = [&choice] {
                                       return std::to_string(choice);
                                   }});
    };
    addIndex(BattleMessagingSetIntrosIndex, _choices.IntroIndex);
    addIndex(BattleMessagingSetFinalWaveStageOneIndex, _choices.FinalWaveStageOneIndex);
    addIndex(BattleMessagingSetFinalWaveStageTwoIndex, _choices.FinalWaveStageTwoIndex);
    addIndex(BattleMessagingSetLoseIndex, _choices.LoseIndex);
    Register(this, BattleMessagingToggleRandomMessaging, [this] {
        _choices.OrderedMessagingCheatActive = !_choices.OrderedMessagingCheatActive;
        BindBattleMessageGuiData();
    });
    // Applies the choices that are already set, without waiting for a command.
    // DevelopmentBattleTools passes the same object to each new manager.
    BindBattleMessageGuiData();
}

void CombatLogCheatController::RegisterCheatsToDebugMenu() {
    Register(this, GameplayPaths::StartRecordingCombatLog,
             &CombatLogCheatController::StartRecordingCombatLog);
    Register(this, GameplayPaths::WriteCombatLog, &CombatLogCheatController::WriteCombatLog);
}

void CombatLogCheatController::StartRecordingCombatLog() {
    // A second start keeps the running recording instead of beginning an empty one.
    if (!_messageAggregator) _messageAggregator = CheatCoreSim().CreateMessageAggregator();
}

void CombatLogCheatController::WriteCombatLog() const {
    // Without a recording, an existing log file is left as it is.
    if (!_messageAggregator) return;
    try {
        const std::filesystem::path folder = Engine::DataPath::Get() / "combat";
        std::filesystem::create_directories(folder);
        std::ofstream file;
        // Set before the file is opened, so that a failed open, write or close throws and is
        // reported by the handler below.
        file.exceptions(std::ios::failbit | std::ios::badbit);
        // Opening for output empties an existing file, so each call writes the whole recording
        // anew.
        file.open(folder / "combat.log");
        for (const Sim::RecordedMessage& message : _messageAggregator->AllMessages())
            file << message.ToString() << '\n';
        // Closed explicitly inside the try block, because an error while the destructor closes the
        // file would go unnoticed.
        file.close();
    } catch (const std::exception& exception) {
        TallowLog::Exception(LogCategory::Gameplay, exception);
    }
}

void CombatPerformanceCheatController::RegisterCheatsToDebugMenu() {
    Register(this, GameplayPaths::SetupRegularStagePerfScenario, [this] { RunSetupCoroutine(false); });
    Register(this, GameplayPaths::SetupBossStagePerfScenario, [this] { RunSetupCoroutine(true); });
}

void CombatPerformanceCheatController::RunSetupCoroutine(bool includeBoss) {
    // Both scenarios share this flag. Once one has been started, neither can be started again with
    // this controller.
    if (std::exchange(_hasSetupBoard, true)) return;
    _setup = Larkhill::Service<RoutineCreator>().StartRoutine(SetUpBoard(includeBoss));
}

Engine::Routine CombatPerformanceCheatController::SetUpBoard(bool includeBoss) {
    constexpr int kNumZombiesPerType = 30;
    constexpr float kSpawnDelay = 0.25f;
    const auto units = CombatCheatUnits::Load();
    const DebugMenuRegistry& commands = DebugMenuRegistry::Instance();

    commands.InvokeSimpleCommand(GameplayPaths::SpawnPlantsFillBoardBaseKey + units->ScenarioPlant);
    // The plants need their assets before they can appear, so the routine resumes once per frame
    // until the loader has nothing left to do.
    while (!_runtime.CombatAssetLoader().IsIdle())
        co_await Engine::NextFrame();
    co_await Engine::NextFrame();  // wait one more frame, in which the plants are spawned
    // Comes after the plants have spawned and before the first zombie, so that the plants are
    // already covered when the zombies arrive.
    commands.InvokeSimpleCommand(GameplayPaths::MakeAllUnitsImmuneToEnemies);

    std::vector<std::string> zombies;
    // Goes through the types in rounds, so that they arrive mixed: types A and B give A, B, A, B
    // and so on, 60 zombies in all. With 0.25 seconds before each, they take about 15 seconds, and
    // a boss comes last.
    for (int round = 0; round < kNumZombiesPerType; ++round)
        zombies.insert(zombies.end(), units->ScenarioZombies.begin(), units->ScenarioZombies.end());
    if (includeBoss) zombies.push_back(units->ScenarioBoss);
    for (const std::string& name : zombies) {
        co_await Engine::Seconds(kSpawnDelay);
        commands.InvokeSimpleCommand(GameplayPaths::SpawnZombieRandomGridCellBaseKey + name);
    }
    co_await Engine::Seconds(kSpawnDelay);
    commands.InvokeSimpleCommand(GameplayPaths::ToggleUnitHealthBars);
}

void CombatSandboxCheatController::RegisterCheatsToDebugMenu() {
    using namespace GameplayPaths;
    Register(this, SandboxInfiniteAutoPlayPerf1, [this] { StartPerfTest(true, false); });
    Register(this, SandboxInfiniteAutoPlayPerf2, [this] { StartPerfTest(false, true); });
    Register(this, SandboxInfiniteAutoPlayPerf3, [this] { StartPerfTest(true, true); });
    Register(this, SandboxInfiniteAutoPlay, [this] { _autoPlayer.StartAutoPlay(); });
    Register(this, StopInfiniteAutoPlay, &CombatSandboxCheatController::StopAutoPlay);
    Register(this, ClearSandboxOverrides, [this] { _autoPlayer.ClearOverrides(); });
    RegisterSide(_autoPlayer.Plants, SetSandboxMaxPlants, SetSandboxPlants, SelectRandomPlantOverrides,
                 ShowSandboxPlants);
    RegisterSide(_autoPlayer.Zombies, SetSandboxMaxZombies, SetSandboxZombies, SelectRandomZombieOverrides,
                 ShowSandboxZombies);
}

void CombatSandboxCheatController::RegisterSide(CombatInfiniteAutoPlayer::Side& side, const DebugPath& setMax,
                                                const DebugPath& addOverride, const DebugPath& selectRandom,
                                                const DebugPath& show) {
    // The commands hold a reference to the side. It is a member of _autoPlayer and so outlives
    // this method, and the label follows changes of Max made elsewhere, such as by ClearOverrides.
    Register(
        this, setMax, [&side](int32_t max) { side.Max = max; },
        {.Min = 0, .DefaultValue = side.Max, .DynamicLabel = [&side] { return std::to_string(side.Max); }});
    Register(this, selectRandom,
             [this, &side](int32_t count) { _autoPlayer.RandomlySelectUnits(side, count); },
             {.Min = 1, .DefaultValue = 3});
    Register(this, show + "Units", [this, &side] { return ShowSelectedUnits(side.Overrides); });
    // CanUse is applied here, when the commands are created. StartAutoPlay takes the overrides
    // without testing them again.
    for (const UnitDefinition& unit : UnitDefinitions())
        if (side.CanUse(unit))
            Register(this, addOverride + unit.Name(), [&side, id = unit.Id()] { side.Overrides.insert(id); });
}

void CombatSandboxCheatController::StartPerfTest(bool withPlants, bool withZombies) {
    constexpr int32_t kCap = 45;
    const auto units = CombatCheatUnits::Load();
    // Must come first, because it resets both limits and empties both override sets, which are
    // then set anew below.
    _autoPlayer.ClearOverrides();
    _autoPlayer.DisablePromotion = _autoPlayer.DisablePlantFood = true;
    // A side that is left out gets the limit 0. Its overrides stay empty, so all its usable units
    // become candidates, but Update adds none, since no count is below 0.
    _autoPlayer.Plants.Max = withPlants ? kCap : 0;
    _autoPlayer.Zombies.Max = withZombies ? kCap : 0;
    if (withPlants) _autoPlayer.Plants.Overrides.insert(units->PerfPlants.begin(), units->PerfPlants.end());
    if (withZombies)
        _autoPlayer.Zombies.Overrides.insert(units->PerfZombies.begin(), units->PerfZombies.end());
    // Must come last, because it copies the overrides into the candidates.
    _autoPlayer.StartAutoPlay();
}

void CombatSandboxCheatController::StopAutoPlay() {
    _autoPlayer.StopAutoPlay();
    // Only the zombies are cleared away; plants that were placed stay on the board.
    CheatCoreSim().RemoveAllZombies();
}

// Gives one name per line, in ascending order of the ids, as the set is sorted. Without overrides
// the result is empty, even though automatic play then draws from all usable units.
std::string CombatSandboxCheatController::ShowSelectedUnits(const std::set<int32_t>& unitIds) const {
    std::string names;
    for (int32_t unitId : unitIds)
        names += _context.DefinitionData.GetUnit(unitId).Name() + "\n";
    return names;
}

}  // namespace Tallow
