#include "client/combat/session/CombatSceneState.h"

#include "client/combat/definition/CombatDefinitionData.h"
#include "client/combat/hud/model/CombatGuiModel.h"
#include "client/combat/presentation/config/GenericVisualConfig.h"
#include "client/combat/presentation/effects/CombatSceneVisualEffects.h"
#include "client/combat/presentation/puppets/CombatScenePuppets.h"
#include "client/combat/presentation/puppets/ZombieSpawnDamageTypePreviewController.h"
#include "client/combat/presentation/text/CombatSceneTextEffects.h"
#include "client/combat/session/CombatMusicController.h"
#include "client/combat/session/CombatOptionsController.h"
#include "client/combat/session/IBattleTools.h"
#include "client/combat/session/phases/GameOverState.h"
#include "client/combat/session/phases/PlayingGameState.h"
#include "client/combat/session/phases/PreGameState.h"
#include "client/combat/simbridge/ICheatCoreSimWrapper.h"
#include "client/content/audio/GameSoundManager.h"
#include "client/diagnostics/metrics/Metrics.h"
#include "client/meta/tutorial/combat/TutorialMessageDispatcher.h"
#include "client/ui/stately/INavigationService.h"
#include "sim/ai/HardCodedAi.h"

namespace Tallow {

struct CombatSceneState::Phases {
    explicit Phases(CombatSceneState& scene)
        : preGame(scene),
          playing(scene),
          silentAbandon(scene),
          gameOver(IBattleTools::Current().CreateGameOverState(scene)) {}

    PreGameState preGame;
    PlayingGameState playing;
    FtueSilentlyAbandonCombatState silentAbandon;
    std::unique_ptr<IGameOverState> gameOver;
};

CombatSceneState::CombatSceneState(CombatDefinitionData& definitionData,
                                   const GenericVisualConfig& presentationConfig,
                                   ICombatObjectLifeCycleManager& objectManager,
                                   CombatCameraUtils& cameraUtils)
    : _context(definitionData, presentationConfig, objectManager, cameraUtils, _zombiePreview),
      _phases(std::make_unique<Phases>(*this)),
      _cheatCoreSim(IBattleTools::Current().CreateCheatCoreSimWrapper(_coreSim)) {
    using enum CombatSceneTransition;
    auto& preGame = AddChild(_phases->preGame);
    auto& playing = AddChild(_phases->playing);
    auto& silentAbandon = AddChild(_phases->silentAbandon);
    auto& gameOver = AddChild(*_phases->gameOver);
    RegisterTransitionFromSelfToChild(ReservedEventIds::OnEnter, preGame);
    RegisterTransitionFromChildToChild(StartGame, preGame, playing);
    RegisterTransitionFromChildOnCompleteToChild(preGame, playing);
    RegisterTransitionFromChildToChild(GameOver, playing, gameOver);
    RegisterTransitionFromChildToChild(NextStage, gameOver, preGame);
    RegisterTransitionFromChildToChild(CombatSceneTransition::FtueSilentlyAbandon, playing, silentAbandon);
    Subscribe<&CombatSceneState::OnPreGameStateComplete>(preGame.OnCompletedEvent, this);

    RegisterEvent(CombatSpeedEvent::SpeedUp, [this] { UpdateSpeed(_speed * 2, false); });
    RegisterEvent(CombatSpeedEvent::SpeedDown, [this] { UpdateSpeed(_speed / 2, false); });
    RegisterEvent(CombatSpeedEvent::TurboOn,
                  [this] { UpdateSpeed(_speed * _context.PresentationConfig.TurboSpeedScalar, true); });
    RegisterEvent(CombatSpeedEvent::TurboOff, [this] { UpdateSpeed(1, false); });
}

CombatSceneState::~CombatSceneState() = default;

void CombatSceneState::OnEnter() {
    Larkhill::Metrics::Start("CombatSceneState:OnEnter");
    _context.BoardView.CreateViews();
    _context.BoardView.ClearHighlights();
    PrepareSimulation();
    auto& tutorials = Larkhill::Service<ITutorialMessageListener>();
    Subscribe<&CombatSceneState::FtuePause>(tutorials.OnPause, this);
    Subscribe<&CombatSceneState::Resume>(tutorials.OnUnpause, this);
    Subscribe<&CombatSceneState::AddPlantFood>(tutorials.OnAddPlantFood, this);
    Subscribe<&CombatSceneState::FtueSilentlyAbandon>(tutorials.OnSilentlyAbandon, this);
    Subscribe<&CombatSceneState::LoseGame>(tutorials.OnForceLoss, this);
    Subscribe<&CombatSceneState::FillCascadeMeter>(tutorials.OnFillCascadeMeter, this);
    _turboController.RegisterEventListeners();
    Larkhill::Metrics::End("CombatSceneState:OnEnter");
}

void CombatSceneState::OnExit() {
    _context.SoundManager.UnregisterAllGameObjects();
    _turboController.UnregisterEventListener();
    _context.MusicController->Exit();
}

void CombatSceneState::StartNextStage() {
    _coreSim.ResetContext();
    PrepareSimulation();
    TriggerTransition(CombatSceneTransition::NextStage);
}

void CombatSceneState::PrepareSimulation() {
    IsAtPointOfLoss = false;
    SecondsToWin.reset();
    _context.ZombieSpawnDamageTypePreviewController->Reset();
    _zombiePreview.SetupPreview(_context);
    _messageProcessorBinder.RegisterCommonProcessors(*this);
    AiUpdateHook = nullptr;
    if (CombatAiController::RunCombatWithAi())
        AiUpdateHook = std::make_shared<TallowSimAi::AiUpdateHook>(
            _coreSim.ContextOnlyForCheatingAndAutomation(), _context.DefinitionData.InitState(),
            _context.DefinitionData.UnitDatabase);
}

bool CombatSceneState::IsPlaying() const { return _phases->playing.IsActive(); }

bool CombatSceneState::IsRunning() const { return ActiveLeafName() == RunningGameState::StateName; }

void CombatSceneState::EndGame(EndCombatCause cause) {
    _phases->gameOver->SetEndCombatCause(cause);
    _isEnding = true;
    TriggerTransition(CombatSceneTransition::GameOver);
    _isEnding = false;
}

// Also closes the popup that sells boosts, because the tutorial locks its buttons.
void CombatSceneState::FtuePause() {
    TriggerTransition(CombatSceneTransition::PauseForFtue);
    _context.Navigation.MakeWay();
}

void CombatSceneState::UpdateSpeed(float speed, bool turboIsActive) {
    _speed = speed;
    _context.CombatModel.SetTurboSpeed(speed, turboIsActive);
    _context.Puppets->SetGlobalSpeed(speed);
    _context.VFXSystem->SetGlobalSpeed(speed);
    _context.TextEffectSystem->SetGlobalSpeed(speed);
}

void CombatSceneState::EnterUnlimitedResourcesMode() {
    _coreSim.AddUnlimitedResources();
    SetViewResourcesUnlimited(true);
    _isUnlimitedResourcesModeActive = true;
}

void CombatSceneState::SetViewResourcesUnlimited(bool isActive) {
    CombatGuiModel& model = _context.CombatModel;
    model.SetSunIsUnlimited(isActive);
    model.SetPlantFoodMeterIsUnlimited(isActive);
    model.SetLoadoutCooldownsAreDisabled(isActive);
    model.SetInstantUseChargesAreUnlimited(isActive);
    model.SetShovelCooldownDisabled(isActive);
}

}  // namespace Tallow
