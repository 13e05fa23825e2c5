#include "client/ui/screens/StateBehaviours.h"

#include "client/content/audio/GameSoundManager.h"
#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/foundation/injection/Injector.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

AUTHORED(StatelyGameStateRedirector);
AUTHORED(StatelyUIAudioState);
AUTHORED(TallowTelemetryState);
INJECT_FIELDS(StatelyGameStateRedirector, StatelyBehaviour, _gameStateController)
INJECT_FIELDS(StatelyUIAudioState, StatelyBehaviour, _gameSoundManager)
INJECT_FIELDS(OnStatelyStateEntryEventTrigger, StatelyBehaviour, _gameEventManager)
INJECT_FIELDS(StatelyStateExitEventTrigger, StatelyBehaviour, _gameEventManager)
INJECT_FIELDS(TallowTelemetryState, StatelyBehaviour, _gameEventManager)

void StatelyGameStateRedirector::OnStateEnter() {
    if (_targetState != TallowGameStateId::Unknown) _gameStateController->TransitionTo(_targetState);
}

void StatelyUIAudioState::Set(const UIAudioState& state) {
    if (_gameSoundManager && !state.Alias.empty())
        _gameSoundManager->SetStateByTallowAlias(UIAudioState::GroupEngineId, state.Alias);
}

void OnStatelyStateEntryEventTrigger::OnStateEnter() {
    TriggerEvent(Event());
    Subscribe<&OnStatelyStateEntryEventTrigger::OnReturnToRoot>(_gameEventManager,
                                                                GameEvents::Town::ReturnToRoot, this);
}

void OnStatelyStateEntryEventTrigger::OnStateLeave() { _gameEventManager->Unsubscribe(this); }

void OnStatelyStateEntryEventTrigger::TriggerEvent(const GameEvent<>& gameEvent) {
    if (!Enabled()) return;
    _gameEventManager->Broadcast(GameEvents::Navigation::NamedOnEntryTrigger, gameEvent.Name);
    _gameEventManager->Broadcast(gameEvent);
}

void StatelyStateExitEventTrigger::OnStateLeave() {
    if (Enabled()) _gameEventManager->Broadcast(Event());
}

void TallowTelemetryState::OnStateStartLoading() {
    Announce(GameEvents::Application::TallowTelemetryStateStartLoading);
}
void TallowTelemetryState::OnStateEnter() { Announce(GameEvents::Application::TallowTelemetryStateEnter); }
void TallowTelemetryState::OnStateStartUnloading() {
    Announce(GameEvents::Application::TallowTelemetryStateStartUnloading);
}

void TallowTelemetryState::OnStateLeave() {
    Announce(GameEvents::Application::TallowTelemetryStateExit);
    auto* dispatcher = Larkhill::FindService<IPageViewTelemetryDispatcher>();
    if (IsEnabled && dispatcher) dispatcher->PageVisited();
}

void TallowTelemetryState::Announce(const GameEvent<TallowTelemetryState>& event) {
    if (IsEnabled) _gameEventManager->Broadcast(event, *this);
}

class TeamManagerEntryEventTrigger final : public OnStatelyStateEntryEventTrigger {
    const GameEvent<>& Event() const override { return GameEvents::TeamManager::TeamManagerEntry; }
};
AUTHORED(TeamManagerEntryEventTrigger);

// Broadcasts the event ReturnToRoot when its state is entered. Unlike its base class, it doesn't listen for
// this event, because it would react to its own broadcast.
class ReturnToRootNavEventTrigger final : public OnStatelyStateEntryEventTrigger {
  public:
    void OnStateEnter() override { TriggerEvent(Event()); }

  private:
    const GameEvent<>& Event() const override { return GameEvents::Town::ReturnToRoot; }
};
AUTHORED(ReturnToRootNavEventTrigger);

}  // namespace Tallow
