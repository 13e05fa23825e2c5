#pragma once

#include "client/combat/hud/model/CombatSceneGuiData.h"
#include "client/debug/cheats/combat/CombatCheatController.h"
#include "client/debug/cheats/combat/CombatInfiniteAutoPlayer.h"
#include "client/debug/cheats/combat/views/PuppetDebugUiController.h"
#include "client/debug/views/StateMachineVisualizer.h"
#include "engine/core/Routine.h"

namespace Tallow {

// Debug commands that show details of a battle, such as the health of each unit, or hide the HUD or the
// background.
class CombatVisualsCheatController final : public CombatCheatController {
  public:
    using CombatCheatController::CombatCheatController;

    void RegisterCheatsToDebugMenu() override;
    void Update() override;
    void Cleanup() override;

  private:
    void ToggleVisualizeStates();

    std::optional<PuppetDebugUiController> _overlays;
    std::optional<DamageNumberController> _damageNumbers;
    StateMachineVisualizer _stateVisualizer;
    bool _showsStates = false;
};

// Makes the battle show chosen messages instead of random ones.
class CombatBattleMessagingCheatController final : public CombatCheatController {
  public:
    // `choices` outlives the battle, so that the next battles use the same messages.
    CombatBattleMessagingCheatController(CheatedStage stage, BattleMessageGuiData& choices)
        : CombatCheatController(stage), _choices(choices) {}

    void RegisterCheatsToDebugMenu() override;

  private:
    void BindBattleMessageGuiData() { _context.GuiData->BattleMessageGuiData = _choices; }

    BattleMessageGuiData& _choices;
};

// Debug commands that record what a battle's simulation receives and reports, and write it to
// "combat/combat.log" in the data folder.
class CombatLogCheatController final : public CombatCheatController {
  public:
    using CombatCheatController::CombatCheatController;

    void RegisterCheatsToDebugMenu() override;

  private:
    void StartRecordingCombatLog();
    void WriteCombatLog() const;

    std::unique_ptr<Sim::MessageAggregator> _messageAggregator;
};

// Debug commands that fill the board with plants and zombies, to measure the performance.
class CombatPerformanceCheatController final : public CombatCheatController {
  public:
    using CombatCheatController::CombatCheatController;

    void RegisterCheatsToDebugMenu() override;
    void Cleanup() override { _setup.Stop(); }

  private:
    void RunSetupCoroutine(bool includeBoss);
    Engine::Routine SetUpBoard(bool includeBoss);

    bool _hasSetupBoard = false;
    Engine::RoutineHandle _setup;
};

// Debug commands that start, stop and configure the autoplayer, which keeps the board full of random units.
class CombatSandboxCheatController final : public CombatCheatController {
  public:
    using CombatCheatController::CombatCheatController;

    void RegisterCheatsToDebugMenu() override;
    void Update() override { _autoPlayer.Update(); }

  private:
    void RegisterSide(CombatInfiniteAutoPlayer::Side& side, const DebugPath& setMax,
                      const DebugPath& addOverride, const DebugPath& selectRandom, const DebugPath& show);
    void StartPerfTest(bool withPlants, bool withZombies);
    void StopAutoPlay();
    std::string ShowSelectedUnits(const std::set<int32_t>& unitIds) const;

    CombatInfiniteAutoPlayer _autoPlayer{_runtime};
};

}  // namespace Tallow
