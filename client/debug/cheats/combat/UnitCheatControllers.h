#pragma once

#include "client/debug/cheats/combat/CombatCheatController.h"

namespace Tallow {

// Spawns any unit on the board, once its assets are loaded.
class CombatSpawnUnitCheatController final : public CombatCheatController {
  public:
    using CombatCheatController::CombatCheatController;

    void RegisterCheatsToDebugMenu() override;
    void Update() override;

  private:
    void RegisterUnit(const UnitDefinition& unit);
    void LoadUnitThenDoAction(int32_t unitId, std::function<void()> action);
    void SetNextUnitSpawn(int32_t unitId);
    void SpawnUnit(int32_t unitId, GridCell cell);
    void FillBoard(int32_t unitId);
    void SpawnZombieInRandomCell(int32_t unitId);
    void SpawnOnBoardInstantUsePlantBoost(int32_t unitId);

    int32_t _unitLevel = 1;
    // Actions that wait until the assets of a unit are loaded, each with that unit's id.
    std::vector<std::pair<int32_t, std::function<void()>>> _waitingForLoad;
};

// Debug commands for the units on the board: they remove units, make them immune, or control the boss.
class CombatUnitActionCheatController final : public CombatCheatController {
  public:
    using CombatCheatController::CombatCheatController;

    void RegisterCheatsToDebugMenu() override;

  private:
    const UnitPuppet* FindBossUnit() const;
    std::vector<InstanceId> PlantsOnCells() const;
    void CheatRemoveAllPlants();
    void GrantAllPlantsImmunity();
    void DisableBossMovement();
    void UpdateForceBossAbilityCheats();
};

// Debug commands that freeze, stun or slow a unit, for example. Choose a command, and then tap the unit.
class CombatUnitStatCheatController final : public CombatCheatController {
  public:
    using CombatCheatController::CombatCheatController;

    void RegisterCheatsToDebugMenu() override;
};

}  // namespace Tallow
