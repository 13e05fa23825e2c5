#pragma once

#include "client/ui/core/Listeners.h"

namespace Engine {
struct PointerEvent;
}

namespace Tallow {

// Whatever the player can press. The event is none where no pointer or key caused it.
class ITallowSelectable {
  public:
    virtual ~ITallowSelectable() = default;

    OrderedListeners<const Engine::PointerEvent*> OnInteractAttempted;  // every press, allowed or not
    OrderedListeners<const Engine::PointerEvent*> OnInteractSucceeded;
};

}  // namespace Tallow
