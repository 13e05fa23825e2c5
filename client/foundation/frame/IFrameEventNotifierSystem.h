#pragma once

#include "client/foundation/events/Event.h"

namespace Tallow {

// What the engine tells the whole client. Services that are no components get their frames from here, in the
// order in which they subscribed:
//
//     Subscribe<&TimerManager::OnUpdate>(_frames->OnUpdated, this);
class IFrameEventNotifierSystem {
  public:
    Larkhill::Event<> OnUpdated;
    Larkhill::Event<> OnLateUpdate;              // when all is done that belongs to OnUpdated
    Larkhill::Event<bool> OnApplicationPaused;   // whether it goes to the background or returns
    Larkhill::Event<bool> OnApplicationFocused;  // whether it gains or loses the focus
    Larkhill::Event<> OnApplicationExit;
};

}  // namespace Tallow
