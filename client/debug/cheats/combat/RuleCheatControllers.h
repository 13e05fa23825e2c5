#pragma once

#include "client/combat/hud/model/CombatScoreData.h"
#include "client/debug/cheats/combat/CombatCheatController.h"
#include "client/debug/cheats/combat/views/CombatDebugView.h"

namespace Tallow {

// Sets the chance that a seed packet comes back charged. A banner can show the last random number that was
// drawn for this chance.
class CombatStrikeCheatController final : public CombatCheatController, public Sim::Subscriber {
  public:
    enum class Strike { First, Taco };

    CombatStrikeCheatController(CheatedStage stage, Strike strike)
        : CombatCheatController(stage), _strike(strike) {}

    void RegisterCheatsToDebugMenu() override;
    void Cleanup() override;

  private:
    void SetAllPlantsStrikeChance(int32_t percentChance);
    void ToggleRollDebugView();
    void HandleStrikeRolled(const Sim::RaisedEvent& event);

    const Strike _strike;
    CombatDebugViewController _banner{_context.ObjectManager};
};

// Debug commands for the resources in a battle: they change the plant food and the promotions, or make the
// resources unlimited.
class CombatGameResourcesCheatController final : public CombatCheatController {
  public:
    using CombatCheatController::CombatCheatController;

    void RegisterCheatsToDebugMenu() override;

  private:
    bool IsWaveBreakActive() const;
    void EnterUnlimitedResourcesMode();
    void ToggleWaveBreakUi();
};

// Debug commands that change the score of a battle, and show the log of its bonuses.
class CombatScoringCheatController final : public CombatCheatController {
  public:
    using CombatCheatController::CombatCheatController;

    void RegisterCheatsToDebugMenu() override;
    void Cleanup() override;

  private:
    void AddToLog(ScoreBonusType type, int32_t score);
};

// Ends the stage, or the whole battle. If the stage has not begun yet, waits until it has.
class CombatGameOverFlowCheatController final : public CombatCheatController {
  public:
    using CombatCheatController::CombatCheatController;

    void RegisterCheatsToDebugMenu() override;
    void Update() override;

  private:
    void WinGame();
    void WinAllStagesWithScore(int32_t score);
    void WinLastStage(int32_t desiredScore);

    std::function<void()> _chosenEnd;
    CombatScoreData _reportedScore;
};

// Changes the battle's speed, pauses it, and shows or hides the buttons that tutorials hide.
class CombatGameStateCheatController final : public CombatCheatController {
  public:
    using CombatCheatController::CombatCheatController;

    void RegisterCheatsToDebugMenu() override;

  private:
    void DisableCombatPuppets();
};

}  // namespace Tallow
