#include "client/gameflow/machine/GameStateController.h"

#include "client/content/gameassets/TallowAssetSystemContextProvider.h"
#include "client/diagnostics/metrics/Metrics.h"
#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/foundation/frame/IFrameEventNotifierSystem.h"
#include "client/foundation/util/EnumUtil.h"
#include "client/gameflow/loading/LoadingScreenController.h"
#include "client/gameflow/machine/TallowGameStateMachine.h"
#include "engine/core/Time.h"

namespace Tallow {

namespace {

std::string TransitionMetricOf(TallowGameStateId id) {
    return "TransitionTo->" + Larkhill::EnumUtil::ToString(id);
}

}  // namespace

INJECT_FIELDS(GameStateController, Larkhill::Object, _frames, _gameStateMachine, _gameEventManager,
              _loadingScreenController, _assetContext)

void GameStateController::Initialize(Larkhill::Callback<> onInitialized) {
    Subscribe<&GameStateController::OnStateEntered>(_gameStateMachine->StateEntered, this);
    Subscribe<&GameStateController::OnStateExited>(_gameStateMachine->StateExited, this);
    Subscribe<&GameStateController::StateTransitionComplete>(_gameStateMachine->StateEnterCompleted, this);
    _gameStateMachine->Enter();
    Subscribe<&GameStateController::OnUpdate>(_frames->OnUpdated, this);
    onInitialized();
}

void GameStateController::OnAppReset() {
    Unsubscribe<&GameStateController::OnUpdate>(_frames->OnUpdated, this);
    // At a reset, the asset system releases all assets by itself, so don't tell it that the state exits.
    Unsubscribe<&GameStateController::OnStateExited>(_gameStateMachine->StateExited, this);
    if (_gameStateMachine->IsActive()) _gameStateMachine->Exit();
}

void GameStateController::OnUpdate() { _gameStateMachine->Update(Engine::Time::Delta()); }

void GameStateController::OnStateEntered(TallowGameStateId stateId) { _assetContext->StateEntered(stateId); }

void GameStateController::OnStateExited(TallowGameStateId stateId) { _assetContext->StateExited(stateId); }

void GameStateController::TransitionTo(TallowGameStateId transition, Larkhill::Callback<> callback) {
    TransitionTo(transition, LoadingScreenType::Default, std::move(callback));
}

void GameStateController::TransitionTo(TallowGameStateId transition, LoadingScreenType loadingScreenType,
                                       Larkhill::Callback<> callback) {
    if (_inTransition || !_gameStateMachine->CanCurrentlyHandleTransition(transition)) return;
    _inTransition = true;
    _target = transition;
    _callback = std::move(callback);
    _gameEventManager->Broadcast(GameEvents::StateTransition::StateTransitionBegin, transition);
    _loadingScreenController->ShowLoadingScreen(
        loadingScreenType, [this, transition] { TransitionToWithoutLoadingScreen(transition); });
}

void GameStateController::TransitionToWithoutLoadingScreen(TallowGameStateId transition) {
    Larkhill::Metrics::Start(TransitionMetricOf(transition));
    _gameStateMachine->TriggerTransition(transition);
}

void GameStateController::StateTransitionComplete(TallowGameStateId stateId) {
    if (!std::exchange(_inTransition, false)) return;
    _callback();
    Larkhill::Metrics::End(TransitionMetricOf(stateId));
    if (!_inTransition)
        _loadingScreenController->HideLoadingScreen();  // unless the callback has begun another transition
    _gameEventManager->Broadcast(GameEvents::StateTransition::StateTransitionEnd, stateId);
}

bool GameStateController::IsInCombat() const {
    return ActiveLeafStateId() == TallowGameStateId::Combat ||
           ActiveLeafStateId() == TallowGameStateId::OnboardingCombat;
}

bool GameStateController::IsStateActive(TallowGameStateId gameStateId) const {
    return _gameStateMachine->IsStateActive(gameStateId);
}

TallowGameStateId GameStateController::ActiveLeafStateId() const {
    return _gameStateMachine->ActiveLeafStateId();
}

}  // namespace Tallow
