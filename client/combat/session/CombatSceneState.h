#pragma once

#include "client/combat/definition/EndCombatCause.h"
#include "client/combat/session/CombatSceneStateContext.h"
#include "client/combat/session/TurboController.h"
#include "client/combat/session/UnitPreviews.h"
#include "client/combat/simbridge/CoreSimWrapper.h"
#include "client/combat/simbridge/MessageProcessorBinder.h"
#include "client/foundation/injection/Injector.h"
#include "client/gameflow/states/AbstractState.h"

namespace TallowSimAi {
class AiUpdateHook;
}

namespace Tallow {

class ICheatCoreSimWrapper;

enum class CombatSceneTransition : int32_t {
    StartGame = 0,
    PauseGame = 1,
    PauseForFtue = 2,
    PauseCombat = 3,
    ResumeGame = 4,
    ResumeCombat = 5,
    GameOver = 6,
    WaveBreak = 9,
    EstablishingShots = 10,
    NextStage = 12,
    FtueSilentlyAbandon = 13,
    PauseForLossAversion = 14,
    PauseForEntryInterstitial = 15,
};

enum class CombatSpeedEvent : int32_t { SpeedUp, SpeedDown, TurboOn, TurboOff };

// One battle: its simulation, the objects that show it, and the state machine of its phases. Requests that do
// not fit the current phase are ignored.
class CombatSceneState final : public AbstractState {
  public:
    Larkhill::Event<> OnPreGameStateCompleted;  // raised when the countdown has led to the playing phase

    CombatSceneState(CombatDefinitionData& definitionData, const GenericVisualConfig& presentationConfig,
                     ICombatObjectLifeCycleManager& objectManager, CombatCameraUtils& cameraUtils);
    ~CombatSceneState() override;

    std::string_view Name() const override { return "CombatScene"; }
    CombatSceneStateContext& Context() { return _context; }
    CoreSimWrapper& CoreSim() { return _coreSim; }
    ICheatCoreSimWrapper& CheatCoreSim() { return *_cheatCoreSim; }
    Tallow::TurboController& TurboController() { return _turboController; }
    float Speed() const { return _speed; }
    bool IsPlaying() const;  // true if running or paused; only then can the battle end
    bool IsRunning() const;
    bool IsEnding() const { return _isEnding; }  // true during the transition to the game over phase

    void WinGame() { EndGame(EndCombatCause::Won); }
    void LoseGame() { EndGame(EndCombatCause::Lost); }
    void AbandonGame() { EndGame(SecondsToWin ? EndCombatCause::Won : EndCombatCause::Quit); }
    void FtueSilentlyAbandon() { TriggerTransition(CombatSceneTransition::FtueSilentlyAbandon); }
    void FtuePause();
    void LossAversionPause() { TriggerTransition(CombatSceneTransition::PauseForLossAversion); }
    void EntryInterstitialPause() { TriggerTransition(CombatSceneTransition::PauseForEntryInterstitial); }
    void Resume() { TriggerTransition(CombatSceneTransition::ResumeGame); }
    void StartNextStage();  // call this in the game over phase, with the next stage's definition loaded

    void CheatSpeedUp() { TriggerEvent(CombatSpeedEvent::SpeedUp); }
    void CheatSpeedDown() { TriggerEvent(CombatSpeedEvent::SpeedDown); }
    void EnterUnlimitedResourcesMode();             // lasts for the rest of the battle
    void SetViewResourcesUnlimited(bool isActive);  // changes only what the HUD shows
    bool IsUnlimitedResourcesModeActive() const { return _isUnlimitedResourcesModeActive; }

    bool IsAtPointOfLoss = false;  // a zombie is at the house; the player must pay to continue, or give up
    // Nullopt until the boss dies. Then counts down to the win. A player who quits meanwhile wins, too.
    std::optional<float> SecondsToWin;
    std::shared_ptr<TallowSimAi::AiUpdateHook> AiUpdateHook;  // null unless the AI plays

  protected:
    void OnEnter() override;
    void OnExit() override;
    void OnUpdate(float) override { _turboController.OnUpdate(); }

  private:
    struct Phases;

    void AddPlantFood(int32_t amount) { _coreSim.AddPlantFood(amount); }
    void FillCascadeMeter() { _coreSim.FillCascadeMeter(); }
    void PrepareSimulation();
    void EndGame(EndCombatCause cause);
    void UpdateSpeed(float speed, bool turboIsActive);
    void OnPreGameStateComplete() { OnPreGameStateCompleted(); }

    CoreSimWrapper _coreSim;
    ZombiePreview _zombiePreview{_coreSim};
    CombatSceneStateContext _context;
    MessageProcessorBinder _messageProcessorBinder;
    Tallow::TurboController _turboController{*this};
    std::unique_ptr<Phases> _phases;
    std::unique_ptr<ICheatCoreSimWrapper> _cheatCoreSim;
    float _speed = 1;
    bool _isEnding = false;
    bool _isUnlimitedResourcesModeActive = false;
};

}  // namespace Tallow
