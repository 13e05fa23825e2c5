#include "client/combat/session/CombatStateController.h"

#include "client/combat/hud/model/CombatGuiModel.h"
#include "client/combat/hud/start/BattleDataController.h"
#include "client/combat/input/CombatInputRootState.h"
#include "client/combat/session/CombatRuntimeContext.h"
#include "client/combat/session/IBattleTools.h"
#include "client/content/assets/AssetMemoryMonitor.h"
#include "client/diagnostics/errors/IErrorRouter.h"
#include "client/diagnostics/errors/TallowError.h"
#include "client/diagnostics/metrics/Metrics.h"
#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/frame/RoutineCreator.h"
#include "client/gameflow/loading/AirLock.h"
#include "client/gameflow/machine/GameStateController.h"
#include "client/ui/interaction/ITutorialScriptManager.h"
#include "client/ui/screens/BackButton.h"

namespace Tallow {

struct CombatStateController::Battle {
    // Owns the callbacks that continue the entry into the battle. It is destroyed when the battle is left, so
    // that late callbacks do nothing.
    std::unique_ptr<NavigationWait> visit = std::make_unique<NavigationWait>();
    std::unique_ptr<CombatRuntimeContext> runtime;
    std::unique_ptr<CombatInputRootState> input;
};

INJECT_FIELDS(CombatStateController, Larkhill::Object, _navigationService, _battleDataController,
              _combatGuiModel, _errorRouter, _assetMemoryMonitor, _gameEventManager, _gameStateController,
              _assetManager, _routineCreator)

CombatStateController::CombatStateController() = default;

CombatStateController::~CombatStateController() = default;

void CombatStateController::PostConstruct() {
    Subscribe<&CombatStateController::OnBackButtonUnhandled>(
        Larkhill::Service<IBackButtonInputProvider>().OnBackButtonUnhandled, this);
}

void CombatStateController::OnBackButtonUnhandled() { _combatGuiModel->HandleBackButton(); }

CombatSceneState* CombatStateController::Scene() const {
    return _battle && _battle->runtime ? _battle->runtime->CombatSceneState() : nullptr;
}

CombatInputRootState* CombatStateController::Input() const {
    return _battle ? _battle->input.get() : nullptr;
}

CombatAssetLoader* CombatStateController::AssetLoader() const {
    return Scene() ? &_battle->runtime->CombatAssetLoader() : nullptr;
}

void CombatStateController::OnEnter() {
    _battle = std::make_unique<Battle>();
    _assetManager->SetBackgroundDownloadingActive(false);
    _assetManager->DownloadAssetsBlocking(
        AssetSet::CombatDeferred, {_battle->visit.get(), [this] { OnCombatDeferredAssetFetchComplete(); }});
}

void CombatStateController::OnCombatDeferredAssetFetchComplete() {
    if (!_battleDataController->ActiveConfig())
        return OnRuntimeLoadError(TallowError::Builder(
            ClientErrorCode::MissingAssets,
            "BattleDataController.ActiveConfig null in CombatStateController.InitializeCombat"));
    Larkhill::Metrics::Start("CombatState:OnRuntimeLoaded");
    _battle->runtime =
        std::make_unique<CombatRuntimeContext>(_battleDataController->ActiveConfig(), _assetMemoryMonitor);
    _battle->runtime->LoadCombatAssets({this, &CombatStateController::OnRuntimeLoaded},
                                       {this, &CombatStateController::OnRuntimeLoadError});
}

void CombatStateController::OnRuntimeLoadError(const TallowError& error) { _errorRouter->OnError(error); }

void CombatStateController::OnRuntimeLoaded() {
    Larkhill::Metrics::End("CombatState:OnRuntimeLoaded");
    InitializeCombat();
    _battle->visit->Navigate(*_navigationService, "enter_combat", [this] { OnNavTransitionComplete(); });
}

void CombatStateController::InitializeCombat() {
    _battle->input = std::make_unique<CombatInputRootState>(*Scene());
    Larkhill::Metrics::Start("CombatState:InitializeCombat");

    CombatSceneStateContext& context = Scene()->Context();
    const StartCombatConfig& config = *context.DefinitionData.BattleProperties;
    _combatGuiModel->SpawnedUnits.Clear();
    _combatGuiModel->SetCombatRuntimeModel(context.DefinitionData, context.GuiData, context.MetricsData,
                                           _battle->runtime->PresentationConfig);
    _combatGuiModel->SetCombatInputModel(Input()->GuiData);
    _combatGuiModel->SetBattleProperties(config);
    _combatGuiModel->SetStageLoaded({config.BattleID()});
}

void CombatStateController::OnNavTransitionComplete() {
    Larkhill::Metrics::Start("CombatState:Enter");
    _gameEventManager->Broadcast(GameEvents::Navigation::NamedOnEntryTrigger, "CombatLoaded");
    InitializeAfterCombatTransitionComplete();
    IBattleTools::Current().Enable(*_battle->runtime, *Input());
    Scene()->Enter();
    Larkhill::Metrics::End("CombatState:Enter");
    CompleteEntry();
}

void CombatStateController::InitializeAfterCombatTransitionComplete() {
    Subscribe<&CombatStateController::StartGame>(Scene()->OnPreGameStateCompleted, this);
    Subscribe<&CombatStateController::StartGame>(Input()->OnStartGameTapped, this);
    Input()->Enter();
}

void CombatStateController::CompleteEntry() {
    OnEnterComplete();
    Larkhill::Metrics::End("CombatState:InitializeCombat");
}

// Called at the end of the countdown or at the tap on start, whichever comes first.
void CombatStateController::StartGame() {
    Unsubscribe<&CombatStateController::StartGame>(Scene()->OnPreGameStateCompleted, this);
    Unsubscribe<&CombatStateController::StartGame>(Input()->OnStartGameTapped, this);
    Scene()->TriggerTransition(CombatSceneTransition::StartGame);

    const CombatDefinitionData& definition = Scene()->Context().DefinitionData;
    const std::string& battleId = definition.BattleProperties->BattleID();
    _combatGuiModel->SetBattleStarted({battleId});
    _combatGuiModel->SetRealTimeCombatStarted({battleId, definition.BattleGeneratorReport});
    _combatGuiModel->SetStageCombatStarted();
    Input()->TriggerTransition(CombatInputStateTransitions::GameplayInput);
    // Takes up the seed packet that the player has selected during the countdown, or deselects it if a
    // tutorial has begun, because the tutorial locks the packets.
    const int32_t packet = _combatGuiModel->CombatGuiData->LoadoutGuiData.SelectedLoadoutIndex;
    if (Larkhill::Service<ITutorialScriptManager>().HasActiveTutorial())
        _combatGuiModel->SetAllSeedPacketsDeselected();
    else if (packet >= 0)
        _gameEventManager->Broadcast(GameEvents::Combat::SelectedLoadoutItemChanged, packet);
}

void CombatStateController::OnUpdate(float deltaTime) {
    if (Input() && Input()->IsActive()) Input()->Update(deltaTime);
    if (Scene() && Scene()->IsActive()) Scene()->Update(deltaTime);
    if (Scene()) _combatGuiModel->Update(deltaTime);
    IBattleTools::Current().Update();
}

void CombatStateController::OnExit() {
    if (_battle) {
        _battle->visit.reset();
        IBattleTools::Current().Disable();
        if (Input() && Input()->IsActive()) Input()->Exit();
        if (_battle->runtime) _battle->runtime->CleanUp();
        _leftBattles.push_back(std::move(_battle));
        _routineCreator->DelayActionEndOfFrame([this] { _leftBattles.clear(); });
    }
    _combatGuiModel->Clear();
    _assetManager->SetBackgroundDownloadingActive(true);
}

void CombatStateController::TransitionToCombat() {
    if (_gameStateController->IsInCombat() && Scene())
        EnterNextStageFromWithinCombat();
    else
        _gameStateController->TransitionTo(TallowGameStateId::Combat);
}

void CombatStateController::EnterNextStageFromWithinCombat() {
    if (!Input()->IsActive()) return;  // the next stage is being entered already
    IBattleTools::Current().Disable();
    Input()->Exit();
    _battle->visit->Navigate(*_navigationService, "enter_next_stage",
                             [this] { HandleInCombatTransitionComplete(); });
}

void CombatStateController::HandleInCombatTransitionComplete() {
    _combatGuiModel->RefreshPersistentDataProviders();
    Scene()->Context().ClearStage();
    _battle->runtime->LoadForNextStage(_battleDataController->ActiveConfig(),
                                       {this, &CombatStateController::OnNextStageLoaded},
                                       {this, &CombatStateController::OnRuntimeLoadError});
}

void CombatStateController::OnNextStageLoaded() {
    InitializeCombat();
    InitializeAfterCombatTransitionComplete();
    Scene()->StartNextStage();
    // Enable the developers' tools again, because they must subscribe to the new simulation.
    IBattleTools::Current().Enable(*_battle->runtime, *Input());
    CompleteEntry();
}

INJECT_FIELDS(CombatState, TallowGameState, _airLock, _combatStateController)

void CombatState::OnEnterMainState() {
    _airLock->RunAirlock({ActiveHandle(), [this] { InitializeCombat(); }});
}

void CombatState::InitializeCombat() {
    Subscribe<&CombatState::NotifyEnterCompleted>(_combatStateController->OnEnterComplete, this);
    _combatStateController->OnEnter();
}

void CombatState::OnExitMainState() {
    _combatStateController->OnExit();
    _airLock->FreeAssets();
}

}  // namespace Tallow
