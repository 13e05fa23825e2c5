#include "client/foundation/events/PointerGameEvent.h"

#include "client/foundation/events/GameEventManager.h"

namespace Tallow {

void PointerGameEvent::Broadcast(GameEventManager& events, const Engine::Vector3& position) {
    if (_eventName.empty()) return;
    if (!_gameEvent) _gameEvent = events.GetGameEventByName<Engine::Vector3>(_eventName);
    if (_gameEvent) events.Broadcast(*_gameEvent, position);
}

}  // namespace Tallow
