#include "client/combat/session/phases/PlayingGameState.h"

#include <fmt/format.h>

#include "client/combat/definition/CombatDefinitionData.h"
#include "client/combat/hud/model/CombatGuiModel.h"
#include "client/combat/presentation/cameras/CombatCameraUtils.h"
#include "client/combat/presentation/cameras/ScreenShake.h"
#include "client/combat/presentation/puppets/CombatScenePuppets.h"
#include "client/combat/presentation/puppets/ZombieSpawnDamageTypePreviewController.h"
#include "client/config/gamedata/GameDataModelProvider.h"
#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/foundation/injection/Injector.h"
#include "client/meta/economy/CoinConfigDefinitionProvider.h"
#include "client/meta/economy/PlayerInventoryDataManager.h"
#include "client/telemetry/performance/PerformanceMetricsWrapper.h"
#include "client/ui/stately/INavigationService.h"
#include "combat/schemas/shared/GlobalCombatParameters.proto.h"
#include "sim/ai/HardCodedAi.h"

namespace Tallow {

namespace {

void ShowFrame(CombatSceneState& scene, float deltaTime) {
    scene.Context().Puppets->UpdateMovedUnits(scene.CoreSim().PositionProvider());
    scene.Context().UpdateVisualSystems(deltaTime);
}

}  // namespace

PlayingGameState::PlayingGameState(CombatSceneState& scene) : CombatPhase(scene, "Playing") {
    RegisterTransitionFromSelfToChild(ReservedEventIds::OnEnter, AddChild(_running));
    using enum CombatSceneTransition;
    RegisterTransitionFromChildToChild(PauseGame, _running, AddChild(_pausedGame));
    RegisterTransitionFromChildToChild(PauseCombat, _running, AddChild(_pausedCombat));
    RegisterTransitionFromChildToChild(PauseForFtue, _running, AddChild(_pausedForFtue));
    RegisterTransitionFromChildToChild(PauseForLossAversion, _running, AddChild(_pausedForLossAversion));
    RegisterTransitionFromChildToChild(PauseForEntryInterstitial, _running,
                                       AddChild(_pausedForEntryInterstitial));

    RegisterTransitionFromChildToChild(ResumeGame, _pausedGame, _running);
    RegisterTransitionFromChildToChild(ResumeGame, _pausedForFtue, _running);
    RegisterTransitionFromChildToChild(ResumeGame, _pausedForLossAversion, _running);
    RegisterTransitionFromChildToChild(ResumeCombat, _pausedCombat, _running);
    RegisterTransitionFromChildOnCompleteToChild(_pausedForLossAversion, _running);
    RegisterTransitionFromChildOnCompleteToChild(_pausedForEntryInterstitial, _running);
}

void PlayingGameState::OnEnter() {
    constexpr size_t kSamples = 100;
    if (auto* metrics = Larkhill::FindService<Brindle::PerformanceMetricsWrapper>())
        metrics->CreateMonitor(Brindle::MetricType::Fps, Brindle::PerformanceMetricMonitorLabels::CombatFps,
                               kSamples);
}

void PlayingGameState::OnExit() {
    auto* metrics = Larkhill::FindService<Brindle::PerformanceMetricsWrapper>();
    if (!metrics || !metrics->IsInitialized()) return;
    if (auto stats = metrics->StopMonitor(Brindle::PerformanceMetricMonitorLabels::CombatFps, true))
        _context.MetricsData.FpsPerformanceStats = std::make_shared<Brindle::PerformanceStats>(*stats);
}

RunningGameState::RunningGameState(CombatSceneState& scene)
    : CombatPhase(scene, StateName),
      _interstitialDelayMs(_context.DefinitionData.EntryInterstitialDelayMs()) {}

void RunningGameState::OnEnter() { _combatModel.SetIsGameRunning(true); }

void RunningGameState::OnExit() { _combatModel.SetIsGameRunning(false); }

void RunningGameState::OnUpdate(float deltaTime) {
    // Show the offer to continue for coins again: a tutorial may have closed it, or the back key while the
    // offer was still loading.
    if (_scene.IsAtPointOfLoss) return _scene.LossAversionPause();

    if (_scene.AiUpdateHook) _scene.AiUpdateHook->Update(deltaTime);
    const float scaled = _scene.Speed() * deltaTime;
    _scene.CoreSim().Update(deltaTime, _scene.Speed());
    ShowFrame(_scene, scaled);
    _context.Puppets->FadePickups(scaled);
    _context.ZombieSpawnDamageTypePreviewController->Update(scaled);
    if (ScreenShakeController* shake = _context.CameraUtils.ScreenShakeController()) shake->OnUpdate(scaled);
    _context.DamageTypePreviewer->Update(scaled);
    UpdateEntryInterstitialTrigger(deltaTime);
    if (_scene.SecondsToWin && (*_scene.SecondsToWin -= deltaTime) <= 0) _scene.WinGame();
}

void RunningGameState::UpdateEntryInterstitialTrigger(float deltaTime) {
    if (_interstitialDelayMs == 0) return;
    _elapsedTime += deltaTime;
    if (_elapsedTime * 1000 <= static_cast<float>(_interstitialDelayMs)) return;
    _interstitialDelayMs = 0;
    _scene.EntryInterstitialPause();
}

void PausedGameState::OnEnter() {
    _context.PauseVisualSystems();
    _combatModel.SetIsPaused(true, _isUnderPopup);
}

void PausedGameState::OnExit() {
    _combatModel.SetIsPaused(false);
    _context.ResumeVisualSystems();
}

void PausedForFtueGameState::OnEnter() { _combatModel.SetIsPausedForFtue(true); }

void PausedForFtueGameState::OnExit() { _combatModel.SetIsPausedForFtue(false); }

void PausedForFtueGameState::OnUpdate(float deltaTime) { ShowFrame(_scene, deltaTime); }

void PausedForLossAversionGameState::OnEnter() {
    _combatModel.SetIsPaused(true, true);
    _context.PauseVisualSystems();
    _context.Navigation.HandleNavigationRequest("enter_point_of_loss_tip");
    Subscribe<&PausedForLossAversionGameState::Continue>(&_context.EventBus,
                                                         GameEvents::PointOfLoss::Continue, this);
    Subscribe<&PausedForLossAversionGameState::Quit>(&_context.EventBus, GameEvents::PointOfLoss::Quit, this);
}

void PausedForLossAversionGameState::OnExit() {
    // Close the window that offers to continue for coins. If the battle ends, the result's window replaces it
    // anyway.
    if (!_scene.IsEnding()) _context.Navigation.HandleNavigationRequest("back");
    _combatModel.SetIsPaused(false);
    _context.ResumeVisualSystems();
}

void PausedForLossAversionGameState::OnUpdate(float deltaTime) { ShowFrame(_scene, deltaTime); }

void PausedForLossAversionGameState::Continue() {
    if (IsActive() && TryDeductContinueCost()) Answer(true);
}

bool PausedForLossAversionGameState::TryDeductContinueCost() {
    const auto& gameData = Larkhill::Service<GameDataModelProvider>();
    auto& inventory = Larkhill::Service<IPlayerInventoryDataManager>();
    const auto cost = Larkhill::Service<ICoinConfigDefinitionProvider>().PointOfLossContinueCost();
    if (inventory.Coins() < cost) return false;

    const int32_t unitId =
        _context.DefinitionData.GameDefinition->GlobalParameters().DefaultLossAversionUnitId();
    const UnitDefinition* unit = gameData.FindUnit(unitId);
    inventory.DeductCoins(cost, {BackendResourceChangeType::Spend, BackendResourceChangeSource::LossAversion,
                                 unit ? unit->Alias() : fmt::format("lossAversionUnit:{0}", unitId)});
    return true;
}

void PausedForLossAversionGameState::Answer(bool goesOn) {
    if (IsActive()) _scene.CoreSim().SendLossAversionResponse(goesOn);
    // A battle that is given up ends within a few ticks. Run them now, while the offer is still shown.
    if (IsActive() && !goesOn) _scene.CoreSim().Update(CoreSimWrapper::MaxUpdateDelta, 1);
    if (IsActive()) NotifySelfComplete();
}

void PausedForEntryInterstitialGameState::OnEnter() {
    _combatModel.SetIsFirstEntry(true);
    _context.PauseVisualSystems();
    Subscribe<&PausedForEntryInterstitialGameState::Complete>(
        &_context.EventBus, GameEvents::Combat::EntryInterstitialComplete, this);
}

void PausedForEntryInterstitialGameState::OnExit() {
    _context.ResumeVisualSystems();
    _combatModel.SetIsFirstEntry(false);
}

void PausedForEntryInterstitialGameState::Complete() {
    if (IsActive()) NotifySelfComplete();
}

}  // namespace Tallow
