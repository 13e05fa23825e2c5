/*
 * Builds sandbox battles from settings that the debug menu changes, and starts them. `SetUp`
 * collects the boards that exist and registers the menu entries, whose callbacks write into the
 * manager's fields. The public ways to start a battle all end in the private `EnterCombatSandbox`
 * with four parameters, which reads the remaining settings from the fields, builds the config,
 * stores it as the active battle and only then switches the game state. The fields outlive a
 * battle, so the next start uses the same choices, including a save state that has not been
 * cleared.
 */
#include "client/debug/cheats/combat/sandbox/SandboxNavigationDebugManager.h"

#include "client/combat/board/BoardAssetIds.h"
#include "client/combat/definition/SimTypes.h"
#include "client/combat/hud/start/BattleDataController.h"
#include "client/combat/hud/start/StartCombatConfigBuilder.h"
#include "client/combat/hud/stats/CombatStatsProvider.h"
#include "client/config/gamedata/GameDataModelProvider.h"
#include "client/content/gameassets/IAssetManager.h"
#include "client/debug/cheats/combat/sandbox/CombatCheatUnits.h"
#include "client/debug/game/namedvalues/DebugNamedValueLayers.h"
#include "client/debug/paths/DebugMenuPaths.h"
#include "client/foundation/injection/Injector.h"
#include "client/gameflow/machine/GameStateController.h"
#include "client/meta/units/plants/PlantDataManager.h"
#include "client/meta/units/teams/ITeamDataManager.h"
#include "client/namedvalues/INamedValueService.h"
#include "combat/schemas/shared/Range.proto.h"
#include "combat/schemas/shared/WaveDefinition.proto.h"
#include "engine/math/Random.h"
#include "sim/database/BossUtils.h"
#include "sim/database/CombatData.h"

