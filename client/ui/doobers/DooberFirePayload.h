#pragma once

#include "client/foundation/containers/LinkedHashMap.h"
#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/foundation/events/InstantDooberEventData.h"

namespace Tallow {

// Adds up the rewards that are to fly. FireDoobers then broadcasts one event for each type, with its total.
class DooberFirePayload {
  public:
    explicit DooberFirePayload(GameEventManager* gameEventManager) : _gameEventManager(gameEventManager) {}

    void EnqueueDoober(DooberType type, int count) { _currentDoobers[type] += count; }
    void ClearDoobers() { _currentDoobers.clear(); }
    void FireDoobers() {
        for (const auto& [type, count] : std::exchange(_currentDoobers, {}))
            _gameEventManager->Broadcast(GameEvents::Application::FireDooberInstant, {type, count});
    }

  private:
    GameEventManager* _gameEventManager;
    Larkhill::LinkedHashMap<DooberType, int> _currentDoobers;
};

}  // namespace Tallow
