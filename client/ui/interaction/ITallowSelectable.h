#pragma once

#include "client/ui/core/Listeners.h"

namespace Engine {
struct PointerEvent;
}

namespace Tallow {

// A control that the player can press. Both events pass null if neither a pointer nor a key caused the press.
class ITallowSelectable {
  public:
    virtual ~ITallowSelectable() = default;

    // Raised even if the tutorial forbids the press.
    OrderedListeners<const Engine::PointerEvent*> OnInteractAttempted;
    OrderedListeners<const Engine::PointerEvent*> OnInteractSucceeded;
};

}  // namespace Tallow
