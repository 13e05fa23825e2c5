#pragma once

#include "client/foundation/events/Event.h"

namespace Tallow {

// The engine's events for the whole client. Services that are not components subscribe here to do something
// in each frame. Listeners are called in the order in which they subscribed:
//
//     Subscribe<&TimerManager::OnUpdate>(_frames->OnUpdated, this);
class IFrameEventNotifierSystem {
  public:
    Larkhill::Event<> OnUpdated;
    Larkhill::Event<> OnLateUpdate;              // after all updates of the frame
    Larkhill::Event<bool> OnApplicationPaused;   // true: goes to the background; false: returns
    Larkhill::Event<bool> OnApplicationFocused;  // true: gains the focus; false: loses it
    Larkhill::Event<> OnApplicationExit;
};

}  // namespace Tallow
