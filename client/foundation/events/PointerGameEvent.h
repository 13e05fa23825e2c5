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

// A named event that is broadcast when the player taps or drags. The content of the screen chooses the event;
// its argument is the position.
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
    const GameEvent<Engine::Vector3>* _gameEvent = nullptr;  // null until Broadcast has found it
};

}  // namespace Tallow
