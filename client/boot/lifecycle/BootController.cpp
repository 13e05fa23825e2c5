/*
 * Runs the boot as the first state of the game's state machine. Boot registers BootState and
 * starts the machine, and entering the state starts the chained phases. Its completion event
 * returns control to BootController, which informs the caller and moves on to the hub or an
 * external scene.
 */
#include "client/boot/lifecycle/BootController.h"

#include "client/boot/lifecycle/DevelopmentInitializations.h"
#include "client/diagnostics/metrics/Metrics.h"
#include "client/foundation/lifecycle/Scenes.h"
#include "client/foundation/lifecycle/SceneTrampoline.h"
#include "client/foundation/steps/Initializer.h"
#include "client/gameflow/machine/GameStateController.h"
#include "client/gameflow/machine/TallowGameStateMachine.h"

namespace Tallow {

INJECT_FIELDS(BootState, AbstractState, Larkhill::Named(BootPhases::Client, _clientInitialization),
              Larkhill::Named(BootPhases::Identity, _identityInitialization),
              Larkhill::Named(BootPhases::Player, _playerInitialization), _development)

void BootState::OnEnter() {
    Initializer::Chain({_clientInitialization}, [this] {
        _development->Reach(BootPoint::AfterClientPhase);
        // A second chain, rather than one chain of three phases, lets the development hook run
        // before the identity phase begins.
        Initializer::Chain({_identityInitialization, _playerInitialization}, [this] {
            _development->Reach(BootPoint::AfterPlayerPhase);
            NotifySelfComplete();
        });
    });
}

INJECT_FIELDS(BootController, Larkhill::Object, _gameStateMachine, _bootState, _gameStateController)

void BootController::Boot(Larkhill::Callback<> onComplete) {
    _gameStateMachine->AddChild(*_bootState);
    _gameStateMachine->RegisterTransitionFromSelfToChild(ReservedEventIds::OnEnter, *_bootState);
    _onComplete = std::move(onComplete);
    // The subscription and _onComplete must be in place before the machine starts, because phases
    // that finish at once could complete the boot within Initialize.
    Subscribe<&BootController::HandleAllBootInitializationComplete>(_bootState->OnCompletedEvent, this);
    _gameStateController->Initialize({});
}

void BootController::HandleAllBootInitializationComplete() {
    // The caller learns that the boot has ended before the next scene or state is requested.
    _onComplete();
    Larkhill::Metrics::Start("Post Boot");
    TransitionToPostBootState();
}

void BootController::TransitionToPostBootState() {
    if (SceneTrampoline::PostBoot == PostBootBehaviour::ReturnToExternalScene)
        Scenes::Load(SceneTrampoline::PostBootScene);
    else
        _gameStateController->TransitionTo(TallowGameStateId::GameHub);
}

}  // namespace Tallow