namespace Tallow {

using Larkhill::Service;
namespace SandboxPaths = TallowDebugMenuPaths::GameNavigation;

namespace {

constexpr const char* kRandomBoard = "Random";
constexpr const char* kNoBoss = "None";
constexpr size_t kMaxLoadoutSize = 6;

BattleGenerationParameters CreateBattleGenParameters(uint64_t seed, int32_t difficulty, int32_t townLevel,
                                                     const std::vector<int32_t>& pools,
                                                     int32_t miniBossId = 0) {
    BattleGenerationParameters parameters;
    parameters.SetSeed(seed);
    parameters.SetTownLevel(townLevel);
    parameters.SetZombieLevel(1);
    parameters.SetNormalizedDifficultyPercent(difficulty);
    parameters.MutableZombiePoolIds()->Add(pools.begin(), pools.end());
    parameters.SetMinibossUnitId(miniBossId);
    return parameters;
}

BattleGenerationParameters CreateLoadTestParameters(int32_t townLevel, int32_t miniBossId = 0) {
    return CreateBattleGenParameters(42, 100, townLevel, CombatCheatUnits::Load()->LoadTestZombiePools,
                                     miniBossId);
}

bool EstablishingShotsEnabled() {
    return Service<INamedValueService>().IsEnabled(NamedThrottles::EstablishingShots);
}

void ToggleEstablishingShots() {
    Service<INamedValueLayerOverrideController>().OverrideThrottle(NamedThrottles::EstablishingShots,
                                                                   !EstablishingShotsEnabled());
}

std::string OnOrOff(bool isOn) { return isOn ? "On" : "Off"; }

}  // namespace

void SandboxNavigationDebugManager::SetUp() {
    using Self = SandboxNavigationDebugManager;
    // Boards without a prefab are left out, so neither the menu nor the random choice can offer
    // them.
    for (const BoardAssetInfo& board :
         {BoardAssetIds::FogBoardAssetInfo, BoardAssetIds::DefaultBossmawTowerBoardAssetInfo,
          BoardAssetIds::DefaultBoardAssetInfo})
        if (Service<IAssetManager>().DoesAssetExist(board.PrefabId)) _boards.push_back(board);

    // A lambda is needed here because `EnterCombatSandbox` has two overloads, and a bare member
    // pointer would not tell which one is meant.
    Register(this, SandboxPaths::EnterCombatSandboxMode, [this] { EnterCombatSandbox(); });
    Register(this, SandboxPaths::ExitCombatSandboxMode, &Self::ExitCombatSandboxMode);
    Register(this, SandboxPaths::EnterCombatLoadingTest, &Self::EnterCombatLoadingTest);
    Register(this, SandboxPaths::ClearSaveState, &Self::ClearSaveState);
    RegisterSettings();
    RegisterUnitOptions();
}

void SandboxNavigationDebugManager::RegisterSettings() {
    using namespace SandboxPaths;
    // The callbacks run after this method has returned. Capturing the reference parameter by
    // reference binds them to the member itself, so they stay valid as long as the manager lives.
    const auto addSwitch = [this](const DebugPath& path, bool& setting) {
        Register(this, path, [&setting] { setting = !setting; },
                 {.DynamicLabel = [&setting] { return OnOrOff(setting); }});
    };
    // Clamps what the menu sends, so a town level of 150 becomes 100. The default is the member's
    // value at registration, whereas the label reads the member whenever it is asked for.
    const auto addNumber = [this](const DebugPath& path, int32_t& setting, int32_t min, int32_t max) {
        Register(this, path, [&setting, min, max](int32_t value) { setting = std::clamp(value, min, max); },
                 {.Min = min, .Max = max, .DefaultValue = setting, .DynamicLabel = [&setting] {
                      return std::to_string(setting);
                  }});
    };
    addSwitch(UseCurrentTeam, _useCurrentTeam);
    addSwitch(ToggleShovel, _enableShovel);
    addSwitch(ToggleInstantUsePlant, _enableInstantUsePlant);
    addSwitch(ToggleBattleGen, _battleGen);
    addSwitch(ToggleEnableWinByBossDeath, _enableWinByBossDeath);
    addSwitch(ToggleEnableWinByAllZombiesKilled, _enableWinByAllZombiesKilled);
    addSwitch(ToggleLoseByZombiesReachHouse, _enableLoseByZombiesReachHouse);
    addNumber(TownLevel, _townLevel, 1, 100);
    addNumber(ShovelPercentSunReturned, _shovelPercentSunReturned, 0, 100);
    addNumber(ShovelCooldown, _shovelCooldown, 0, 600);
    addNumber(BonusSun, _bonusSun, 0, 100);
    addNumber(BonusTacos, _bonusTacos, 0, 100);
    addNumber(InstantUsePlantLevel, _instantUsePlantLevel, 1, 100);

    Register(this, ToggleStage, [this] { _firstStage = !_firstStage; },
             {.DynamicLabel = [this] { return std::to_string(GetStageIndex() + 1); }});
    Register(this, SandboxPaths::ToggleEstablishingShots, &Tallow::ToggleEstablishingShots,
             {.DynamicLabel = [] { return OnOrOff(EstablishingShotsEnabled()); }});
    Register(this, BoardMenuPath + "Board", [this](std::string board) { _board = std::move(board); },
             {.DataProvider = [this] { return GetBoardCheatOptions(); },
              .DynamicValue = [this] { return _board; }});
}

void SandboxNavigationDebugManager::RegisterUnitOptions() {
    using namespace SandboxPaths;
    std::vector<std::string> bosses{kNoBoss}, miniBosses{kNoBoss};
    for (const UnitDefinition& unit :
         Service<GameDataModelProvider>().GameplayDatabase().UnitDefinitions().Units()) {
        if (unit.Faction() != ZOMBIES) continue;
        Register(this, PreviewZombiesMenuPath + unit.Name(),
                 [this, &unit] { _previewZombies[unit.Id()] = unit.Name(); });
        if (Sim::BossUtils::IsBoss(unit)) bosses.push_back(unit.Name());
        if (!Sim::BossUtils::IsMiniBoss(unit)) continue;
        // Cuts the suffix, so "Imp (Miniboss)" would be listed as "Imp". Without the suffix,
        // `find` returns `npos` and `substr` keeps the whole name.
        const std::string name = unit.Name().substr(0, unit.Name().find(" (Miniboss)"));
        // If two minibosses share a short name, the later one replaces the id. `second` is true
        // only for a new name, so the menu lists the name once.
        if (_miniBosses.insert_or_assign(name, unit.Id()).second) miniBosses.push_back(name);
    }
    Register(this, ResetPreviewZombies, [this] { _previewZombies.clear(); });
    Register(this, SandboxPaths::PreviewZombies, &SandboxNavigationDebugManager::PreviewZombiesLabel);
    // The lists are locals, so the providers capture copies of them. Both entries pass "None" for
    // the other kind, so a boss and a miniboss are never chosen together.
    Register(this, GenerateBossBattle, [this](std::string name) { SetBosses(std::move(name), kNoBoss); },
             {.DataProvider = [bosses] { return bosses; }, .DynamicValue = [this] { return _bossName; }});
    Register(this, GenerateMiniBossBattle, [this](std::string name) { SetBosses(kNoBoss, std::move(name)); },
             {.DataProvider = [miniBosses] { return miniBosses; },
              .DynamicValue = [this] { return _miniBossName; }});
}

void SandboxNavigationDebugManager::SetBosses(std::string bossName, std::string miniBossName) {
    _bossName = std::move(bossName);
    _miniBossName = std::move(miniBossName);
    _battleGen = true;
}

std::string SandboxNavigationDebugManager::PreviewZombiesLabel() const {
    std::string names;
    for (const auto& [unitId, name] : _previewZombies)
        names += name + "\n";
    return names;
}

std::vector<std::string> SandboxNavigationDebugManager::GetBoardCheatOptions() const {
    std::vector<std::string> options{kRandomBoard};
    for (const BoardAssetInfo& board : _boards)
        options.push_back(board.BlockVisualAlias);
    return options;
}

// A random board is drawn at each call, so each battle start can get another one. If no boards
// were collected, "Random" falls through to the search, which finds nothing and yields the default
// board, as any unknown name does.
BoardAssetInfo SandboxNavigationDebugManager::GetBoardAsset() const {
    if (_board == kRandomBoard && !_boards.empty())
        return _boards[Engine::Random::Range(0, static_cast<int32_t>(_boards.size()))];
    const auto board = std::ranges::find(_boards, _board, &BoardAssetInfo::BlockVisualAlias);
    return board == _boards.end() ? BoardAssetIds::DefaultBoardAssetInfo : *board;
}

void SandboxNavigationDebugManager::AddPlantToLoadout(int32_t plantId, int32_t plantLevel,
                                                      int32_t tacobilityLevel, int32_t plantFoodLevel) {
    // The braces fill the item's fields by position, and there plant food comes before tacobility.
    // The last two parameters must therefore change places here.
    if (_plantLoadout.size() < kMaxLoadoutSize)
        _plantLoadout.push_back({plantId, plantLevel, plantFoodLevel, tacobilityLevel});
}

// Takes the plants from the first source that applies: the current team, then the plants from
// `AddPlantToLoadout`, then the asset's team. The sources are not mixed, so a single added plant
// replaces the asset's whole team.
void SandboxNavigationDebugManager::AddPlantLoadout(StartCombatConfig::Builder& builder) const {
    if (_useCurrentTeam) {
        std::vector<const PlantInfo*> team;
        for (int32_t plantId : Service<ITeamDataManager>().CurrentTeam())
            if (const PlantInfo* plant = Service<PlantDataManager>().GetPlantInfoById(plantId))
                team.push_back(plant);
        builder.SetPlantTeam(team, 0);
    } else if (!_plantLoadout.empty()) {
        for (const SandboxPlantLoadoutItem& item : _plantLoadout)
            builder.AddPlantToLoadout(item.PlantId, item.PlantLevel, item.PlantFoodLevel,
                                      item.TacobilityLevel);
    } else {
        // The local pointer keeps the asset alive through the loop. Before C++23, a loop directly
        // over `Load()->SandboxTeam` would drop the temporary pointer before the first step.
        const auto units = CombatCheatUnits::Load();
        for (int32_t plantId : units->SandboxTeam)
            builder.AddPlantToLoadout(plantId);
    }
}

// The order decides: parameters saved by `EnterCombatSandboxForHat` win over a chosen miniboss,
// which wins over the plain switch. The saved ones stay in force for later starts, such as the
// second stage after a win. An empty result makes the battle use the bare town level.
SandboxNavigationDebugManager::Parameters SandboxNavigationDebugManager::ChosenParameters() const {
    if (_savedBattleGenParameters) return _savedBattleGenParameters;
    if (_miniBosses.contains(_miniBossName))
        return CreateLoadTestParameters(_townLevel, _miniBosses.at(_miniBossName));
    if (_battleGen) return CreateLoadTestParameters(_townLevel);
    return std::nullopt;
}

void SandboxNavigationDebugManager::EnterCombatSandbox() {
    EnterCombatSandbox(GetStageIndex(), _townLevel, ChosenParameters(), _battleStartCallback);
}

void SandboxNavigationDebugManager::EnterCombatLoadingTest() {
    // Stage index 2 is passed directly, because `GetStageIndex` can return only 0 or 1. The
    // plants, the board and the win rules still come from the settings.
    EnterCombatSandbox(2, 10, CreateLoadTestParameters(10), {});
}

// Stores its arguments in the fields as well as using them, so that a second stage, which
// `SandboxGameOverState` starts without arguments, gets the same parameters, board and callback.
// The town level is stored without the menu's clamp.
void SandboxNavigationDebugManager::EnterCombatSandboxForHat(int32_t stageNumber,
                                                             const std::string& boardName, uint64_t seed,
                                                             int32_t difficulty, int32_t townLevel,
                                                             const std::vector<int32_t>& zombiePools,
                                                             std::function<void()> onBattleStart) {
    _townLevel = townLevel;
    _enableWinByAllZombiesKilled = _enableLoseByZombiesReachHouse = true;
    _board = boardName;
    _useCurrentTeam = false;
    // Only the difference between zero and non-zero is kept: a stage number of 2 makes
    // `GetStageIndex` return 1, while the call below still passes 2.
    SetStageIndex(stageNumber);
    _savedBattleGenParameters = CreateBattleGenParameters(seed, difficulty, townLevel, zombiePools);
    _battleStartCallback = std::move(onBattleStart);
    EnterCombatSandbox(stageNumber, townLevel, _savedBattleGenParameters, _battleStartCallback);
}

void SandboxNavigationDebugManager::EnterCombatSandbox(int32_t stageIndex, int32_t townLevel,
                                                       const Parameters& parameters,
                                                       const std::function<void()>& onBattleStart) {
    Service<CombatStatsProvider>().SetEnabled(false);
    StartCombatConfig::Builder builder("Sandbox", stageIndex,
                                       Service<GameDataModelProvider>().GameplayDatabase(),
                                       _saveState ? &*_saveState : nullptr);
    // Generated parameters carry their own town level, so `townLevel` is used only without them.
    if (parameters)
        builder.SetBattleGenParameters(*parameters);
    else
        builder.SetTownLevelForSandbox(townLevel);
    builder.SetBattleElementaryDefintion(BattleElementaryDefinition::default_instance());
    builder.SetBattleGeneratorParameters(0);
    builder.SetBattleType(BATTLE_TYPE_SANDBOX);
    builder.SetDisabledBonuses(Service<INamedValueService>());
    builder.SetEnableWinByBossDeathForSandbox(_enableWinByBossDeath);
    builder.SetEnableWinByAllZombiesKilledForSandbox(_enableWinByAllZombiesKilled);
    builder.SetEnableLoseByZombieReachingHouseForSandbox(_enableLoseByZombiesReachHouse);
    builder.SetBoard(GetBoardAsset());
    AddPlantLoadout(builder);
    if (_enableInstantUsePlant)
        builder.AddInstantUsePlant(CombatCheatUnits::Load()->SandboxInstantUsePlant, 1);
    // The setting is in seconds, and the factor turns it into milliseconds: the highest setting,
    // 600, becomes 600000.
    if (_enableShovel) builder.SetShovel(_shovelPercentSunReturned, _shovelCooldown * 1000);

    const std::shared_ptr<StartCombatConfig> config = builder.BuildGameModeConfig();
    // The zombies go into the config before it is made active and saved, so both steps see them.
    // The map's keys keep an id from being added twice.
    for (const auto& [unitId, name] : _previewZombies)
        config->GameInitState.MutablePreviewZombies()->MutableUnitIds()->Add(unitId);
    Service<BattleDataManager>().SetActiveBattle(config);
    Service<BattleDataManager>().SaveBattleState(config->GameInitState);
    // The lambda copies the callback, because the reference may no longer be valid by the time it
    // runs. An empty `std::function` throws when it is called, hence the test.
    Service<GameStateController>().TransitionTo(TallowGameStateId::Combat, {this, [onBattleStart] {
                                                                                if (onBattleStart)
                                                                                    onBattleStart();
                                                                            }});
}

// Turns the combat statistics on again, which every sandbox start turns off.
void SandboxNavigationDebugManager::ExitCombatSandboxMode() {
    Service<CombatStatsProvider>().SetEnabled(true);
    Service<GameStateController>().TransitionTo(TallowGameStateId::GameHub);
}

}  // namespace Tallow
