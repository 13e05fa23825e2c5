#pragma once

#include "client/combat/session/phases/CombatPhase.h"
#include "client/foundation/injection/New.h"

namespace GroveNova::DynamicDifficulty {
struct AbilityRatingUpdateSummary;
}

namespace Tallow {

class CombatGameEndReporter;

// The phase in which a battle ends. Call SetEndCombatCause before this phase is entered.
class IGameOverState : public CombatPhase {
  public:
    explicit IGameOverState(CombatSceneState& scene) : CombatPhase(scene, "GameOver") {}

    void SetEndCombatCause(EndCombatCause cause) { _endCombatCause = cause; }

  protected:
    EndCombatCause _endCombatCause = EndCombatCause::Unknown;
};

// Records the result, shows its screen, and goes back to the hub from there.
class GameOverState final : public IGameOverState {
  public:
    using IGameOverState::IGameOverState;

  private:
    void OnEnter() override;
    void OnExit() override;
    void OnUpdate(float deltaTime) override { _context.UpdateVisualSystems(deltaTime); }
    void OnWinRecorded();
    void RecordLoss();
    void ShowResult(const GroveNova::DynamicDifficulty::AbilityRatingUpdateSummary& rating,
                    std::string_view screen);
    void ReturnToHub();
    int32_t BattleId() const;
};

// Ends a battle of the tutorial without showing a result.
class FtueSilentlyAbandonCombatState final : public CombatPhase {
  public:
    explicit FtueSilentlyAbandonCombatState(CombatSceneState& scene);

  private:
    void OnEnter() override;
    void OnExit() override;
    void OnReportComplete();

    Larkhill::Owned<CombatGameEndReporter> _gameEndReporter;
};

// The plants cheer a won battle while the camera circles them. Not in use: CombatSceneState never enters this
// phase.
class CelebrationMomentState final : public CombatPhase {
  public:
    explicit CelebrationMomentState(CombatSceneState& scene) : CombatPhase(scene, "CelebrationMoment") {}

    void SetEndCombatCause(EndCombatCause cause) { _endCombatCause = cause; }

  private:
    void OnEnter() override;
    void OnExit() override;
    void OnUpdate(float deltaTime) override;
    void StartUnlessScoresPop();

    EndCombatCause _endCombatCause = EndCombatCause::Unknown;
    bool _isWaiting = false;
};

}  // namespace Tallow
