#pragma once

#include "client/combat/session/phases/CombatPhase.h"

namespace Tallow {

// Simulates and shows the battle, frame by frame.
class RunningGameState final : public CombatPhase {
  public:
    static constexpr std::string_view StateName = "RunningGame";

    explicit RunningGameState(CombatSceneState& scene);

  private:
    void OnEnter() override;
    void OnExit() override;
    void OnUpdate(float deltaTime) override;
    void UpdateEntryInterstitialTrigger(float deltaTime);

    // How long the battle runs before it pauses for the countdown, or 0 if there is no such pause.
    int32_t _interstitialDelayMs;
    float _elapsedTime = 0;
};

// The battle is paused, and the pause panel is open.
class PausedGameState : public CombatPhase {
  public:
    explicit PausedGameState(CombatSceneState& scene, std::string_view name = "PausedGame",
                             bool isUnderPopup = false)
        : CombatPhase(scene, name), _isUnderPopup(isUnderPopup) {}

  private:
    void OnEnter() override;
    void OnExit() override;

    const bool _isUnderPopup;
};

// The battle is paused, because another screen covers it.
class PausedCombatState final : public PausedGameState {
  public:
    explicit PausedCombatState(CombatSceneState& scene) : PausedGameState(scene, "PausedCombat", true) {}
};

// The battle is paused by a tutorial: the simulation stands still, but the garden goes on swaying.
class PausedForFtueGameState final : public CombatPhase {
  public:
    explicit PausedForFtueGameState(CombatSceneState& scene) : CombatPhase(scene, "PausedForFtue") {}

  private:
    void OnEnter() override;
    void OnExit() override;
    void OnUpdate(float deltaTime) override;
};

// A zombie is at the house: the player pays to go on, or gives up.
class PausedForLossAversionGameState final : public CombatPhase {
  public:
    explicit PausedForLossAversionGameState(CombatSceneState& scene)
        : CombatPhase(scene, "PausedForLossAversion") {}

  private:
    void OnEnter() override;
    void OnExit() override;
    void OnUpdate(float deltaTime) override;
    void Continue();
    void Quit() { Answer(false); }
    bool TryDeductContinueCost();
    void Answer(bool goesOn);
};

// Pauses a running battle for its countdown. Used only if the battle has started without the countdown (see
// EntryInterstitialDelayMs).
class PausedForEntryInterstitialGameState final : public CombatPhase {
  public:
    explicit PausedForEntryInterstitialGameState(CombatSceneState& scene)
        : CombatPhase(scene, "PausedForEntryInterstitial") {}

  private:
    void OnEnter() override;
    void OnExit() override;
    void Complete();
};

// The playing phase: the battle is running, or in one of its five pauses.
class PlayingGameState final : public CombatPhase {
  public:
    explicit PlayingGameState(CombatSceneState& scene);

  private:
    // The frame rate is measured from OnEnter to OnExit.
    void OnEnter() override;
    void OnExit() override;

    RunningGameState _running{_scene};
    PausedGameState _pausedGame{_scene};
    PausedCombatState _pausedCombat{_scene};
    PausedForFtueGameState _pausedForFtue{_scene};
    PausedForLossAversionGameState _pausedForLossAversion{_scene};
    PausedForEntryInterstitialGameState _pausedForEntryInterstitial{_scene};
};

}  // namespace Tallow
