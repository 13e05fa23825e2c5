#pragma once

#include <string>

#include "client/foundation/events/GameEvent.h"
#include "engine/math/Vector3.h"

namespace Engine {
template <class T>
class FieldList;
}

namespace Tallow {

class GameEventManager;

// A named event that is broadcast with the pointer's position or movement when the player taps or drags. The
// content file of the screen names the event.
class PointerGameEvent {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_eventName", &T::_eventName);
    }

    // Does nothing if the screen's content file names no event, or if nobody has subscribed to the event yet.
    void Broadcast(GameEventManager& events, const Engine::Vector3& position);

  private:
    std::string _eventName;
    // Null until Broadcast has found the event named `_eventName`.
    const GameEvent<Engine::Vector3>* _gameEvent = nullptr;
};

}  // namespace Tallow
