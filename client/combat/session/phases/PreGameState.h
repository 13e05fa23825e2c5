#pragma once

#include "client/combat/session/phases/CombatPhase.h"
#include "client/meta/tutorial/pointers/OverlayText.h"
#include "client/meta/tutorial/progress/ITutorialController.h"

namespace Tallow {

// The camera flies in over the garden.
class EstablishingShotsState final : public CombatPhase {
  public:
    explicit EstablishingShotsState(CombatSceneState& scene) : CombatPhase(scene, "EstablishingShots") {}

  private:
    void OnEnter() override;
    void OnExit() override;
};

// Shows the level's intro text, if it has one, until the player taps.
class PreGameNarrativeState final : public CombatPhase {
  public:
    static constexpr std::string_view PlayerRatingReplaceToken = "<insert_player_rating>";

    explicit PreGameNarrativeState(CombatSceneState& scene) : CombatPhase(scene, "PreGameNarrativeState") {}

  private:
    void OnEnter() override;
    void OnExit() override;

    std::optional<NonLocalizedTextOverlayAction> _overlay;
};

// Runs the tutorials that come before the battle.
class PreGameTutorialState final : public CombatPhase, public ITutorialCallbacks {
  public:
    explicit PreGameTutorialState(CombatSceneState& scene) : CombatPhase(scene, "PreGameTutorialState") {}

    void TutorialsComplete() override;
    void TutorialsNotTriggered() override { TutorialsComplete(); }

  private:
    void OnEnter() override;
};

// Waits until the HUD's countdown is over. If EntryInterstitialDelayMs is above 0, the battle starts first
// and pauses for the countdown later, so this phase ends at once.
class CountdownState final : public CombatPhase {
  public:
    explicit CountdownState(CombatSceneState& scene) : CombatPhase(scene, "StageDescription") {}

  private:
    void OnEnter() override;
    void OnExit() override;
    void Complete();
};

// Before each stage but the first, lets the player rearrange the garden until the player taps start.
class WaveBreakState final : public CombatPhase {
  public:
    explicit WaveBreakState(CombatSceneState& scene) : CombatPhase(scene, "WaveBreak") {}

  private:
    void OnEnter() override;
    void OnExit() override;
};

// Starts the simulation, and goes through the phases that come before its first tick.
class PreGameState final : public CombatPhase {
  public:
    explicit PreGameState(CombatSceneState& scene);

  private:
    void OnEnter() override;
    void OnExit() override;
    void OnUpdate(float deltaTime) override { _context.UpdateVisualSystems(deltaTime); }
    void AttachAutomation();

    EstablishingShotsState _establishingShots{_scene};
    PreGameNarrativeState _narrative{_scene};
    PreGameTutorialState _tutorial{_scene};
    CountdownState _countdown{_scene};
    WaveBreakState _waveBreak{_scene};
};

}  // namespace Tallow
