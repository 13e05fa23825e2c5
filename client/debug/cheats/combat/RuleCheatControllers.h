#pragma once

#include "client/combat/hud/model/CombatScoreData.h"
#include "client/debug/cheats/combat/CombatCheatController.h"
#include "client/debug/cheats/combat/views/CombatDebugView.h"

namespace Tallow {

// The chance that a seed packet comes back charged, and a banner with the latest roll.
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

// Plant food, promotions, and the mode in which nothing runs out.
class CombatGameResourcesCheatController final : public CombatCheatController {
  public:
    using CombatCheatController::CombatCheatController;

    void RegisterCheatsToDebugMenu() override;

  private:
    bool IsWaveBreakActive() const;
    void EnterUnlimitedResourcesMode();
    void ToggleWaveBreakUi();
};

// The score, and the log of its bonuses.
class CombatScoringCheatController final : public CombatCheatController {
  public:
    using CombatCheatController::CombatCheatController;

    void RegisterCheatsToDebugMenu() override;
    void Cleanup() override;

  private:
    void AddToLog(ScoreBonusType type, int32_t score);
};

// Ends the stage, or the whole battle. If it has not begun yet, then as soon as it does.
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

// The battle's speed and pauses, and what a lesson would hide.
class CombatGameStateCheatController final : public CombatCheatController {
  public:
    using CombatCheatController::CombatCheatController;

    void RegisterCheatsToDebugMenu() override;

  private:
    void DisableCombatPuppets();
};

}  // namespace Tallow
