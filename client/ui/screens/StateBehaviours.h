#pragma once

#include "client/content/audio/TallowAudioEvent.h"
#include "client/foundation/events/GameEvent.h"
#include "client/ui/screens/IGameStateTransitions.h"
#include "client/ui/stately/StatelyState.h"

namespace Tallow {

class GameEventManager;
class GameSoundManager;

// When the navigation enters the state with this behaviour, switches the whole game to `_targetState`.
class StatelyGameStateRedirector final : public StatelyBehaviour {
    INJECTABLE();

  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_targetState", &T::_targetState);
    }

    void OnStateEnter() override;

  private:
    Larkhill::Provider<IGameStateTransitions> _gameStateController;
    TallowGameStateId _targetState = TallowGameStateId::Unknown;
};

// Tells the sound manager which screen is shown.
class StatelyUIAudioState final : public StatelyBehaviour {
    INJECTABLE();

  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_uiAudioStateEnter", &T::_uiAudioStateEnter)("_uiAudioStateExit", &T::_uiAudioStateExit);
    }

    void OnStateEnter() override { Set(_uiAudioStateEnter); }
    void OnStateLeave() override { Set(_uiAudioStateExit); }

  private:
    void Set(const UIAudioState& state);

    GameSoundManager* _gameSoundManager = nullptr;
    UIAudioState _uiAudioStateEnter, _uiAudioStateExit;
};

// Broadcasts the game event `Event()` when its state is entered. While the state is active, broadcasts it
// again at each game event ReturnToRoot.
class OnStatelyStateEntryEventTrigger : public StatelyBehaviour {
    INJECTABLE();

  public:
    void OnStateEnter() override;
    void OnStateLeave() override;

  protected:
    virtual const GameEvent<>& Event() const = 0;
    void TriggerEvent(const GameEvent<>& gameEvent);  // does nothing while disabled

  private:
    void OnReturnToRoot() { TriggerEvent(Event()); }

    GameEventManager* _gameEventManager = nullptr;
};

// Broadcasts an event when its state is left.
class StatelyStateExitEventTrigger : public StatelyBehaviour {
    INJECTABLE();

  public:
    void OnStateLeave() override;

  protected:
    virtual const GameEvent<>& Event() const = 0;

  private:
    GameEventManager* _gameEventManager = nullptr;
};

// Counts visits of pages. The telemetry binds the implementation.
class IPageViewTelemetryDispatcher {
  public:
    virtual void PageVisited() = 0;
};

// Announces when its state is loaded, entered and left, so that the telemetry can measure the visit.
class TallowTelemetryState final : public StatelyBehaviour {
    INJECTABLE();

  public:
    // Set this for a state that has no page of its own. When the player goes there, the telemetry names the
    // page that is open in the first navigation space.
    bool IsExitNode = false;
    bool IsEnabled = true;
    std::string TelemetryEventType;
    std::string TelemetryId;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("IsExitNode", &T::IsExitNode)("IsEnabled", &T::IsEnabled);
        f("TelemetryEventType", &T::TelemetryEventType)("TelemetryId", &T::TelemetryId);
    }

    void OnStateStartLoading() override;
    void OnStateEnter() override;
    void OnStateStartUnloading() override;
    void OnStateLeave() override;

  private:
    void Announce(const GameEvent<TallowTelemetryState>& event);

    GameEventManager* _gameEventManager = nullptr;
};

}  // namespace Tallow
