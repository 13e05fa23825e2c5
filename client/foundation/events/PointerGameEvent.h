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

// Lets the content of a screen choose the named event that a tap or a drag there broadcasts. The event's
// argument is the position.
class PointerGameEvent {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_eventName", &T::_eventName);
    }

    // Does nothing if the content names no event, or if nobody has subscribed to the event yet.
    void Broadcast(GameEventManager& events, const Engine::Vector3& position);

  private:
    std::string _eventName;
    const GameEvent<Engine::Vector3>* _gameEvent = nullptr;  // null until it is found
};

}  // namespace Tallow
