/*
 * Registers debug commands that spawn units, act on the units on the board, or change a unit's
 * stats. A spawn command checks that the unit has a prefab, asks the loader for its assets and
 * queues an action, which Update() runs once the loader is idle. The other two controllers work on
 * units that are already on the board, so they need no loading. Changes reach the battle in two
 * ways: directly through CheatCoreSim(), or through CheatInputs, which puts _input into a state
 * that waits for the developer to pick a target.
 */
#include "client/debug/cheats/combat/UnitCheatControllers.h"

#include <fmt/format.h>

#include "client/combat/board/BoardPositionUtils.h"
#include "client/debug/cheats/combat/CheatInputStates.h"
#include "client/foundation/log/TallowLog.h"
#include "combat/schemas/shared/AbilityDefinition.proto.h"
#include "combat/schemas/shared/Range.proto.h"
#include "engine/math/Random.h"
#include "sim/database/BossUtils.h"

namespace Tallow {

using Sim::BoardUtil::NumCols;
using Sim::BoardUtil::NumRows;

// The level applies to later spawns of every unit. The queued actions read _unitLevel when they
// run, not when the command is chosen, so a change made while assets are loading also affects the
// spawns that are still waiting.
void CombatSpawnUnitCheatController::RegisterCheatsToDebugMenu() {
    Register(this, GameplayPaths::SetUnitLevel, [this](int32_t level) { _unitLevel = level; },
             {.DefaultValue = 1, .DynamicLabel = [this] { return std::to_string(_unitLevel); }});
    Register(this, GameplayPaths::SpawnOnBoardPlantFoodBoost,
             [this] { CheatCoreSim().SpawnOnBoardPlantFoodBoost(); });
    for (const UnitDefinition& unit : UnitDefinitions())
        RegisterUnit(unit);
}

// Gives a unit the commands that suit its faction. The middle-lane commands place plants in the
// first column and zombies in the last one, so each side starts at its own edge.
void CombatSpawnUnitCheatController::RegisterUnit(const UnitDefinition& unit) {
    using namespace GameplayPaths;
    // The commands stay in the menu after this function returns, so they capture a copy of the id
    // and not the reference to the definition.
    const int32_t id = unit.Id();
    const auto add = [&](const DebugPath& base, auto action) { Register(this, base + unit.Name(), action); };
    const auto onNextTap = [this, id] { SetNextUnitSpawn(id); };
    if (unit.Faction() == PLANTS) {
        add(SpawnPlantBaseKey, onNextTap);
        add(SpawnPlantsFillBoardBaseKey, [this, id] { FillBoard(id); });
        // The division rounds down: with 5 rows, this is row 2, the third one counted from 0.
        add(SpawnPlantMiddleLaneBaseKey, [this, id] { SpawnUnit(id, {NumRows / 2, 0}); });
        // Only plants for which this prefab can be created get the boost command.
        if (_context.ObjectManager.CanCreateAsset("prefab.OnBoardBoost_" + unit.Alias()))
            add(GameplayPaths::SpawnOnBoardInstantUsePlantBoost,
                [this, id] { SpawnOnBoardInstantUsePlantBoost(id); });
    } else if (unit.Faction() == ZOMBIES) {
        add(SpawnZombieBaseKey, onNextTap);
        add(SpawnZombiesFillBoardBaseKey, [this, id] { FillBoard(id); });
        add(SpawnZombieMiddleLaneBaseKey, [this, id] { SpawnUnit(id, {NumRows / 2, NumCols - 1}); });
        add(SpawnZombieRandomGridCellBaseKey, [this, id] { SpawnZombieInRandomCell(id); });
    } else {
        add(SpawnNeutralUnitBaseKey, onNextTap);
    }
}

// Every command here that puts a particular unit on the board or selects it goes through this
// function. A unit without a prefab name is logged, and its action is dropped without being
// queued.
void CombatSpawnUnitCheatController::LoadUnitThenDoAction(int32_t unitId, std::function<void()> action) {
    if (_context.DefinitionData.GetUnit(unitId).PrefabName().empty())
        return TallowLog::Error(
            LogCategory::Assets,
            fmt::format("Could not find prefab Id for unit Id: {}. Will not load unit", unitId));
    _runtime.CombatAssetLoader().LoadCheatUnitAssets({unitId});
    _waitingForLoad.emplace_back(unitId, std::move(action));
    // Tries at once, so that if the loader is already idle, the action runs now and not at the
    // next update.
    Update();
}

// Runs the waiting actions, but only once the loader is idle. Before that, a unit's template may be loaded
// while the projectiles and effects that it names are not.
void CombatSpawnUnitCheatController::Update() {
    const CombatAssetLoader& loader = _runtime.CombatAssetLoader();
    if (!loader.IsIdle()) return;
    // The exchange empties the list before the first action runs, so an action may queue another
    // one without disturbing this loop. It also means that an action gets a single chance: if its
    // unit's assets are still not loaded when the loader is idle, it is discarded.
    for (const auto& [unitId, action] : std::exchange(_waitingForLoad, {}))
        if (loader.CheatAreUnitAssetsLoaded(unitId)) action();
}

void CombatSpawnUnitCheatController::SetNextUnitSpawn(int32_t unitId) {
    LoadUnitThenDoAction(unitId,
                         [this, unitId] { CheatInputs::CheatSetSelectedUnit(_input, unitId, _unitLevel); });
}

void CombatSpawnUnitCheatController::SpawnUnit(int32_t unitId, GridCell cell) {
    // The board is tested when the action runs, because it may have changed during loading. The
    // unit is spawned at `placement`, which the test fills in, and nothing happens if the test
    // fails.
    LoadUnitThenDoAction(unitId, [this, unitId, cell] {
        GridCell placement;
        if (_context.Puppets->CanPlaceUnitIdAtPosition(
                unitId, BoardPositionUtils::GridCellToWorldPosition(cell), placement))
            CheatCoreSim().SpawnUnit(unitId, placement, _unitLevel);
    });
}

// Queues a separate spawn for each cell, so a cell that can't take the unit is skipped without
// stopping the others. A board of 5 rows and 9 columns would give 45 spawns.
void CombatSpawnUnitCheatController::FillBoard(int32_t unitId) {
    for (int32_t row = 0; row < NumRows; ++row)
        for (int32_t column = 0; column < NumCols; ++column)
            SpawnUnit(unitId, {row, column});
}

// The cell is drawn once, when the command is chosen. If the unit can't be placed there, no other
// cell is tried.
void CombatSpawnUnitCheatController::SpawnZombieInRandomCell(int32_t unitId) {
    SpawnUnit(unitId, {Engine::Random::Range(0, NumRows), Engine::Random::Range(0, NumCols)});
}

void CombatSpawnUnitCheatController::SpawnOnBoardInstantUsePlantBoost(int32_t unitId) {
    LoadUnitThenDoAction(unitId, [this, unitId] { CheatCoreSim().SpawnOnBoardInstantUsePlantBoost(unitId); });
}

void CombatUnitActionCheatController::RegisterCheatsToDebugMenu() {
    using Self = CombatUnitActionCheatController;
    Register(this, GameplayPaths::RemoveUnit, [this] { CheatInputs::EnterCheatRemoveUnitState(_input); });
    Register(this, GameplayPaths::RemoveAllZombies, [this] { CheatCoreSim().RemoveAllZombies(); });
    Register(this, GameplayPaths::RemoveAllPlants, &Self::CheatRemoveAllPlants);
    Register(this, GameplayPaths::MakeUnitImmuneToEnemies,
             [this] { CheatInputs::EnterCheatGrantEnemyImmunityState(_input); });
    Register(this, GameplayPaths::MakeAllUnitsImmuneToEnemies, &Self::GrantAllPlantsImmunity);
    Register(this, GameplayPaths::DisableBossMovement, &Self::DisableBossMovement);
    // This command doesn't act on the boss itself. It adds further commands to the menu, one for
    // each ability of the boss.
    Register(this, GameplayPaths::ForceBossAbilityUpdate, &Self::UpdateForceBossAbilityCheats);
}

// Returns the first boss among the puppets, or null if there is none, so callers must check the
// result.
const UnitPuppet* CombatUnitActionCheatController::FindBossUnit() const {
    for (const UnitPuppet* unit : _context.Puppets->GetAllUnits())
        if (Sim::BossUtils::IsBoss(_context.DefinitionData.GetUnit(unit->UnitId))) return unit;
    return nullptr;
}

// Collects the ids before the callers change anything, so that removing plants can't affect the
// scan.
std::vector<InstanceId> CombatUnitActionCheatController::PlantsOnCells() const {
    std::vector<InstanceId> plants;
    for (int32_t row = 0; row < NumRows; ++row) {
        for (int32_t column = 0; column < NumCols; ++column) {
            const UnitPuppet* plant = _context.Puppets->GetPlantOnCell(GridCell{row, column});
            // A plant that is found on several cells is listed once. For example, one that covers
            // two cells is met twice, but the second time its id is already in the list.
            if (plant && std::ranges::count(plants, plant->InstanceId) == 0)
                plants.push_back(plant->InstanceId);
        }
    }
    return plants;
}

void CombatUnitActionCheatController::CheatRemoveAllPlants() {
    for (InstanceId plant : PlantsOnCells())
        CheatCoreSim().RemoveUnit(plant);
}

void CombatUnitActionCheatController::GrantAllPlantsImmunity() {
    for (InstanceId plant : PlantsOnCells())
        CheatCoreSim().SetEnemyImmunity(plant, true);
}

void CombatUnitActionCheatController::DisableBossMovement() {
    if (const UnitPuppet* boss = FindBossUnit()) CheatCoreSim().DisableUnitMovement(boss->InstanceId);
}

// Needs a boss on the board, and does nothing without one. The new commands hold the instance id
// of that boss, so they keep addressing it even if another boss appears. Choose this command again
// to get commands for the new one.
void CombatUnitActionCheatController::UpdateForceBossAbilityCheats() {
    const UnitPuppet* boss = FindBossUnit();
    if (!boss) return;
    for (const AbilityDefinition* ability : _context.DefinitionData.GetUnitAbilities(boss->UnitId))
        Register(this, GameplayPaths::ForceBossAbilityBasePath + ability->Name(),
                 [this, bossId = boss->InstanceId, abilityId = ability->Id()] {
                     CheatCoreSim().ForceUnitPrioritizeAbility(bossId, abilityId);
                 });
}

void CombatUnitStatCheatController::RegisterCheatsToDebugMenu() {
    // `by` makes a command that takes the stat's value from the menu, while `on` makes one without
    // a parameter that passes 1. So FreezeUnit enters the input state with FREEZE_STAT and 1, and
    // ChillUnit with CHILL_PERCENT_STAT and a number from 0 to 100.
    const auto by = [this](StatType stat) {
        return
            [this, stat](int32_t value) { CheatInputs::EnterCheatModifyUnitStatState(_input, stat, value); };
    };
    // The inner lambda owns its copy of `arm`, because the menu calls it long after `by` and `on`
    // have gone out of scope.
    const auto on = [&](StatType stat) { return [arm = by(stat)] { arm(1); }; };
    Register(this, GameplayPaths::SnotUnit, on(SNOTTED_STAT));
    Register(this, GameplayPaths::ButterUnit, on(BUTTER_STAT));
    Register(this, GameplayPaths::FreezeUnit, on(FREEZE_STAT));
    Register(this, GameplayPaths::StunUnit, on(STUN_STAT));
    Register(this, GameplayPaths::ChillUnit, by(CHILL_PERCENT_STAT),
             {.Min = 0, .Max = 100, .DefaultValue = 50});
    Register(this, GameplayPaths::ModifyUnitSpeed, by(SPEED_PERCENT_STAT),
             {.Min = -100, .Max = 500, .DefaultValue = 100});
}

}  // namespace Tallow
