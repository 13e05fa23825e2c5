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

// A named event that a screen's content chooses, for what is dragged and tapped there: it tells where that
// is.
class PointerGameEvent {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_eventName", &T::_eventName);
    }

    // Nothing without a name, and as long as nobody listens to the event.
    void Broadcast(GameEventManager& events, const Engine::Vector3& position);

  private:
    std::string _eventName;
    const GameEvent<Engine::Vector3>* _gameEvent = nullptr;  // once it was found
};

}  // namespace Tallow
